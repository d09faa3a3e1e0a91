namespace DuridaRuvir;

/// <summary>One result scene with a camera and a player of its own, who wears the colours of the player's nation.</summary>
public sealed class CutSceneAnimator : Component
{
    private const string Mourns = "out_a";

    public eCutSceneAnimType type = eCutSceneAnimType.saveSimple;
    /// <summary>Seconds after which the scene ends.</summary>
    public float fadeOutIn = 1.6f;
    /// <summary>(seconds, volume, sound).</summary>
    public List<(float time, float vol, string svKey)> sfxList = [];
    /// <summary>Mirrors the picture of a scene that was filmed for the other side.</summary>
    public FlipCam fc { get; private set; } = null!;
    private TimeScaleAnimator? tsa;

    protected override void Wake()
    {
        tsa = Get<TimeScaleAnimator>();
        fc = Node.GetBelow<Camera>(includeInactive: true)!.Node.Add<FlipCam>();
    }

    public void Play()
    {
        ShowMatch(false);
        Globals.DressTeam(Node);
        var moves = Node.Find("Player")!.Need<Animation>();
        if (moves[Mourns] is null && Resources.Load<Clip>("Animations/striker@" + Mourns) is { } clip) moves.AddClip(clip);
        moves.Play(Mourns);
        tsa?.Play();
        foreach (var (time, vol, svKey) in sfxList) SoundList.PlaySoundVariation(time, svKey, vol);
    }

    public void Skip() => tsa?.Skip();

    /// <summary>Whichever way the scene ends, the players of the match come back.</summary>
    protected override void WhenDisabled() => ShowMatch(true);

    public static void ShowMatch(bool show)
    {
        Globals.striker.Node.SetActive(show);
        Globals.keeper.Node.SetActive(show);
        InPlay.Ball.Node.SetActive(show);
    }
}
