using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>Gamepads. All of them play for the one player, so that whichever is picked up works.</summary>
internal sealed unsafe partial class GameWindow
{
    /// <summary>The stick counts as a direction beyond the first value, until it is back inside the second.</summary>
    private const int StickOut = 20000, StickBack = 12000;

    private readonly bool[] _padHeld = new bool[Enum.GetValues<Key>().Length];

    /// <summary>Looks for pads; those that are there come as added ones.</summary>
    public void OpenPads()
    {
        Log.Info(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD) ? "Gamepads are heard" : $"No gamepads: {SDL_GetError()}");
    }

    private static Key KeyOf(SDL_GamepadButton button) => button switch
    {
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH => Key.PadA,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST => Key.PadB,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST => Key.PadX,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH => Key.PadY,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT => Key.PadLeft,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT => Key.PadRight,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP => Key.PadUp,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN => Key.PadDown,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START => Key.PadStart,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK => Key.PadBack,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => Key.PadLB,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => Key.PadRB,
        _ => Key.None,
    };

    /// <summary>The left stick moves the focus like the cross does.</summary>
    private void TakeStick(SDL_GamepadAxis axis, short value, double time)
    {
        var (less, more) = axis switch
        {
            SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX => (Key.PadLeft, Key.PadRight),
            SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY => (Key.PadUp, Key.PadDown),
            _ => (Key.None, Key.None),
        };
        if (less == Key.None) return;
        Lean(less, -value);
        Lean(more, value);

        void Lean(Key key, int far)
        {
            bool held = _padHeld[(int)key];
            if (held ? far >= StickBack : far <= StickOut) return;
            _padHeld[(int)key] = !held;
            Push(held ? InputKind.Up : InputKind.Down, key, time);
        }
    }

    /// <summary>An unplugged pad lets go of everything; no key may stay held for ever.</summary>
    private void DropPad(SDL_JoystickID id, double time)
    {
        SDL_CloseGamepad(SDL_GetGamepadFromID(id));
        Array.Clear(_padHeld);
        for (var key = Key.PadA; key <= Key.PadRB; key++)
            if (Input.IsDown(key)) Push(InputKind.Up, key, time);
    }
}
