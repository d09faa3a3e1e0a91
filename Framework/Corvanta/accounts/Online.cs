namespace DuridaRuvir;

/// <param name="Status">0 when no answer came.</param>
public sealed record OnlineAnswer(int Status, Json Body)
{
    public bool Ok => Status is >= 200 and < 300;
}

/// <summary>
/// The game's own server. Every request carries the session of this installation, which alone says who is asking; without a server every
/// answer is a later "no".
/// </summary>
public static class Online
{
    /// <summary>An address is set: everything online is hidden without one.</summary>
    public static bool IsThere => false;
    /// <summary>What other players know this one by; empty while signed out.</summary>
    public static string SocialId => "";

    /// <param name="path">Begins with "/".</param>
    /// <param name="answer">On the main thread, in a later frame, after 20 s at the latest.</param>
    public static void Ask(string method, string path, Json? body, Action<OnlineAnswer> answer) =>
        MainThread.Post(() => answer(new(0, Json.NewObject())));
}
