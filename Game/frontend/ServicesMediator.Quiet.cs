namespace DuridaRuvir;

// What the game is told or asked to do, and needs not.
public sealed partial class ServicesMediator
{
    /// <summary>Everybody is dressed anew for the next kick.</summary>
    public static void OnCPNDataColorChanged(string cc) { }
    public static void UpdateAchievementsProgressSkillful() { }
    public static void UpdateAchievementsProgressPowerful() { }
    public static void OnFacebookInitialized() { }
    public static void OnFacebookFetchFriendsSucceeded() { }
    public static void ScheduleFastForwardNotification() { }
    public static void ScheduleLowEngagementNotification() { }
}
