namespace DuridaRuvir;

/// <summary>Reminders outside the game. Without a system that shows them, none is scheduled.</summary>
public sealed partial class NotificationsService : Component
{
    public interface Observer
    {
        /// <summary>Schedule your reminders now.</summary>
        void OnScheduleNotifications() { }
        void OnReturnAfterComebackDelay(Notification n) { }
    }

    public static NotificationsService? m_Instance;
    public static bool m_Initialized, bEnabled = true;
    public static Color iconColor = new(1, 1, 1, 1);
    private readonly ObserverList<Observer> observers = new();

    public static void Initialize()
    {
        if (m_Instance is not null) return;
        Scenes.Persistent.Add("NotificationsService", n => m_Instance = n.Add<NotificationsService>());
        m_Initialized = true;
    }

    public static NotificationsService? Get() => m_Instance;
    public bool IsEnabled() => bEnabled;

    public void AddObserver(Observer o) => observers.Add(o);
    public void RemoveObserver(Observer o) => observers.Remove(o);

    public int ScheduleNotification(string data, string title, string body, int delaySecs, string? icon) => 0;
    public void RemoveAllNotifications() { }
    public void RegisterForNotifications() { }
    /// <summary>True when the player was asked.</summary>
    public bool TryRequestPermission() => false;
}
