namespace DuridaRuvir;

/// <summary>
/// Reminders on the player's desk. They exist only while the game waits behind other windows: when it is closed, nothing of it runs. At
/// most one stands there, and it goes when the player comes back.
/// </summary>
public sealed partial class NotificationsService
    : Service<NotificationsService, NotificationsService.Observer>, AppSettingsService.Observer
{
    public interface Observer
    {
        /// <summary>Schedule your reminders now.</summary>
        void OnScheduleNotifications() { }
        /// <summary>The player is back after so many days as <paramref name="n"/> waited for.</summary>
        void OnReturnAfterComebackDelay(Notification n) { }
        /// <summary>The system shows none, whatever the player said.</summary>
        void OnNotificationsRefused() { }
    }

    private readonly record struct Reminder(DateTime Due, string Data, string Title, string Body);

    private const int FramesBetweenPasses = 6;

    public static bool bEnabled = true;
    public static Color iconColor = new(1, 1, 1, 1);

    /// <summary>The next one first.</summary>
    private readonly List<Reminder> reminders = [];
    private int frameLastScheduleNotifications = -FramesBetweenPasses;
    private uint notice;
    private string shown = "", clicked = "";

    public bool IsEnabled() => bEnabled;
    /// <summary>Otherwise there is neither a question nor a switch.</summary>
    public static bool CanBeHad => bEnabled && Platform.Notices.IsThere;

    protected override bool Start()
    {
        World.WhileAway = ShowDue;
        Platform.Notices.Clicked = OnClicked;
        return false;
    }

    protected override void FirstFrame()
    {
        m_Initialized = true;
        TimerService.Get()?.ExecuteAfterFrames(3, CheckResumeAfterComebackDelay);
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        bEnabled = AppSettingsService.GetBoolVal("NotificationsService.Enabled", true, false, jnSettings);
        LoadComebackNotifications(jnSettings);
    }

    // ---- away and back

    protected override void FocusChanged(bool focus)
    {
        if (!focus)
        {
            ScheduleNotifications();
            return;
        }
        if (clicked.Length > 0) UtilExt.GA_LogEvent("OpenedFromNotifi", "Focused", clicked);
        RemoveAllNotifications();
    }

    protected override void Quitting() => RemoveAllNotifications();

    public void ScheduleNotifications()
    {
        if (!bEnabled || !UserSettings.Notifications || Time.FrameCount - frameLastScheduleNotifications < FramesBetweenPasses) return;
        frameLastScheduleNotifications = Time.FrameCount;
        reminders.Clear();
        observers.Tell(static o => o.OnScheduleNotifications());
        ScheduleComeBackNotifications();
    }

    /// <summary>What is due already needs no reminder.</summary>
    /// <param name="data">Names the reminder when it brings the player back.</param>
    /// <param name="title">In the player's language, as the body.</param>
    /// <param name="body">Nothing is shown without one.</param>
    /// <param name="delaySecs">From now on.</param>
    /// <param name="icon">Every reminder wears that of the game.</param>
    public int ScheduleNotification(string data, string title, string body, int delaySecs, string? icon)
    {
        if (delaySecs <= 0 || string.IsNullOrWhiteSpace(body)) return 0;
        var due = Time.UtcNow.AddSeconds(delaySecs);
        int at = reminders.FindIndex(r => r.Due > due);
        reminders.Insert(at < 0 ? reminders.Count : at, new Reminder(due, data, title, body));
        return 0;
    }

    public void RemoveAllNotifications()
    {
        reminders.Clear();
        frameLastScheduleNotifications = -FramesBetweenPasses;
        clicked = "";
        TakeAway();
    }

    private void TakeAway()
    {
        if (notice != 0) Platform.Notices.Remove(notice);
        notice = 0;
    }

    /// <summary>A new one takes the place of the last. After a sleep of the machine only the latest is told.</summary>
    private void ShowDue()
    {
        if (reminders.Count == 0 || reminders[0].Due > Time.UtcNow) return;
        int n = 1;
        while (n < reminders.Count && reminders[n].Due <= Time.UtcNow) n++;
        var latest = reminders[n - 1];
        reminders.RemoveRange(0, n);
        TakeAway();
        notice = Platform.Notices.Show(latest.Title, latest.Body);
        shown = latest.Data;
    }

    private void OnClicked(uint id)
    {
        if (id == notice) clicked = shown;
        Platform.ShowWindow(true);
    }
}
