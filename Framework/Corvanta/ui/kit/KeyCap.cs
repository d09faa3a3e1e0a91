namespace DuridaRuvir;

/// <summary>Names the key, pad button or click, whichever the player used last.</summary>
public sealed class KeyCap : Component
{
    public Label Label { get; set; } = null!;
    public string Keyboard { get; set; } = "";
    public Key Pad { get; set; } = Key.PadA;
    public string Mouse { get; set; } = "";

    protected override void WhenEnabled() => Update();
    protected override void Update() =>
        Label.Text = Input.LastDevice switch
        {
            InputDevice.Pad => Input.NameOf(Pad),
            InputDevice.Mouse when Mouse.Length > 0 => Named(Mouse),
            _ => Named(Keyboard)
        };

    /// <summary>Most keys are called the same everywhere.</summary>
    private static string Named(string key) => LocHas(key) ? Loc(key) : key;
}
