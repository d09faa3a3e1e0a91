/*
 * Feeds made-up input through SDL and checks what the game's Input makes of it: virtual pads and
 * pushed key events go to an offscreen window. The order is the same throughout: change the device
 * or push an event, let the window take its events, step a frame, then ask Input. The last test
 * needs no window and hands PressAge raw X11 events in memory.
 */
using DuridaRuvir;
using SDL;
using static SDL.SDL3;

namespace Tests;

/// <summary>
/// Tests of one collection do not run at the same time; SDL's events and pads belong to the whole
/// process.
/// </summary>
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
            var looks = Scenes.Persistent.Add("Looks").Add<Looks>();
            var (id, plugged) = Plug(0, 0);
            // Plug returns the pointer as a number, because a pointer type cannot be part of a
            // tuple.
            var stick = (SDL_Joystick*)plugged;
            void Next() { window.TakeEvents(); Fresh.Steps(); }
            Next();

            SDL_SetJoystickVirtualButton(stick, 0, true);
            Next();
            Assert.True(Input.Pressed(Key.PadA));
            Assert.Equal(InputDevice.Pad, Input.LastDevice);
            // Its player needs no pointer, until another window is used.
            window.TakeEvents();
            Assert.False(SDL_CursorVisible());
            World.SetFocus(false);
            window.TakeEvents();
            Assert.True(SDL_CursorVisible());
            World.SetFocus(true);
            // Forgets the two focus changes made just above, so that only those of the unplugging
            // are left to compare.
            looks.Told.Clear();
            // The stick is a direction once, however it trembles.
            int presses = 0;
            // The presses fall at 21000 and 25000. The dip to 19000 must not let go, while 15000
            // and 11000 must have done so before 25000. A single limit at 20000 would count three.
            foreach (short far in (short[])[9000, 21000, 19000, 30000, 15000, 11000, 25000])
            {
                SDL_SetJoystickVirtualAxis(stick, 0, far);
                Next();
                if (Input.Pressed(Key.PadRight)) presses++;
            }
            Assert.Equal(2, presses);

            // Button and stick are still held here, so only the unplugging can let them go.
            SDL_CloseJoystick(stick);
            Assert.True(SDL_DetachVirtualJoystick(id));
            Next();
            Next();
            Assert.False(Input.IsDown(Key.PadA));
            Assert.False(Input.IsDown(Key.PadRight));
            // As after a look elsewhere: a match waits behind its pause.
            Assert.Equal([false, true], looks.Told);
        });
    }

    /// <summary>
    /// Writes down each focus change as the game's components are told of it.
    /// </summary>
    private sealed class Looks : Component
    {
        public List<bool> Told { get; } = [];
        protected override void FocusChanged(bool focus) => Told.Add(focus);
    }

    [DrawingFact]
    public void Each_pad_keeps_its_own_lean_and_names_its_own_buttons()
    {
        if (OperatingSystem.IsMacOS()) return;
        Fresh.Run(static () =>
        {
            using var window = new GameWindow("Test", 640, 360, offscreen: true);
            window.OpenPads();
            // The pads differ in maker and product number, by which the names of their buttons are
            // chosen.
            var cross = (SDL_Joystick*)Plug(0x054C, 0x0CE6).Stick;
            var lower = (SDL_Joystick*)Plug(0x057E, 0x2009).Stick;
            void Next() { window.TakeEvents(); Fresh.Steps(); }
            Next();
            // A press makes this the pad last used, and NameOf answers for that one: the same key
            // is × here and B after the other pad's press.
            Press(cross);
            Assert.Equal(("×", "L1"), (Input.NameOf(Key.PadA), Input.NameOf(Key.PadLB)));
            Press(lower);
            Assert.Equal(("B", "LB"), (Input.NameOf(Key.PadA), Input.NameOf(Key.PadLB)));

            // One lies on the table and leans; the other trembles near its middle.
            int presses = 0;
            // Both sticks send a change in each round. If they shared one lean, the small values
            // of the second would let go of the first again and again and presses would add up;
            // one is right.
            for (int i = 0; i < 20; i++)
            {
                SDL_SetJoystickVirtualAxis(cross, 0, (short)(30000 + i % 2 * 100));
                SDL_SetJoystickVirtualAxis(lower, 0, (short)(i % 2 * 100));
                Next();
                if (Input.Pressed(Key.PadRight)) presses++;
            }
            Assert.Equal(1, presses);

            void Press(SDL_Joystick* pad)
            {
                SDL_SetJoystickVirtualButton(pad, 0, true);
                Next();
                Assert.True(Input.Pressed(Key.PadA));
                SDL_SetJoystickVirtualButton(pad, 0, false);
                Next();
            }
        });
    }

    [DrawingFact]
    public void Keys_with_Alt_belong_to_the_system()
    {
        if (OperatingSystem.IsMacOS()) return;
        Fresh.Run(static () =>
        {
            using var window = new GameWindow("Test", 640, 360, offscreen: true);
            Assert.True(Comes(SDL_Keycode.SDLK_RETURN, 0));
            Assert.False(Comes(SDL_Keycode.SDLK_RETURN, SDL_Keymod.SDL_KMOD_LALT));
            Assert.False(Comes(SDL_Keycode.SDLK_SPACE, SDL_Keymod.SDL_KMOD_LGUI));

            // Presses and releases the key with the modifier held and tells whether the press
            // arrived. The release leaves the key up for the next call.
            bool Comes(SDL_Keycode code, SDL_Keymod held)
            {
                var key = code == SDL_Keycode.SDLK_SPACE ? Key.Space : Key.Enter;
                Push(true);
                bool came = Input.Pressed(key);
                Push(false);
                Assert.False(Input.IsDown(key));
                return came;

                void Push(bool down)
                {
                    SDL_Event e = default;
                    e.type = (uint)(down ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP);
                    (e.key.key, e.key.mod, e.key.down) = (code, held, down);
                    // SDL copies the event into its queue, so the address of a local will do.
                    SDL_PushEvent(&e);
                    window.TakeEvents();
                    Fresh.Steps();
                }
            }
        });
    }

    /// <summary>Events as X11 hands them to programs, word by word. The clock counts milliseconds and begins anew after 49 days.</summary>
    [Theory]
    [InlineData(2, 980, 1000, 20)] // a key, 20 ms ago
    [InlineData(4, 4294967290, 4, 10)] // a mouse button, as the clock began anew
    [InlineData(6, 980, 1000, 0)] // the pointer moves
    [InlineData(2, 750, 1000, 0)] // so late only by another clock
    [InlineData(2, 1001, 1000, 0)]
    public void A_press_is_as_old_as_the_display_says(int kind, long time, long now, int age)
    {
        // The arrays below have the layout of the events only where a long of the system has 64
        // bits.
        if (!Environment.Is64BitProcess) return;
        // A plain event has its time in word 7, the other kind in word 5. There, word 4 holds two
        // numbers of 32 bits, 131 below and the kind above: for kind 2 it is 8589934723.
        long[] plain = [kind, 1, 0, 0, 7, 7, 0, time], input = [35, 1, 0, 0, 131 | (long)kind << 32, time];
        // Pinned, because the parcel below holds the address of the second array, which must not
        // move meanwhile.
        fixed (long* p = plain, i = input)
        {
            // Subtracted in 32 bits, the age survives the clock's new start: 4 - 4294967290 gives
            // 10. An age of 250, or a time later than now, counts as 0.
            Assert.Equal((uint)age, PressAge.Of((nint)p, (uint)now));
            long[] parcel = [35, 1, 0, 0, 131 | (long)kind << 32, 5, (nint)i];
            fixed (long* outside = parcel) Assert.Equal((uint)age, PressAge.Of((nint)outside, (uint)now));
            parcel[6] = 0; // nobody has opened it
            fixed (long* outside = parcel) Assert.Equal(0u, PressAge.Of((nint)outside, (uint)now));
        }
    }

    private static (SDL_JoystickID Id, nint Stick) Plug(ushort maker, ushort product)
    {
        SDL_VirtualJoystickDesc pad;
        // Has to come before the fields are set, as it clears the description and enters its size.
        SDL_INIT_INTERFACE(out pad);
        (pad.type, pad.naxes, pad.nbuttons, pad.vendor_id, pad.product_id) =
            ((ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD, 6, 15, maker, product);
        var id = SDL_AttachVirtualJoystick(&pad);
        // SDL gives the id 0 when it could not attach the pad.
        Assert.NotEqual(0u, (uint)id);
        return (id, (nint)SDL_OpenJoystick(id));
    }
}
