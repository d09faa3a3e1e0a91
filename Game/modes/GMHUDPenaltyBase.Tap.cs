namespace DuridaRuvir;

// The tap: any mouse button on the play field, Space, Enter or the pad's main button, at the press.
public abstract partial class GMHUDPenaltyBase
{
    private static readonly Key[] OtherButtons = [Key.MouseRight, Key.MouseMiddle];

    /// <summary>The play field; what lies over it keeps its clicks.</summary>
    private Button field = null!;
    private bool bTapped;
    /// <summary>Seconds of game time between the press and the frame that learned of it.</summary>
    private double tapAge;
    /// <summary>Since ring or arrow began: something held the game's time, or the player looked away. They stood in plain sight.</summary>
    private bool timeStood;
    /// <summary>Another screen lies over the match, comes or goes, and has the presses. Or a hint had one just now.</summary>
    protected bool IsCovered => BaseScreen.GetTotalActiveScreens() > 1 || BaseScreen.IsFrontLeaving || UtilExt.bActivityIndicatorActive
        || hints is { HasPresses: true };

    /// <summary>The play field was pressed.</summary>
    public void OnTapToSelect()
    {
        // A press beside the question marks ends the help.
        if (TapKeys.AreTaken) CSHMasterButton.Reset();
        else if (!IsCovered) PressField(Key.MouseLeft);
    }

    /// <summary>It lies over the field that skips what is shown, and so it skips, too.</summary>
    private void PressField(Key button)
    {
        Tap(button);
        Globals.tapToSkip.OnBtnTapToSkip();
    }

    protected override void FocusChanged(bool focus) => timeStood = true;

    protected override void Update()
    {
        timeStood |= Time.TimeScale == 0;
        // The help has the key that it names.
        starPrompt.SetActive(!TapKeys.AreTaken);
        if (!InPlay.HudUICam.Enabled || IsCovered || TapKeys.AreTaken) return;
        foreach (var key in TapKeys.All)
            if (Input.Pressed(key)) Tap(key);
        foreach (var key in OtherButtons)
            if (Input.Pressed(key) && UICamera.ButtonAt(Input.Pointer) == field) PressField(key);
    }

    private void Tap(Key key)
    {
        bTapped = true;
        InPlay.Match.OnTap();
        tapAge = Math.Clamp(Time.RealTime - Input.PressTime(key), 0, Time.UnscaledDeltaTime) * Time.TimeScale;
    }
}
