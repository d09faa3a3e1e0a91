using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>What the player and the system do with the window, handed on with the time at which it happened.</summary>
internal sealed unsafe partial class GameWindow
{
    private static GameWindow? _open;
    /// <summary>A click that comes so soon after the window was called back is the one that called it.</summary>
    private const double CallingBack = 0.25;

    private double _clockOffset, _backAt = double.NegativeInfinity;
    private Vector2 _pointer;
    private bool _exposed, _called;
    private readonly System.Collections.Concurrent.ConcurrentQueue<string> _pages = new();

    /// <summary>Takes everything that came since the last call. With a wait, sleeps until something comes, at most that long.</summary>
    public void TakeEvents(int waitMilliseconds = 0)
    {
        // Both clocks run alike; their distance is measured anew, as one of them may be stepped.
        _clockOffset = Time.RealTime - SDL_GetTicksNS() / 1e9;
        // Letters are asked for only while somebody types: otherwise input methods would open their windows.
        if (TextField.Editing is not null != SDL_TextInputActive(_window))
        {
            if (TextField.Editing is not null) SDL_StartTextInput(_window);
            else SDL_StopTextInput(_window);
        }
        WatchPlace();
        while (_pages.TryDequeue(out var page))
            if (!Addresses.Open(page)) Platform.Accounts.Cancel();
        if (Interlocked.Exchange(ref _called, false))
        {
            SDL_RaiseWindow(_window);
            // Some desktops let no window come to the front by itself.
            SDL_FlashWindow(_window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
        }
        // The pointer is in the way of whoever plays with keys or pad. In another window it is needed, also to come back.
        bool points = Input.LastDevice == InputDevice.Mouse || !World.HasFocus;
        if (points != SDL_CursorVisible())
        {
            if (points) SDL_ShowCursor();
            else SDL_HideCursor();
        }
        SDL_Event e;
        if (waitMilliseconds > 0)
        {
            if (!Next(&e, waitMilliseconds)) return;
            Take(e);
        }
        while (Next(&e, 0)) Take(e);
    }

    private static bool Next(SDL_Event* e, int waitMilliseconds)
    {
        Platform.IsHeld = true;
        bool there = waitMilliseconds > 0 ? SDL_WaitEventTimeout(e, waitMilliseconds) : SDL_PollEvent(e);
        Platform.IsHeld = false;
        return there;
    }

    /// <summary>Opens a page or a mail. Only the main thread may: what others ask for waits for its next turn.</summary>
    public bool OpenAddress(string address)
    {
        if (SDL_IsMainThread()) return Addresses.Open(address);
        _pages.Enqueue(address);
        return true;
    }

    /// <summary>The player has done elsewhere what the game waits for. From any thread.</summary>
    public void CallBack() => Volatile.Write(ref _called, true);

    /// <summary>
    /// Draws a frame while the player drags the window's edge or title: some systems keep the program inside <see cref="TakeEvents"/>
    /// until the mouse is let go.
    /// </summary>
    public Action? Dragged { get; set; }

    /// <summary>The system lost what the window showed: it needs its picture again, also while the game stands still.</summary>
    public bool TakeExposed()
    {
        bool exposed = _exposed;
        _exposed = false;
        return exposed;
    }

    private void WatchEvents()
    {
        _open = this;
        PressAge.Watch();
        SDL_AddEventWatch(&Watch, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint _, SDL_Event* e)
    {
        if (e->Type is SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN)
            e->common.timestamp -= PressAge.Nanoseconds;
        if (e->Type != SDL_EventType.SDL_EVENT_WINDOW_EXPOSED || e->window.data1 == 0 || _open?.Dragged is not { } draw) return true;
        bool held = Platform.IsHeld;
        try
        {
            Platform.IsHeld = false;
            _open.TakeSize();
            _open._exposed = true;
            draw();
        }
        catch (Exception x) { Log.Exception(x); }
        finally { Platform.IsHeld = held; }
        return true;
    }

    private void Take(in SDL_Event e)
    {
        double time = Math.Min(Time.RealTime, e.common.timestamp / 1e9 + _clockOffset);
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_TERMINATING:
                Closed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                if (!Offscreen) TakeSize();
                _exposed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                _exposed = true;
                break;
            // The system has a button for it too.
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                _full = e.Type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOVED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                _placeAt = Time.RealTime + SettleSeconds;
                break;
            // Nobody looks at a hidden window, and it plays all the same.
            case >= SDL_EventType.SDL_EVENT_WINDOW_FIRST and <= SDL_EventType.SDL_EVENT_WINDOW_LAST when Offscreen:
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
            case SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
            case SDL_EventType.SDL_EVENT_DID_ENTER_BACKGROUND:
                LookAway();
                break;
            // Without a keyboard no window ever gets the keys.
            case SDL_EventType.SDL_EVENT_WINDOW_SHOWN or SDL_EventType.SDL_EVENT_WINDOW_RESTORED when !SDL_HasKeyboard():
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
            case SDL_EventType.SDL_EVENT_DID_ENTER_FOREGROUND:
                LookBack(time);
                break;

            case DeskNotices.Invoked:
                Notices.Take(e);
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullScreenKey(e.key):
                if (!e.key.repeat) On = !On;
                break;
            // Keys with Alt or the system key are the system's.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when (e.key.mod & (SDL_Keymod.SDL_KMOD_ALT | SDL_Keymod.SDL_KMOD_GUI)) != 0:
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
            case SDL_EventType.SDL_EVENT_KEY_UP:
                if (KeyOf(e.key.key) is not Key.None and var key) Push(e.key.down ? InputKind.Down : InputKind.Up, key, time);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                if (e.text.GetText() is { Length: > 0 } text)
                    Input.Push(new InputEvent(InputKind.Text, Key.None, _pointer, time, Text: text));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                _pointer = new Vector2(e.motion.x, e.motion.y) * SDL_GetWindowPixelDensity(_window);
                Push(InputKind.Move, Key.None, time);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when time - _backAt < CallingBack:
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                _pointer = new Vector2(e.button.x, e.button.y) * SDL_GetWindowPixelDensity(_window);
                if (e.button.button is >= 1 and <= 3)
                    Push(e.button.down ? InputKind.Down : InputKind.Up,
                        e.button.button switch { 1 => Key.MouseLeft, 2 => Key.MouseMiddle, _ => Key.MouseRight }, time);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Push(new InputEvent(InputKind.Wheel, Key.None, _pointer, time, e.wheel.y));
                break;

            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                SDL_OpenGamepad(e.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                DropPad(e.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                UsePad(e.gbutton.which);
                if (KeyOf(e.gbutton.Button) is not Key.None and var button)
                    Push(e.gbutton.down ? InputKind.Down : InputKind.Up, button, time);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                TakeStick(e.gaxis.which, e.gaxis.Axis, e.gaxis.value, time);
                break;
        }
    }

    /// <summary>The keys go elsewhere, or nothing of the window can be seen: the game stands still, and the screen may lock.</summary>
    private static void LookAway()
    {
        World.SetFocus(false);
        SDL_EnableScreenSaver();
    }

    private void LookBack(double time)
    {
        _backAt = time;
        SDL_DisableScreenSaver();
        World.SetFocus(true);
    }

    private static bool IsFullScreenKey(in SDL_KeyboardEvent e) =>
        e.key == SDL_Keycode.SDLK_F11 || e.key is SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER
            && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0
        // As on macOS, where F11 is the system's.
        || e.key == SDL_Keycode.SDLK_F && (e.mod & SDL_Keymod.SDL_KMOD_CTRL) != 0 && (e.mod & SDL_Keymod.SDL_KMOD_GUI) != 0;

    private void Push(InputKind kind, Key key, double time) => Input.Push(new InputEvent(kind, key, _pointer, time));

    private static Key KeyOf(SDL_Keycode code) => code switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(code - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(code - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(code - SDL_Keycode.SDLK_F1),
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT => Key.LeftShift,
        SDL_Keycode.SDLK_LCTRL or SDL_Keycode.SDLK_RCTRL => Key.LeftCtrl,
        _ => Key.None,
    };
}
