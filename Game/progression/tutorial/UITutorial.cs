namespace DuridaRuvir;

/// <summary>What lies over a screen during a lesson.</summary>
public sealed partial class UITutorial
{
    public static bool IsOpen() => false;
}
