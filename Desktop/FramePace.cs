using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>
/// Holds the frame rate that the settings ask for, and never runs far ahead of the display where the driver does not wait for it.
/// </summary>
internal sealed class FramePace(MachineFacts machine, bool hasBeat)
{
    private ulong _due;

    /// <param name="shown">The frame brought a new picture. Nobody sees when another one ends: then the processor sleeps instead of
    /// counting the last moments.</param>
    public void Wait(bool shown)
    {
        int wanted = Time.TargetFrameRate;
        // A little short of the exact time, so that the display's own beat decides where it can.
        double least = 1e9 / (wanted > 0 ? wanted * 1.02 : machine.RefreshRate * (hasBeat ? 1.2 : 1));
        ulong now = SDL_GetTicksNS();
        if (now < _due && shown) SDL_DelayPrecise(_due - now);
        else if (now < _due) SDL_DelayNS(_due - now);
        _due = Math.Max(_due, now) + (ulong)least;
    }
}
