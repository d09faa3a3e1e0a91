namespace DuridaRuvir;

/// <summary>
/// A group of the display in play that the player may make paler. Its panel is its own: those that fade say by their alpha whether they
/// are there. However pale, it is there and in reach.
/// </summary>
public sealed class Pale : Component
{
    private static readonly List<Pale> All = [];

    public static Node Group(Node at) => at.Add("Pale", static n =>
    {
        n.Add<Panel>();
        n.Add<Pale>();
    });

    /// <summary>All take the transparency that the player chose.</summary>
    public static void UpdateAll()
    {
        foreach (var p in All) p.Take();
    }

    public static float Chosen => Util.TryParseFloat(UserSettings.ControlsAlpha, out float a) ? a : 1;

    protected override void Wake()
    {
        All.Add(this);
        Take();
    }

    protected override void WhenDestroyed() => All.Remove(this);

    private void Take() => Node.Need<Panel>().Alpha = Chosen;
}
