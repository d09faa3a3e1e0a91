namespace DuridaRuvir;

/// <summary>
/// Plays clips on a figure's joints. Clips keep the order they were added in. Poses are applied between updates and late updates on
/// game time; <see cref="Sample"/> poses bones and colliders at once, whatever plays.
/// </summary>
public sealed class Animation : Component
{
    private const int MostJoints = 32;
    private static readonly List<Animation> ActiveList = [];

    /// <summary>The joints in the order of the clips; the first is moved by the clip's hips track.</summary>
    public Node[] Joints { get; set; } = [];
    /// <summary>Nodes beside a joint that make half of its turn and carry what lies between two joints.</summary>
    public HalfJoint[] Halves { get; set; } = [];
    /// <summary>For figures behind a screen that holds the match.</summary>
    public bool OnRealTime { get; set; }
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

    /// <summary>The clip that plays with the most weight; of two equal ones, the one that comes.</summary>
    public ClipState? Current
    {
        get
        {
            ClipState? best = null;
            foreach (var c in _clips)
                if (c.IsPlaying && (best is null || c.Weight > best.Weight || c.Weight == best.Weight && c.Fade > best.Fade)) best = c;
            return best;
        }
    }

    public bool IsPlaying(string name) => this[name] is { IsPlaying: true };

    /// <summary>At once, from the time that was set for it (the start, if none was).</summary>
    public void Play(string name)
    {
        if (this[name] is not { } state) return;
        foreach (var c in _clips) if (c != state) c.End();
        Start(state);
        (state.Weight, state.Fade) = (1, 0);
    }

    /// <summary>The same, blended over seconds of game time. A clip that still runs goes on from where it is.</summary>
    public void CrossFade(string name, float seconds = 0.1f)
    {
        if (this[name] is not { } state) return;
        bool any = false;
        foreach (var c in _clips) any |= c.IsPlaying;
        if (!any || seconds <= 0)
        {
            Play(name);
            return;
        }
        foreach (var c in _clips)
            if (c != state && c.IsPlaying) c.Fade = -1 / seconds;
        Start(state);
        state.Fade = 1 / seconds;
    }

    private void Start(ClipState state)
    {
        if (state.IsPlaying && !state.AtEnd) return;
        state.Shift = state.Clip.Here && Joints.Length > 0 ? (Joints[0].LocalPosition - state.Clip.Hips[0]) with { Y = 0 } : default;
        if (state.IsPlaying) state.Time = 0;
        (state.IsPlaying, state.Fresh) = (true, true);
    }

    public void Stop()
    {
        foreach (var c in _clips) c.End();
    }

    /// <summary>Poses the figure at a time of a clip; what plays goes on from its own time in the next frame.</summary>
    public void Sample(string name, float time)
    {
        if (this[name] is { } state) Sample(state.Clip, time);
    }

    /// <summary>The same with a clip that the figure need not have.</summary>
    public void Sample(Clip clip, float time)
    {
        Span<Quaternion> joints = stackalloc Quaternion[Math.Min(Joints.Length, MostJoints)];
        clip.Sample(time, out var hips, joints);
        Apply(hips, joints);
    }

    /// <summary>Applies the pose of what plays now.</summary>
    public void SampleNow()
    {
        int n = Math.Min(Joints.Length, MostJoints);
        Span<Quaternion> pose = stackalloc Quaternion[n], next = stackalloc Quaternion[n];
        Vector3 hips = default;
        float total = 0;
        foreach (var c in _clips)
        {
            if (!c.IsPlaying || c.Weight <= 0) continue;
            total += c.Weight;
            if (total == c.Weight)
            {
                c.Clip.Sample(c.Time, out hips, pose);
                hips += c.Shift;
                continue;
            }
            c.Clip.Sample(c.Time, out var place, next);
            float part = c.Weight / total;
            hips = Vector3.Lerp(hips, place + c.Shift, part);
            for (int j = 0; j < n; j++) pose[j] = Quaternion.Slerp(pose[j], next[j], part);
        }
        if (total > 0) Apply(hips, pose);
    }

    private void Apply(Vector3 hips, ReadOnlySpan<Quaternion> joints)
    {
        if (joints.Length == 0) return;
        Joints[0].LocalPosition = hips;
        for (int i = 0; i < joints.Length; i++) Joints[i].LocalRotation = joints[i];
        foreach (var half in Halves) half.Follow(joints[half.Of]);
    }

    protected internal override void WhenEnabled()
    {
        ActiveList.Add(this);
        World.OnPoses ??= PoseAll;
    }

    protected internal override void WhenDisabled() => ActiveList.Remove(this);

    private static void PoseAll()
    {
        for (int i = 0; i < ActiveList.Count; i++)
            ActiveList[i].Advance(ActiveList[i].OnRealTime ? Time.UnscaledDeltaTime : Time.DeltaTime);
    }

    private void Advance(float dt)
    {
        bool any = false;
        foreach (var c in _clips)
        {
            if (!c.IsPlaying) continue;
            any = true;
            if (c.Fresh) c.Fresh = false;
            else
            {
                c.Time += dt * c.Speed;
                if (c.Clip.Loop && c.Length > 0) c.Time -= MathF.Floor(c.Time / c.Length) * c.Length;
                else if (c.Time > c.Length) c.Time = c.Length;
            }
            if (c.Fade == 0) continue;
            c.Weight = Math.Clamp(c.Weight + c.Fade * dt, 0, 1);
            if (c.Fade < 0 && c.Weight == 0) c.End();
            else if (c.Weight == 1) c.Fade = 0;
        }
        if (any) SampleNow();
    }
}
