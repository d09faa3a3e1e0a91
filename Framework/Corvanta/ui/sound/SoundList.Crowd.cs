namespace DuridaRuvir;

// The crowd: a bed of voices that never ends, and now and then a horn or a drum.
public sealed partial class SoundList
{
    private const string Bed = "svCrowdBGLoops", Misc = "svCrowdMisc";

    private static float crowdLevel = 0.35f, crowdGoal = 0.35f, crowdPerSecond;

    private WrappedAudioSource? aSrcCrowdBkg, leaving;
    private bool bCrowdBkgPlaying;

    /// <summary>Percent.</summary>
    public float probCrowdMisc { get; set; } = 10;

    [Scene("SoundList")]
    private static void Layout(Scene scene) => scene.Add("SoundList", n => n.Add<SoundList>(static s =>
    {
        if (SoundVariation.Find(Misc, "svCrowdMisc.horn", "svCrowdMisc.fingers", "svCrowdMisc.clap", "svCrowdMisc.drum",
            "svCrowdMisc.call") is { } far) s.svList.Add(far);
    }));

    /// <summary>Starts the crowd, unless it is there already.</summary>
    public static void PlayCrowdBG(bool bForce = false)
    {
        if (Get() is not { } list || SoundManager.Get() is not { } player) return;
        var bed = list.Find(Bed);
        if (!bForce && player.IsSoundVariationPlaying(bed)) return;
        list.leaving = list.aSrcCrowdBkg;
        list.aSrcCrowdBkg = player.PlaySoundVaraition(bed, 1, 1);
        list.bCrowdBkgPlaying = list.aSrcCrowdBkg is not null;
    }

    public static void StopCrowdBG()
    {
        if (Get() is not { } list) return;
        list.bCrowdBkgPlaying = false;
        FadeOut(Bed, 1);
    }

    /// <summary>
    /// How loud the crowd is: low while the player waits, rising before the kick, nearly silent as the foot meets the ball.
    /// </summary>
    public static void SetCrowdLevel(float level, float seconds = 0)
    {
        crowdGoal = level;
        crowdPerSecond = seconds > 0 ? Math.Abs(level - crowdLevel) / seconds : float.MaxValue;
    }

    public static void PlayCrowdMiscSound()
    {
        if (Util.IsEventProbable(Get()?.probCrowdMisc ?? 0)) Play(Misc, 1, 1, true);
    }

    public static void StopCrowdMiscSound() => FadeOut(Misc, 1);

    protected override void Update()
    {
        if (aSrcCrowdBkg is null) return;
        float step = crowdPerSecond * Time.UnscaledDeltaTime;
        crowdLevel = crowdLevel < crowdGoal ? Math.Min(crowdGoal, crowdLevel + step) : Math.Max(crowdGoal, crowdLevel - step);
        bool sounds = SetLevel(aSrcCrowdBkg);
        SetLevel(leaving);
        // The next loop comes in while this one goes.
        if (!bCrowdBkgPlaying || sounds && aSrcCrowdBkg.audioSource.Position < aSrcCrowdBkg.clip!.Length - 1) return;
        StopCrowdBG();
        PlayCrowdBG(true);
    }

    /// <summary>False when the source has gone on to another sound.</summary>
    private bool SetLevel(WrappedAudioSource? source)
    {
        if (source is null || !source.IsBusy() || Find(Bed)?.clips.Contains(source.clip) != true) return false;
        source.level = crowdLevel;
        return true;
    }
}
