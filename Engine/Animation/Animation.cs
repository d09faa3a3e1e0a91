namespace DuridaRuvir;

/// <summary>
/// A movement of a jointed figure: for each key a time, the hips' place and a rotation for every joint. Between keys runs a cubic
/// through them; slow motion shows every step of a coarser way.
/// </summary>
public sealed class Clip
{
    public required string Name { get; init; }
    /// <summary>Seconds.</summary>
    public required float Length { get; init; }
    public bool Loop { get; init; }
    /// <summary>Seconds, rising.</summary>
    public required float[] Times { get; init; }
    public required Vector3[] Hips { get; init; }
    /// <summary>[key][joint].</summary>
    public required Quaternion[][] Joints { get; init; }
}

/// <summary>One clip as an <see cref="Animation"/> holds it.</summary>
public sealed class ClipState
{
    public required Clip Clip { get; init; }
    public string Name => Clip.Name;
    public float Length => Clip.Length;
    /// <summary>Seconds; may be set while it plays.</summary>
    public float Time { get; set; }
    public float Speed { get; set; } = 1;
    public float Weight { get; internal set; }
    public bool IsPlaying { get; internal set; }
}

/// <summary>
/// Plays clips on a figure's joints. Clips keep the order they were added in. Poses are applied between updates and late updates on
/// game time; <see cref="Sample"/> poses bones and colliders at once, whatever plays.
/// </summary>
public sealed partial class Animation : Component
{
    /// <summary>The joints in the order of the clips; the first is moved by the clip's hips track.</summary>
    public Node[] Joints { get; set; } = [];
    public IReadOnlyList<ClipState> Clips => _clips;
    private readonly List<ClipState> _clips = [];

    public void AddClip(Clip clip) => _clips.Add(new ClipState { Clip = clip });
    /// <summary>By name; null when there is none.</summary>
    public ClipState? this[string name]
    {
        get
        {
            foreach (var c in _clips) if (c.Name == name) return c;
            return null;
        }
    }
    /// <summary>The clip that plays with the most weight.</summary>
    public partial ClipState? Current { get; }
    public partial bool IsPlaying(string name);
    /// <summary>From its start, at once.</summary>
    public partial void Play(string name);
    /// <summary>From its start, blended over real pose time.</summary>
    public partial void CrossFade(string name, float seconds = 0.1f);
    public partial void Stop();
    public partial void Sample(string name, float time);
    /// <summary>Applies the pose of what plays now.</summary>
    public partial void SampleNow();
}
