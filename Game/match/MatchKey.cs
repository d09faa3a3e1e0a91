namespace DuridaRuvir;

/// <summary>
/// Keys and pad have no focus over the match. A button there has a key and a pad button of its own, named by a cap above it unless the
/// mouse is in use. They never mean the kick.
/// </summary>
public sealed class MatchKey : Component
{
    private Button button = null!;
    private KeyCap cap = null!;
    private Key key, pad;

    /// <summary>There is a reason to press it: the cap stands there.</summary>
    public bool IsNamed { get; set; } = true;

    public static MatchKey Give(Button button, Key key, Key pad) => button.Node.Add<MatchKey>(m =>
    {
        (m.button, m.key, m.pad) = (button, key, pad);
        button.SkipFocus = true;
        m.cap = button.Node.Row(0, Pivot.Bottom, "Cap").At(button.Width / 2, -10).KeyCap(key.ToString(), pad);
        m.cap.Node.SetActive(false);
    });

    protected override void Update()
    {
        // A hint or the help has the keys.
        bool isHeard = !TapKeys.AreTaken && InPlay.HudUICam.Enabled;
        cap.Node.SetActive(isHeard && IsNamed && Input.LastDevice != InputDevice.Mouse);
        if (isHeard && (Input.Pressed(key) || Input.Pressed(pad)) && button.IsInReach()) button.Click();
    }
}
