/*
 * Resolves art paths for the resource system: Register hands over Make, which cuts a path at its
 * first slash and looks the rest up among icons, shapes or flags.
 */
namespace DuridaRuvir;

public static partial class IconArt
{
    /// <summary>
    /// Makes "icon/NAME", "shape/NAME" and "flag/CODE" known; a flag also answers to its nation's name, and to "Flags/NAME.png".
    /// </summary>
    public static void Register() => Resources.Provide<VectorArt>(Make);

    /// <summary>
    /// Flags appear by code only, though Make accepts more spellings.
    /// </summary>
    public static IEnumerable<string> Paths =>
        Icons.Keys.Select(n => "icon/" + n).Concat(Shapes.Keys.Select(n => "shape/" + n)).Concat(FlagArt.Codes.Select(c => "flag/" + c));

    private static VectorArt? Make(string path)
    {
        int slash = path.IndexOf('/');
        if (slash < 0) return null;
        string name = path[(slash + 1)..];
        // Prefixes are case-sensitive; an unknown name fails its condition and falls through to
        // null.
        return path[..slash] switch
        {
            "icon" when Icons.TryGetValue(name, out var layers) => new VectorArt(path, 24, 24, layers),
            "shape" when Shapes.TryGetValue(name, out var shape) => new VectorArt(path, shape.Width, shape.Height, shape.Layers),
            "flag" => FlagArt.Make(name),
            "Flags" => FlagArt.Make(name.EndsWith(".png", StringComparison.Ordinal) ? name[..^4] : name),
            _ => null,
        };
    }
}
