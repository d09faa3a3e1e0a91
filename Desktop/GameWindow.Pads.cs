using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>Gamepads. All of them play for the one player, so that whichever is picked up works.</summary>
internal sealed unsafe partial class GameWindow
{
    /// <summary>The stick counts as a direction beyond the first value, until it is back inside the second.</summary>
    private const int StickOut = 20000, StickBack = 12000;

    /// <summary>Where each pad's stick leans: one that trembles on the table must not let go for the one in the player's hands.</summary>
    private readonly HashSet<(SDL_JoystickID Pad, Key Key)> _leans = [];
    private SDL_JoystickID _pad;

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
    private void TakeStick(SDL_JoystickID pad, SDL_GamepadAxis axis, short value, double time)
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
            bool held = _leans.Contains((pad, key));
            if (held ? far >= StickBack : far <= StickOut) return;
            if (held) _leans.Remove((pad, key));
            else _leans.Add((pad, key));
            UsePad(pad);
            Push(held ? InputKind.Up : InputKind.Down, key, time);
        }
    }

    /// <summary>Prompts name the buttons as they are written on the pad that was used last.</summary>
    private void UsePad(SDL_JoystickID id)
    {
        if (id == _pad) return;
        _pad = id;
        var pad = SDL_GetGamepadFromID(id);
        for (var button = SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH; button <= SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH; button++)
            Input.Name(KeyOf(button), SDL_GetGamepadButtonLabel(pad, button) switch
            {
                SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_A => "A",
                SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_B => "B",
                SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_X => "X",
                SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_Y => "Y",
                SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CROSS => "×",
                SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CIRCLE => "○",
                SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_SQUARE => "□",
                SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_TRIANGLE => "△",
                _ => null,
            });
        // SDL does not say what is written on the shoulder buttons.
        bool crosses = Input.NameOf(Key.PadA) == "×";
        Input.Name(Key.PadLB, crosses ? "L1" : null);
        Input.Name(Key.PadRB, crosses ? "R1" : null);
    }

    /// <summary>A pad that was unplugged or is empty lets go of everything. If it was the one in use, the player needs a moment.</summary>
    private void DropPad(SDL_JoystickID id)
    {
        SDL_CloseGamepad(SDL_GetGamepadFromID(id));
        _leans.RemoveWhere(l => l.Pad == id);
        if (id != _pad) return;
        _pad = 0;
        if (Input.LastDevice == InputDevice.Pad) World.LookAway();
    }
}
