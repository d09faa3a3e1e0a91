using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>
/// On X11 a press bears the time at which the program reads it, up to a frame late. The display's server knows when the key went down.
/// </summary>
internal static unsafe class PressAge
{
    /// <summary>A press that seems older than this many milliseconds, or still to come, was timed by another clock.</summary>
    private const uint Oldest = 250;
    private const int KeyPress = 2, ButtonRelease = 5, Parcel = 35;

    private static uint _milliseconds;

    /// <summary>Of the event that is being read.</summary>
    public static ulong Nanoseconds => _milliseconds * 1_000_000ul;

    public static void Watch()
    {
        if (SDL_GetCurrentVideoDriver() == "x11") SDL_SetX11EventHook(&Hear, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint _, nint e)
    {
        // That server counts the milliseconds of the clock behind Stopwatch, in 32 bits.
        _milliseconds = Of(e, (uint)(Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 1000)));
        return true;
    }

    /// <summary>Milliseconds between a key's or button's event and now; 0 for all others.</summary>
    internal static uint Of(nint e, uint now)
    {
        int kind = ((Head*)e)->Kind;
        nuint time;
        if (kind is >= KeyPress and <= ButtonRelease) time = ((Plain*)e)->Time;
        else if (kind == Parcel && (Inside*)((Outside*)e)->Content is var input && input != null
            && input->Kind is >= KeyPress and <= ButtonRelease) time = input->Time;
        else return 0;
        uint age = now - (uint)time;
        return age < Oldest ? age : 0;
    }

    // How the events of that system begin. Newer kinds come in a parcel.
    private readonly record struct Head(int Kind, nuint Serial, int Sent, nint Display);
    private readonly record struct Plain(Head Head, nint Window, nint Root, nint Child, nuint Time);
    private readonly record struct Outside(Head Head, int Extension, int Kind, uint Cookie, nint Content);
    private readonly record struct Inside(Head Head, int Extension, int Kind, nuint Time);
}
