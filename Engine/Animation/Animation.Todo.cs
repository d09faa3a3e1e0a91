/*
 * Implementing halves of the partial members that start, blend, stop and sample clips; reaching
 * any of them throws NotImplementedException before a clip or joint changes.
 */
namespace DuridaRuvir;

public sealed partial class Animation
{
    public partial ClipState? Current  => throw new NotImplementedException();
    public partial bool IsPlaying(string name) => throw new NotImplementedException();
    public partial void Play(string name) => throw new NotImplementedException();
    public partial void CrossFade(string name, float seconds) => throw new NotImplementedException();
    public partial void Stop() => throw new NotImplementedException();
    public partial void Sample(string name, float time) => throw new NotImplementedException();
    public partial void SampleNow() => throw new NotImplementedException();
}
