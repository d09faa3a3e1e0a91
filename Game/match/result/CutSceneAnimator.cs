namespace DuridaRuvir;

/// <summary>
/// One result scene with a camera and a player of its own, who wears the colours of the player's nation. Behind him the
/// other side is glad.
/// </summary>
public sealed class CutSceneAnimator : Component
{
    private const string Mourns = "out_a";
    /// <summary>
    /// So far out, as parts of the way to him, the lucky one is seen at most: beyond lie the man near by, at the right, and the word.
    /// </summary>
    private const float ToTheRight = 0.11f, ToTheLeft = 0.20f;
    /// <summary>So far from the camera, in units, the grass lies above the word.</summary>
    private const float BeyondWord = 54;

    public eCutSceneAnimType type = eCutSceneAnimType.saveSimple;
    /// <summary>Seconds after which the scene ends: before a screen, and before the next kick.</summary>
    public float fadeOutIn = 1.6f, fadeOutInNextKick = 0.8f;
    /// <summary>(seconds, volume, sound).</summary>
    public List<(float time, float vol, string svKey)> sfxList = [];
    /// <summary>Mirrors the picture of a scene that was filmed for the other side.</summary>
    public FlipCam fc { get; private set; } = null!;
    private TimeScaleAnimator? tsa;
    /// <summary>Who is glad, and where he stands in the match.</summary>
    private Node? lucky;
    private Vector3 place;

    protected override void Wake()
    {
        tsa = Get<TimeScaleAnimator>();
        fc = Node.GetBelow<Camera>(includeInactive: true)!.Node.Add<FlipCam>();
    }

    public void Play()
    {
        ShowOtherSide();
        Globals.DressTeamOfMatch(Node);
        var moves = Node.Find("Player")!.Need<Animation>();
        if (moves[Mourns] is null && Resources.Load<Clip>("Animations/striker@" + Mourns) is { } clip) moves.AddClip(clip);
        moves[Mourns]?.Time = 0;
        moves.Play(Mourns);
        var way = Node.Need<CameraTrack>();
        way.Aside = Node.LocalPosition;
        way.Start(fc.Node.Need<Camera>());
        tsa?.Play();
        foreach (var (time, vol, svKey) in sfxList) SoundList.PlaySoundVariation(time, svKey, vol);
    }

    public void Skip() => tsa?.Skip();

    /// <summary>Whichever way the scene ends, the players of the match come back.</summary>
    protected override void WhenDisabled()
    {
        lucky?.LocalPosition = place;
        lucky = null;
        ShowMatch(true);
    }

    /// <summary>He goes on with what he does: switched off and on he would have forgotten it.</summary>
    private void ShowOtherSide()
    {
        CharacterBase own = Globals.striker, other = Globals.keeper;
        if (!Globals.IsPlayerStriking()) (own, other) = (other, own);
        own.Node.SetActive(false);
        InPlay.Ball.Node.SetActive(false);
        var at = other.transRootBone.Position;
        // Nobody can tell after a cut that he is a little farther away.
        float camera = Node.Need<CameraTrack>().Keys[^1].From.Z,
            back = Math.Max(0, BeyondWord - camera + other.AnswerAgain(fadeOutIn).Z), far = camera - at.Z + back;
        (lucky, place) = (other.Node, other.Node.LocalPosition);
        lucky.LocalPosition -= new Vector3(0, 0, back);
        Node.LocalPosition = new Vector3(at.X - Math.Clamp(at.X, -ToTheRight * far, ToTheLeft * far), 0, 0);
    }

    public static void ShowMatch(bool show)
    {
        Globals.striker.Node.SetActive(show);
        Globals.keeper.Node.SetActive(show);
        InPlay.Ball.Node.SetActive(show);
        InPlay.Ball.goBallShadow.SetActive(show);
    }
}
