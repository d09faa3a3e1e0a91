using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>
/// Where the window stands: as the player left it, if that display is still there; else in the middle, as large as suits the display.
/// </summary>
internal sealed unsafe partial class GameWindow
{
    /// <summary>Of a display's usable width and height, for a window whose size nobody chose.</summary>
    private const float MostOfDisplay = 0.9f;
    /// <summary>A window on its way to being maximised tells its new size first: only one that stays is the player's.</summary>
    private const double SettleSeconds = 0.5;
    private const SDL_WindowFlags Filling = SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;

    private bool _full;

    bool IFullScreen.IsThere => true;

    public bool On
    {
        get => _full;
        set => _full = SDL_SetWindowFullscreen(_window, value) ? value : _full;
    }

    private readonly string? _placeFile;
    private SDL_Rect _place;
    private SDL_WindowFlags _filling;
    private double _placeAt;
    private string _kept = "";

    /// <summary>The place and the flags to open with.</summary>
    private (SDL_Rect Place, SDL_WindowFlags Flags) FindPlace(int width, int height)
    {
        var text = _placeFile is null ? null : SafeFile.ReadText(_placeFile, patience: 0);
        var n = text?.Split(' ').Select(static s => int.TryParse(s, CultureInfo.InvariantCulture, out int i) ? i : 0).ToArray();
        if (n is [var x, var y, >= 480 and var w, >= 270 and var h, var filling]
            && Usable(new SDL_Point { x = x + w / 2, y = y }) is { } there)
        {
            _kept = text!;
            return (new SDL_Rect { x = x, y = y, w = Math.Min(w, there.w), h = Math.Min(h, there.h) },
                (SDL_WindowFlags)(ulong)filling & Filling);
        }
        const int Middle = (int)SDL_WINDOWPOS_CENTERED;
        SDL_Rect room;
        var display = SDL_GetPrimaryDisplay();
        float scale = _placeFile is null ? 1 : Math.Max(1, SDL_GetDisplayContentScale(display));
        if (_placeFile is not null && SDL_GetDisplayUsableBounds(display, &room))
            scale = Math.Min(scale, MostOfDisplay * Math.Min(room.w / (float)width, room.h / (float)height));
        return (new SDL_Rect { x = Middle, y = Middle, w = (int)(width * scale), h = (int)(height * scale) }, 0);
    }

    /// <summary>The usable part of the display that shows this point, or null.</summary>
    private static SDL_Rect? Usable(SDL_Point point)
    {
        using var displays = SDL_GetDisplays();
        for (int i = 0; i < displays?.Count; i++)
        {
            SDL_Rect all, usable;
            if (SDL_GetDisplayBounds(displays[i], &all) && SDL_PointInRect(&point, &all)
                && SDL_GetDisplayUsableBounds(displays[i], &usable)) return usable;
        }
        return null;
    }

    /// <summary>Looks where the player put the window, once it rests there.</summary>
    private void WatchPlace(bool closing = false)
    {
        if (_placeFile is null || _placeAt == 0 || !closing && Time.RealTime < _placeAt) return;
        _placeAt = 0;
        var flags = SDL_GetWindowFlags(_window);
        // A minimised window no longer tells whether it filled the screen.
        if ((flags & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0) return;
        _filling = flags & Filling;
        if (_filling != 0) return;
        SDL_Rect place;
        if (SDL_GetWindowPosition(_window, &place.x, &place.y) && SDL_GetWindowSize(_window, &place.w, &place.h)) _place = place;
    }

    private void KeepPlace()
    {
        WatchPlace(closing: true);
        if (_placeFile is null || _place.w == 0) return;
        var text = string.Create(CultureInfo.InvariantCulture,
            $"{_place.x} {_place.y} {_place.w} {_place.h} {(ulong)_filling}");
        if (text != _kept && SafeFile.Write(_placeFile, text)) _kept = text;
    }
}
