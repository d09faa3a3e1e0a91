namespace DuridaRuvir;

/// <summary>
/// How a piece is drawn while it moves, with all that is on it: aside, larger, turned or paler than it stands. Layout and clicks know only
/// where it stands, so that it can be pressed before it has come, and its neighbours stay.
/// </summary>
public sealed class Guise : Component
{
    /// <summary>On the canvas, y up.</summary>
    public Vector2 Shift { get; set; }
    /// <summary>Around the middle of the piece, as is the turn.</summary>
    public float Size { get; set; } = 1;
    /// <summary>Degrees against the clock.</summary>
    public float Turn { get; set; }
    public float Alpha { get; set; } = 1;

    internal bool IsPlain => Shift == default && Size == 1 && Turn == 0;

    /// <summary>Leads from where a point of the canvas stands to where it is drawn.</summary>
    internal Matrix4x4 Way
    {
        get
        {
            var way = Matrix4x4.CreateTranslation(new Vector3(Shift, 0));
            if (Size == 1 && Turn == 0) return way;
            var middle = new Vector3(Layout.Bounds(Node).Center, 0);
            middle = Node.Parent?.TransformPoint(middle) ?? middle;
            return Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateScale(Size, Size, 1)
                * Matrix4x4.CreateRotationZ(Turn * MathF.PI / 180)
                * Matrix4x4.CreateTranslation(middle) * way;
        }
    }
}
