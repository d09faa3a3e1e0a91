/*
 * Decides from the score of the run and the total25s of the mode whether a head start is
 * available, and works out how long coins must rest. Until ReadHeadStart has taken the settings,
 * the defaults hold and there is no cooldown. Each coin payment is remembered in the preferences
 * as the value of Now, which counts from the first launch.
 */
namespace DuridaRuvir;

// Skipping the first goals for a price: when it is offered, and when coins may pay for it again.
public abstract partial class GMContPenaltyStrSavBase
{
    private int headStartUnlocksAtMin25s = 3, headStartAvailableUpto = 10;

    /// <summary>What head starts there are and what they cost, of this mode or of all.</summary>
    public Json? HeadStartSettings { get; private set; }

    private void ReadHeadStart(Json jn)
    {
        HeadStartSettings = jn;
        headStartAvailableUpto = AppSettingsService.GetIntVal("ActiveUpto", 10, true, jn);
        headStartUnlocksAtMin25s = HeadStartScreen.UnlocksAtMin25s(jn);
    }

    public bool IsHeadStartUnlocked() =>
        StatsService.Get()?.GetGMHSStats(GetGameMode()) is { } s && s.total25s >= headStartUnlocksAtMin25s;
    /// <summary>
    /// The limit itself still qualifies: with 10, a score of 10 is in and 11 is out.
    /// </summary>
    public override bool IsHeadStartAvailable() =>
        !auto && !IsDrawn && RunStats is { } run && run.innStats.GetStat1() <= headStartAvailableUpto && IsHeadStartUnlocked();

    public string GetPlayerPrefsKeyHeadStart() => GetAppSettingsKey() + ".5";
    private static int Now => (int)(TimerService.Get()?.m_TotalTimeSinceFirstLaunch ?? 0);
    public override void SaveLastCoinsHeadStartTime() => Prefs.SetInt(GetPlayerPrefsKeyHeadStart(), Now);
    /// <summary>
    /// A result of -1 means that no time was ever stored, and so no cooldown.
    /// </summary>
    public int GetLastCoinsHeadStartTime() => Prefs.GetInt(GetPlayerPrefsKeyHeadStart(), -1);

    public override int GetCoinHeadStartCooldownTimeLeft()
    {
        if (HeadStartSettings is not { IsObject: true }) return 0;
        int cooldown = AppSettingsService.GetIntVal("CoinCostCooldownSecs", 3600, true, HeadStartSettings),
            last = GetLastCoinsHeadStartTime();
        if (last < 0) return 0;
        // With a cooldown of 3600, last at 1000 and now at 1600, 3000 seconds are left. At 5000
        // the result is -400, so a caller has to take anything below 1 as over.
        int elapsed = Now - last;
        if (elapsed >= 0) return cooldown - elapsed;
        UtilExt.GA_LogExceptionFormat("LastCoinsHeadStartTime:{0} is in the future. ttsfl:{1}", false, last, Now);
        // Replaces the future time with the present one, so the next call counts down normally and
        // does not log again.
        SaveLastCoinsHeadStartTime();
        return cooldown;
    }

    public override void ScheduleNotifications()
    {
        if (!IsHeadStartUnlocked()) return;
        int left = GetCoinHeadStartCooldownTimeLeft();
        if (left > AppSettingsService.GetIntVal("HeadStart.NotificationMinSecs", 60, false))
            NotificationsService.Get()?.ScheduleNotification("HeadStart", Loc("notificationTitle_01"),
                Loc("notification_HeadStart"), left, null);
    }
}
