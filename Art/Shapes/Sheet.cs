namespace DuridaRuvir;

/// <summary>
/// Collects faces in metres whose corners each bring a colour, a place in the picture and numbers of their own: for what is painted.
/// </summary>
internal sealed class Sheet
{
    /// <summary>Tells: what a crowd's corner knows of its owner, see <see cref="Shading.Crowd"/>.</summary>
    public readonly record struct Corner(Vector3 Place, Vector2 Uv, uint Color, Vector3 Tells = default);

    private readonly List<Corner> _corners = [];

    /// <summary>White, dressed in the material's colour of that number.</summary>
    public static uint Slot(int slot) => 0xFFFFFF | (uint)slot << 24;

    /// <summary>A convex face, counter-clockwise seen from outside.</summary>
    public void Add(params ReadOnlySpan<Corner> face)
    {
        // The mirror turns the winding round.
        for (int i = 2; i < face.Length; i++) _corners.AddRange([face[0], face[i], face[i - 1]]);
    }

    public Mesh Build(string name) => new()
    {
        Name = name, Positions = [.. _corners.Select(static c => Metres.ToUnits(c.Place))],
        Normals = [.. _corners.Select(static c => c.Tells)],
        Colors = [.. _corners.Select(static c => c.Color)], Uv = [.. _corners.Select(static c => c.Uv)],
    };
}
