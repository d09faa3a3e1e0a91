namespace DuridaRuvir;

/// <summary>What striker and keeper share: their clips, their poses and the colours they wear.</summary>
public abstract class CharacterBase : Component
{
    protected const float FramesASecond = 30;

    /// <summary>Slow motion cameras: children of the node "SlowMoCams", named "Cam_" and the clip.</summary>
    protected Camera? camSlowMo;
    /// <summary>The hips, from which the whole figure hangs.</summary>
    public Node transRootBone { get; private set; } = null!;

    protected readonly List<string> animNames = new(32);
    protected Animation? animC;
    protected short currentAnimIndx = -1;
    private Routine action;

    /// <summary>
    /// By a result and the clip that led to it: from which second on he may answer, and how. He takes one after the other.
    /// </summary>
    private readonly Dictionary<(string Result, short Clip), (float From, short[] Clips)> answers = [];
    private int answered;

    /// <summary>The folder of the character's clips.</summary>
    protected abstract string GetAnimPath();
    protected virtual float AnswerFade => 0.1f;
    public abstract void Standby();

    protected override void Wake() => transRootBone = Node.FindDeep("Bip01") ?? Node.FindDeep("Bip001") ?? Node;

    /// <summary>Before every kick: stands still, does nothing, has nothing pending.</summary>
    public virtual void Reset()
    {
        action.Stop();
        camSlowMo = null;
        animC?.Stop();
        currentAnimIndx = -1;
    }

    /// <summary>A character does one thing at a time.</summary>
    protected void Act(Routine routine)
    {
        action.Stop();
        action = Run(routine);
    }

    // ---- before and after the kick

    protected void LoadAnswers(params ReadOnlySpan<string> results)
    {
        var table = Json.Parse(Resources.Text("Text/AfterData"))!;
        foreach (var result in results)
            foreach (var row in table[result].Items)
                answers[(result, LoadAnimation(row[0].AsText))] =
                    (row[1].AsFloat / FramesASecond, [.. row[2].Items.Select(n => LoadAnimation(n.AsText))]);
    }

    /// <summary>
    /// He takes the result his way, as soon as what he does lets him. Gives the clip's name; "" when he has no answer to it.
    /// </summary>
    public string Answer(string result)
    {
        if (currentAnimIndx < 0 || !answers.TryGetValue((result, currentAnimIndx), out var a)) return "";
        short clip = a.Clips[answered++ % a.Clips.Length];
        Act(corAnswer(clip, a.From - animC![animNames[currentAnimIndx]]!.Time));
        return animNames[clip];
    }

    private async Routine corAnswer(short clip, float wait)
    {
        if (wait > 0) await Wait.Seconds(wait);
        PlayAnimation(clip, AnswerFade, 0, false);
    }

    /// <summary>
    /// A player who is reacting to the result is seen doing so again after a cut, even if his movement was over. Gives where he will be
    /// after so many seconds of it.
    /// </summary>
    public Vector3 AnswerAgain(float seconds)
    {
        foreach (var (_, clips) in answers.Values)
            if (Array.IndexOf(clips, currentAnimIndx) >= 0 && animC![animNames[currentAnimIndx]] is { } clip)
            {
                float from = 0.3f * clip.Length;
                clip.Time = Math.Min(clip.Length, from + seconds);
                animC.SampleNow();
                var end = transRootBone.Position;
                clip.Time = from;
                animC.SampleNow();
                return end;
            }
        return transRootBone.Position;
    }

    /// <summary>The first look at him: he gets ready, and then stands by.</summary>
    public void GetReady() => Act(corGetReady(LoadAnimation("ready_a")));

    private async Routine corGetReady(short clip)
    {
        await Wait.Seconds(PlayAnimation(clip, 0, 0, false));
        if (currentAnimIndx == clip) Standby();
    }

    protected Camera? SlowMoCam(string clip) => Node.Find("SlowMoCams/Cam_" + clip)?.Get<Camera>();

    public short LoadAnimation(string name)
    {
        animC ??= Node.GetBelow<Animation>(includeInactive: true) ?? Node.Add<Animation>();
        int i = animNames.LastIndexOf(name);
        if (i >= 0) return (short)i;
        animNames.Add(name);
        if (animC[name] is null && Resources.Load<Clip>(GetAnimPath() + "@" + name) is { } clip) animC.AddClip(clip);
        return (short)(animNames.Count - 1);
    }

    public float GetAnimLength(string name) => animC?[animNames[LoadAnimation(name)]]?.Length ?? 0;

    /// <summary>Gives the time left in the clip. The one that plays already is left alone.</summary>
    public float PlayAnimation(short index, float crossFade, float startTime, bool bSamplePose)
    {
        string name = animNames[index];
        if (animC?[name] is not { } s) return 0;
        if (currentAnimIndx == index) return s.Length - startTime;
        animC.CrossFade(name, crossFade);
        if (startTime != 0) s.Time = startTime;
        currentAnimIndx = index;
        if (bSamplePose) animC.Sample(name, startTime);
        return s.Length - startTime;
    }

    public void SampleAnimation(short index, float time) => animC?.Sample(animNames[index], time);

    public void SetOutfitColor(CricketPlayingNations.Data d) => Dress(Node, d);

    /// <summary>
    /// Colours 1 to 3 of a nation go to the upper part of a figure, 4 to 6 to the lower; the figure itself knows the pattern of its shirt.
    /// </summary>
    public static void Dress(Node figure, CricketPlayingNations.Data d)
    {
        Paint("Upper", d.Color1, d.Color2, d.Color3);
        Paint("Lower", d.Color4, d.Color5, d.Color6);
        figure.Send("ShowNation", d.CountryCode);

        void Paint(string part, Color a, Color b, Color c)
        {
            if (figure.FindDeep(part)?.Get<Renderer>()?.Material is not { } m) return;
            m.SetColor("_Clr1", a);
            m.SetColor("_Clr2", b);
            m.SetColor("_Clr3", c);
        }
    }
}
