namespace DuridaRuvir;

// What the settings say of batting.
public sealed partial class Batsman
{
    /// <summary>A defence, or a ball that was left alone, uses up a power-up too.</summary>
    public static bool defenceOrLeaveAloneConsumesPowerup = true;
    public static bool PERFECT_TIMING_NO_LAND_INSIDE_ROPE;

    public void UpdateAppSettings(Json jn) { }
}
