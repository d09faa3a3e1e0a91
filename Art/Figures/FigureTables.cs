using System.Collections.Concurrent;

namespace DuridaRuvir;

/// <summary>What the face says. The order is that of the faces' meshes.</summary>
internal enum Mood { Calm, Focus, Effort, Joy, Roar, Woe }

/// <summary>A head one knows again: skin, a number of the table; hair and beard by name.</summary>
internal sealed record Person(int Skin, Color HairColour, string Hair, string Beard);

/// <summary>"figures.json": the shapes of bodies, heads and faces, and who wears which.</summary>
internal static class FigureTables
{
    private const int Rivals = 12;
    private static readonly Lazy<Json> All = new(static () =>
    {
        using var file = new StreamReader(typeof(FigureTables).Assembly.GetManifestResourceStream("figures")!);
        return Json.Parse(file.ReadToEnd())!;
    });

    private static readonly ConcurrentDictionary<(string, string), FigurePart[]> Sets = [];
    private static readonly Lazy<Dictionary<string, Person>> People =
        new(static () => All.Value["people"].Keys.ToDictionary(static n => n, static n =>
    {
        var p = All.Value["people"][n];
        return new Person(p["skin"].AsInt, Color.Parse(p["hairColour"].AsText), p["hair"].AsText, p["beard"].AsText);
    }));
    private static readonly Lazy<Color[]> Skins =
        new(static () => [.. All.Value["skins"].Items.Select(static s => Color.Parse(s.AsText))]);
    private static readonly Lazy<(string Clip, float From, Mood Mood)[]> ClipMoods = new(static () =>
        [.. All.Value["clipMoods"].Items.Select(static r =>
            (r[0].AsText, r[1].AsFloat / 30, Enum.Parse<Mood>(r[2].AsText, ignoreCase: true)))]);

    /// <summary>The shapes of a set ("body"), or of one of several ("hair", "afro").</summary>
    public static FigurePart[] Parts(string set, string one = "") => Sets.GetOrAdd((set, one), static k =>
    {
        var rows = All.Value[k.Item1];
        if (k.Item2.Length > 0) rows = rows[k.Item2];
        return [.. rows.Items.Select(static r => new FigurePart(r, All.Value["outlines"]))];
    });

    public static Person Person(string name) => People.Value[name];
    public static Color Skin(int number) => Skins.Value[number];

    /// <summary>The pattern of a nation's shirt. One that the table lacks plays in a plain one.</summary>
    public static string Shirt(string nation) => All.Value["nations"] is var all && all.Has(nation) ? all[nation][0].AsText : "plain";

    /// <summary>Each nation has a striker and a keeper of its own.</summary>
    public static string Rival(string nation, bool keeper)
    {
        var all = All.Value["nations"];
        return RivalNames[all.Has(nation) ? all[nation][keeper ? 2 : 1].AsInt
            : 1 + (nation.Length == 0 ? 0 : 3 * nation[0] + 5 * nation[^1] + (keeper ? 7 : 0)) % Rivals];
    }

    private static readonly string[] RivalNames = [.. Enumerable.Range(0, Rivals + 1).Select(static n => $"rival{n}")];

    /// <summary>A word for each row of quads of that part, as <see cref="FigureMesh"/> reads them; none for a plain one.</summary>
    public static string[] Pattern(string name, string part) =>
        part.Length > 0 && All.Value["patterns"][name] is var p && p.Has(part) ? [.. p[part].Items.Select(static w => w.AsText)] : [];

    /// <summary>
    /// What the face shows at a moment of a clip: the first row that fits counts; before its time, and without one, he is in focus.
    /// </summary>
    public static Mood MoodAt(string clip, float time)
    {
        foreach (var (name, from, mood) in ClipMoods.Value)
            if (clip.StartsWith(name, StringComparison.Ordinal)) return time >= from ? mood : Mood.Focus;
        return Mood.Focus;
    }
}
