namespace DuridaRuvir;

/// <summary>Messages of the makers to the player, from the settings.</summary>
public sealed partial class ServerMessagingService
{
    public static readonly ServerMessagingService m_Instance = new();
    public static ServerMessagingService Get() => m_Instance;
    public void Initialize() { }
    /// <summary>True when a message was shown.</summary>
    public bool TryShowMessage() => false;
}
