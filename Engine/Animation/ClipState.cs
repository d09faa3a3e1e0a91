namespace DuridaRuvir;

/// <summary>One clip as an <see cref="Animation"/> holds it.</summary>
public sealed class ClipState
{
    public required Clip Clip { get; init; }
    public string Name => Clip.Name;
    public float Length => Clip.Length;
    /// <summary>Seconds; may be set while it plays, and before it starts. 0 again when it has stopped.</summary>
    public float Time { get; set; }
    public float Speed { get; set; } = 1;
    public float Weight { get; internal set; }
    public bool IsPlaying { get; internal set; }

    /// <summary>Weight gained in a second; below 0 while another clip takes over.</summary>
    internal float Fade;
    /// <summary>Moves the hips of a clip that is made for anywhere.</summary>
    internal Vector3 Shift;
    /// <summary>Its first pose is the one it starts with.</summary>
    internal bool Fresh;
    internal bool AtEnd => !Clip.Loop && Time >= Length;

    internal void End() => (IsPlaying, Weight, Fade, Time) = (false, 0, 0, 0);
}
