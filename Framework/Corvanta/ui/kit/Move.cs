namespace DuridaRuvir;

/// <summary>
/// Brings a piece to where it stands, from somewhere else, another size, a turn or nothing at all.
/// It counts where it stands from the start on.
/// </summary>
public sealed class Move : Tween
{
    public Vector2 Shift { get; set; }
    public float Size { get; set; } = 1;
    public float Turn { get; set; }
    /// <summary>Over how high a bow it comes.</summary>
    public float Height { get; set; }
    /// <summary>How much of it is seen at the start. Until its turn comes it is not seen at all, unless this is above 0.</summary>
    public float Alpha { get; set; }

    /// <summary>A piece that is hidden on its way has arrived when it is seen again.</summary>
    protected override void WhenDisabled()
    {
        if (!Node.ActiveInTree) ToEnd();
    }

    protected override void Apply(float f)
    {
        var guise = Node.GetOrAdd<Guise>();
        float left = 1 - f;
        (guise.Shift, guise.Size, guise.Turn) = (Shift * left + new Vector2(0, 4 * Height * f * left), 1 + (Size - 1) * left, Turn * left);
        // What falls or jumps up is all there at once.
        guise.Alpha = Alpha > 0 ? Math.Min(1, 1 - (1 - Alpha) * left) : f > 0 ? 1 : 0;
    }
}
