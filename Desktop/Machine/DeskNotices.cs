using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>Notices beside the desktop's clock. The library can show them; its binding does not know these calls yet.</summary>
internal sealed unsafe partial class DeskNotices : INotices
{
    private const string Library = "SDL3";
    /// <summary>The player clicked a notice.</summary>
    public const SDL_EventType Invoked = (SDL_EventType)0x1500;

    [StructLayout(LayoutKind.Sequential)]
    private struct InvokedEvent
    {
        public uint Type, Reserved;
        public ulong Timestamp;
        public uint Which;
        public byte* Action;
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial uint SDL_ShowNotification(string title, string message, SDL_Surface* image, nint actions, int count);

    [LibraryImport(Library)]
    private static partial byte SDL_RemoveNotification(uint id);

    [LibraryImport(Library)]
    private static partial byte SDL_RequestNotificationPermission();

    private bool? _isThere;

    public Action<uint>? Clicked { get; set; }
    public Texture? Icon { get; set; }

    /// <summary>
    /// Linux says without a word to the player whether somebody shows them. macOS asks the player, so it is not asked here, and shows
    /// only those of a program in a bundle.
    /// </summary>
    public bool IsThere => _isThere ??= OperatingSystem.IsMacOS() ? AppContext.BaseDirectory.Contains(".app/Contents/")
        : OperatingSystem.IsWindows() || SDL_RequestNotificationPermission() != 0;

    public void RequestPermission(Action<bool> answer)
    {
        bool granted = IsThere && SDL_RequestNotificationPermission() != 0;
        MainThread.Post(() => answer(granted));
    }

    public uint Show(string title, string body)
    {
        if (!IsThere) return 0;
        fixed (byte* pixels = Icon?.Pixels)
        {
            var icon = Icon is null ? null : GameWindow.Surface(Icon, pixels);
            uint notice = SDL_ShowNotification(title, Plain(body), icon, 0, 0);
            SDL_DestroySurface(icon);
            return notice;
        }
    }

    public void Remove(uint notice) => SDL_RemoveNotification(notice);

    /// <summary>Linux reads markup in the text.</summary>
    private static string Plain(string text) =>
        OperatingSystem.IsLinux() ? text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;") : text;

    public void Take(in SDL_Event e)
    {
        fixed (SDL_Event* p = &e) Clicked?.Invoke(((InvokedEvent*)p)->Which);
    }
}
