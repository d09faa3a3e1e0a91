namespace DuridaRuvir;

/// <summary>Asks the player questions; the user object tells which one was answered.</summary>
public interface MessageResponseReceiver
{
    void OnMessageResponse(MessageResponse mr, object? userObj);
}
