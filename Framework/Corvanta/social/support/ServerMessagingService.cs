namespace DuridaRuvir;

/// <summary>Messages of the makers to the player, from the settings.</summary>
public sealed partial class ServerMessagingService : Service<ServerMessagingService, Service.Nobody>
{
    /// <summary>True when a message was shown.</summary>
    public bool TryShowMessage() => false;
}
