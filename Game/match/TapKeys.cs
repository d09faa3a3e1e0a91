namespace DuridaRuvir;

/// <summary>Keys that do what a press on the play field does: stop the highlight and the arrow, end a hint, skip what is shown.</summary>
public static class TapKeys
{
    public static readonly Key[] All = [Key.Space, Key.Enter, Key.PadA];

    public static bool Pressed()
    {
        foreach (var key in All)
            if (Input.Pressed(key)) return true;
        return false;
    }
}
