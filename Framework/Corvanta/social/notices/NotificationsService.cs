namespace DuridaRuvir;

/// <summary>Reminders outside the game. Without a system that shows them, none is scheduled.</summary>
public sealed partial class NotificationsService : Service<NotificationsService, NotificationsService.Observer>
{
    public interface Observer
    {
        /// <summary>Schedule your reminders now.</summary>
        void OnScheduleNotifications() { }
        void OnReturnAfterComebackDelay(Notification n) { }
    }

    public static bool bEnabled = true;
    public static Color iconColor = new(1, 1, 1, 1);

    public bool IsEnabled() => bEnabled;

    public int ScheduleNotification(string data, string title, string body, int delaySecs, string? icon) => 0;
    public void RemoveAllNotifications() { }
    public void RegisterForNotifications() { }
    /// <summary>True when the player was asked.</summary>
    public bool TryRequestPermission() => false;
}
