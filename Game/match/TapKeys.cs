namespace DuridaRuvir;

/// <summary>Keys that do what a press on the play field does: stop the highlight and the arrow, end a hint, skip what is shown.</summary>
public static class TapKeys
{
    public static readonly Key[] All = [Key.Space, Key.Enter, Key.PadA];

    /// <summary>A lesson or the help has the screen: a press is meant for it, not for the play field.</summary>
    public static bool AreTaken => UITutorial.IsOpen() || CSHMasterButton.IsOpen;

    /// <summary>Real time of the last one, with the mouse too.</summary>
    public static double LastPress
    {
        get
        {
            double last = Input.PressTime(Key.MouseLeft);
            foreach (var key in All) last = Math.Max(last, Input.PressTime(key));
            return last;
        }
    }

    public static bool Pressed()
    {
        if (AreTaken) return false;
        foreach (var key in All)
            if (Input.Pressed(key)) return true;
        return false;
    }
}
