namespace DuridaRuvir;

/// <summary>What the player can set.</summary>
public partial class UISettings : BaseScreen
{
    /// <summary>Count on the badge of the settings button.</summary>
    public static int GetNotificationCount() => 0;
}
