using static SDL.SDL3;

namespace DuridaRuvir;

internal static class Addresses
{
    /// <summary>Only pages and mail: any other scheme could start a program.</summary>
    public static bool IsAllowed(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" or "mailto";

    public static bool Open(string address)
    {
        if (IsAllowed(address)) return SDL_OpenURL(new Uri(address).AbsoluteUri);
        Log.Warning($"Not opened: {address}");
        return false;
    }
}
