using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>
/// The loudspeakers. The system asks for sound on a thread of its own, and goes from one device to the next by itself when the player
/// plugs in headphones. A machine that has none when the game starts plays in silence until the next start.
/// </summary>
internal sealed unsafe partial class SoundDevice : IDisposable
{
    private readonly SDL_AudioStream* _stream;

    public SoundDevice()
    {
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Audio.SampleRate };
        // A kick is heard when it is seen.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "512"u8);
        if (OperatingSystem.IsLinux()) Hush();
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Fill, 0);
        Log.Info(_stream is null ? $"No sound: {SDL_GetError()}" : $"Sound through {SDL_GetCurrentAudioDriver()}");
        if (_stream is not null) SDL_ResumeAudioStreamDevice(_stream);
    }

    /// <summary>
    /// Without a sound card the system's libraries write many lines to the console at each start. The log has one that says it all.
    /// </summary>
    private static void Hush()
    {
        SDL_setenv_unsafe("PIPEWIRE_DEBUG"u8, "0"u8, 0);
        try { _ = SetErrorHandler(&Ignore); }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { /* nobody there who could complain */ }
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint _, SDL_AudioStream* stream, int missingBytes, int __)
    {
        const int Frames = 512;
        float* part = stackalloc float[Frames * 2];
        for (int left = missingBytes / (2 * sizeof(float)); left > 0; left -= Frames)
        {
            int frames = Math.Min(left, Frames);
            try { Audio.Mix(new Span<float>(part, frames * 2)); }
            catch (Exception e)
            {
                // Nothing may escape into the system's thread.
                Log.Exception(e);
                new Span<float>(part, frames * 2).Clear();
            }
            SDL_PutAudioStreamData(stream, (nint)part, frames * 2 * sizeof(float));
        }
    }

    public void Dispose()
    {
        if (_stream is not null) SDL_DestroyAudioStream(_stream);
    }
}
