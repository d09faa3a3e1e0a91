/*
 * Implementing halves of a source's playback members; reading or setting the position throws
 * NotImplementedException, as do the question whether it plays and the four commands.
 */
namespace DuridaRuvir;

public sealed partial class AudioSource
{
    public partial bool IsPlaying  => throw new NotImplementedException();
    public partial float Position  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial void Play() => throw new NotImplementedException();
    public partial void Pause() => throw new NotImplementedException();
    public partial void Resume() => throw new NotImplementedException();
    public partial void Stop() => throw new NotImplementedException();
}
