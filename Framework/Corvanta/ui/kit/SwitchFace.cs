/*
 * Each frame eases one value between 0 and 1 toward the check box's state and derives both knob
 * place and track colour from it.
 */
namespace DuridaRuvir;

/// <summary>The track and knob of a switch follow its check box.</summary>
public sealed class SwitchFace : Component
{
    public CheckBox Box { get; set; } = null!;
    public Box Track { get; set; } = null!;
    public Node Knob { get; set; } = null!;
    /// <summary>
    /// Negative until the first Update, which then jumps to the state without sliding.
    /// </summary>
    private float at = -1;

    protected override void Update()
    {
        float to = Box.Checked ? 1 : 0;
        if (at == to) return;
        float step = Time.UnscaledDeltaTime / 0.08f;
        at = at < 0 ? to : at < to ? Math.Min(to, at + step) : Math.Max(to, at - step);
        Knob.At(4 + 26 * at, 4);
        Track.Color = Color.Lerp(Palette.SwitchOff, Palette.Blue, at);
    }
}
