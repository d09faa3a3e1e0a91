/*
 * Checks that a SoundDevice asks Audio for sound with a working driver, and neither asks nor
 * throws without one.
 */
using DuridaRuvir;
using static SDL.SDL3;

namespace Tests;

[Collection("Display")]
public class SoundDeviceTests
{
    [Theory]
    [InlineData("dummy", true)]
    [InlineData("no such driver", false)]
    public void The_machine_asks_for_sound_or_the_game_is_silent(string driver, bool plays) => Fresh.Run(() =>
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
        using var asked = new ManualResetEventSlim();
        Audio.Listening = asked.Set;
        // Silence can only be waited out, so it gets 100 ms, while sound may take ten seconds.
        using (new SoundDevice()) Assert.Equal(plays, asked.Wait(plays ? 10_000 : 100));
        SDL_Quit();
    });
}
