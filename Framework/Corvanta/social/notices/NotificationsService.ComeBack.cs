namespace DuridaRuvir;

// A player who stayed away for some days is greeted at the next start.
public sealed partial class NotificationsService
{
    /// <summary>The longest absence first.</summary>
    private readonly List<Notification> comeBackNotifications = new(8);

    private void LoadComebackNotifications(Json jnAppS)
    {
        comeBackNotifications.Clear();
        if (AppSettingsService.GetJsonArr("NotificationsService.ComeBackNotifications", false, jnAppS) is not { } rows) return;
        comeBackNotifications.AddRange(rows.Items.Select(Notification.Read).OrderByDescending(static n => n.delaySecs));
    }

    /// <summary>A present is found at the start of the game. It would not be there for one who only returns to the window.</summary>
    private void ScheduleComeBackNotifications()
    {
        var day = (DayOfWeek)Math.Clamp(AppSettingsService.GetIntVal("NotificationsService.Weekend.Day", 5, false), 0, 6);
        int hour = AppSettingsService.GetIntVal("NotificationsService.Weekend.Hour", 4, false),
            back = AppSettingsService.GetIntVal("NotificationsService.Weekend.DeltaDaysBack", 3, false),
            forward = AppSettingsService.GetIntVal("NotificationsService.Weekend.DeltaDaysForward", 4, false);
        foreach (var n in comeBackNotifications)
        {
            n.AlignToWeekend(day, hour, back, forward);
            if (n.returnAction != "gift") ScheduleNotification(n.data, n.title, n.body, n.delaySecsUsed, n.icon);
        }
    }

    private void CheckResumeAfterComebackDelay()
    {
        int away = AnalyticsService.Get()?.GetReturningAfterSecs() ?? 0;
        if (comeBackNotifications.Find(n => n.delaySecsUsed < away) is { } n) observers.Tell(o => o.OnReturnAfterComebackDelay(n));
    }
}
