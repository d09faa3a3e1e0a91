namespace DuridaRuvir;

/// <summary>One of the sources that effects take turns on.</summary>
public sealed partial class WrappedAudioSource
{
    public enum eState { None, Playing, Paused, Stopped }
    public eState state { get; private set; }
}
