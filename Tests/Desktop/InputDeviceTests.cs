using DuridaRuvir;
using SDL;
using static SDL.SDL3;

namespace Tests;

[Collection("Display")]
public unsafe class InputDeviceTests
{
    [DrawingFact]
    public void A_pad_plays_and_an_unplugged_one_lets_go()
    {
        // That system opens windows on its first thread only, which belongs to the test runner.
        if (OperatingSystem.IsMacOS()) return;
        Fresh.Run(static () =>
        {
            using var window = new GameWindow("Test", 640, 360, offscreen: true);
            window.OpenPads();
            SDL_VirtualJoystickDesc pad;
            SDL_INIT_INTERFACE(out pad);
            (pad.type, pad.naxes, pad.nbuttons) = ((ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD, 6, 15);
            var id = SDL_AttachVirtualJoystick(&pad);
            Assert.NotEqual(0u, (uint)id);
            var stick = SDL_OpenJoystick(id);
            void Next() { window.TakeEvents(); Fresh.Steps(); }
            Next();

            SDL_SetJoystickVirtualButton(stick, 0, true);
            Next();
            Assert.True(Input.Pressed(Key.PadA));
            Assert.Equal(InputDevice.Pad, Input.LastDevice);
            // The stick is a direction once, however it trembles.
            int presses = 0;
            foreach (short far in (short[])[9000, 21000, 19000, 30000, 15000, 11000, 25000])
            {
                SDL_SetJoystickVirtualAxis(stick, 0, far);
                Next();
                if (Input.Pressed(Key.PadRight)) presses++;
            }
            Assert.Equal(2, presses);

            SDL_CloseJoystick(stick);
            Assert.True(SDL_DetachVirtualJoystick(id));
            Next();
            Next();
            Assert.False(Input.IsDown(Key.PadA));
            Assert.False(Input.IsDown(Key.PadRight));
        });
    }
}
