namespace DuridaRuvir;

/// <summary>The track and knob of a switch follow its check box.</summary>
public sealed class SwitchFace : Component
{
    public CheckBox Box { get; set; } = null!;
    public Box Track { get; set; } = null!;
    public Node Knob { get; set; } = null!;
    private float _at = -1;

    protected override void Update()
    {
        float to = Box.Checked ? 1 : 0;
        if (_at == to) return;
        float step = Time.UnscaledDeltaTime / 0.08f;
        _at = _at < 0 ? to : _at < to ? Math.Min(to, _at + step) : Math.Max(to, _at - step);
        Knob.At(4 + 26 * _at, 4);
        Track.Color = Color.Lerp(Palette.SwitchOff, Palette.Blue, _at);
    }
}
