namespace DuridaRuvir;

/// <summary>
/// In a window higher than 16 : 9 the ways out and the balances go to its upper edge and the ways along a page's foot to the lower one;
/// the rest keeps to the middle. A page with a header hangs from the upper edge as a whole.
/// </summary>
public sealed class HighWindow : Component
{
    /// <summary>Where the upper line begins at the latest, and the one along the foot at the earliest.</summary>
    private const float Upper = 32, Lower = 624;

    private readonly List<(Node Piece, float Home, float Way)> pieces = [];
    private float placedFor;

    /// <summary>Canvas units above the usual canvas, and as many below it.</summary>
    public static float Room => Math.Max(0, MathF.Floor((Screen.CanvasHeight - 720) / 2));

    protected override void WhenEnabled()
    {
        if (pieces.Count == 0) Find();
        LateUpdate();
    }

    protected override void LateUpdate()
    {
        if (placedFor == Room) return;
        placedFor = Room;
        foreach (var (n, home, way) in pieces) n.LocalPosition = n.LocalPosition with { Y = home + way * Room };
    }

    private void Find()
    {
        bool hangs = false;
        for (int i = 0; i < Node.ChildCount; i++)
            hangs |= Node.Child(i) is var n && (n.Name == "Header" || n.Get<Label>() is not null && From(n) <= Upper);
        pieces.Add((Node, Node.LocalPosition.Y, hangs ? 1 : 0));
        for (int i = 0; i < Node.ChildCount; i++)
        {
            var n = Node.Child(i);
            // A group's pieces have places of their own; the ground is the window's.
            float way = n.Get<Scrim>() is not null ? 0
                : From(n) >= Lower && n.GetBelow<ButtonFace>(includeInactive: true) is not null ? -1
                : hangs || From(n) <= Upper && n.LocalPosition != Vector3.Zero ? 1 : 0;
            if (hangs) way--;
            if (way != 0) pieces.Add((n, n.LocalPosition.Y, way));
        }

        static float From(Node n) => -n.LocalPosition.Y;
    }
}
