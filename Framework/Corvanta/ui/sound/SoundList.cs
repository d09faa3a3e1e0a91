namespace DuridaRuvir;

/// <summary>
/// The catalogue of sounds. Anyone may call it at any time: until its scene is loaded it is silent. A sound that Art makes is known by its
/// name; only mixes and the sounds of the interface and the crowd are listed here.
/// </summary>
public sealed partial class SoundList : Component
{
    private readonly Dictionary<string, SoundVariation> svMap = [];
    private readonly Dictionary<string, SoundVariation[]> steps = [];

    public static SoundList? instance { get; private set; }
    public static SoundList? Get() => instance.OrNull();

    /// <summary>Sounds that are known by other names than those of their clips.</summary>
    public List<SoundVariation> svList { get; } = [];

    protected override void Wake()
    {
        instance = this;
        foreach (var sv in svList)
            if (!svMap.TryAdd(sv.name, sv)) UtilExt.GA_LogExceptionFormat("SoundList has two sounds named {0}", false, sv.name);
        // None takes memory when it is first heard: that may be in a match.
        foreach (var name in Resources.Load<string[]>("sound/") ?? [])
            if (Find(name) is { clips.Count: > 1 } several) steps[name] = StepsOf(several);
        Kit.Sound = static name => PlaySoundVariation(name, bSkipIfPlaying: true);
    }

    protected override void WhenDestroyed()
    {
        if (instance == this) instance = null;
    }

    /// <summary>Plays a sound by name.</summary>
    public static void PlaySoundVariation(string key, float vol = 1, float fadeSecs = 0, bool bSkipIfPlaying = false)
    {
        if (Get() is not { } list || string.IsNullOrWhiteSpace(key)) return;
        if (list.Find(key) is { } sv) PlaySound(sv, vol, fadeSecs, bSkipIfPlaying);
        else UtilExt.GA_LogExceptionFormat("SoundList does not contain sv with key: {0}", false, key);
    }

    /// <summary>One clip of a sound that is a scale, counted from 1. Above the last it stays there.</summary>
    public static void PlaySoundStep(string key, int step)
    {
        if (Get() is not { } list || list.Find(key) is not { clips.Count: > 0 } scale) return;
        if (!list.steps.TryGetValue(key, out var steps)) list.steps[key] = steps = StepsOf(scale);
        PlaySound(steps[Math.Clamp(step, 1, steps.Length) - 1]);
    }

    private static SoundVariation[] StepsOf(SoundVariation scale) =>
        [.. scale.clips.Select(c => new SoundVariation { name = scale.name, clips = [c] })];

    private SoundVariation? Find(string key)
    {
        if (svMap.TryGetValue(key, out var known)) return known;
        return SoundVariation.Find(key) is { } made ? svMap[key] = made : null;
    }

    /// <summary>After a delay in game time.</summary>
    public static void PlaySoundVariation(float delay, string key, float vol = 1, float fadeSecs = 0, bool bSkipIfPlaying = false) =>
        Get()?.Run(corPlay(Wait.Seconds(delay), key, vol, fadeSecs, bSkipIfPlaying));

    /// <summary>After a delay in real time.</summary>
    public static void PlaySoundVariationRT(float delay, string key, float vol = 1, float fadeSecs = 0, bool bSkipIfPlaying = false) =>
        Get()?.Run(corPlay(Wait.RealSeconds(delay), key, vol, fadeSecs, bSkipIfPlaying));

    /// <summary>A routine leaves no garbage, and many of these sounds belong to a ball in flight.</summary>
    private static async Routine corPlay(Wait wait, string key, float vol, float fadeSecs, bool bSkipIfPlaying)
    {
        await wait;
        PlaySoundVariation(key, vol, fadeSecs, bSkipIfPlaying);
    }

    public static void PlaySound(SoundVariation? sv, float vol = 1, float fadeInSecs = 0, bool bSkipIfPlaying = false)
    {
        if (Get() is null || SoundManager.Get() is not { } player || bSkipIfPlaying && player.IsSoundVariationPlaying(sv)) return;
        if (sv is null) UtilExt.GA_LogException("SoundList PlaySound sv is null. " + Environment.StackTrace, false);
        else player.PlaySoundVaraition(sv, vol, fadeInSecs);
    }

    private static void Play(string key, float vol = 1, float fadeSecs = 0, bool bSkipIfPlaying = false) =>
        PlaySoundVariation(key, vol, fadeSecs, bSkipIfPlaying);
    public static void FadeOut(string key, float secs) => SoundManager.Get()?.StopSoundVariation(Get()?.Find(key), secs);

    public static void PlaySoundButtonClick() => Play("svButtonClick", bSkipIfPlaying: true);
    public static void PlaySoundClaps(float vol = 1) => Play("svClaps", vol, bSkipIfPlaying: true);
    public static void PlaySoundMildApplause(float vol = 1, float delay = 0) =>
        PlaySoundVariation(delay, "svMildApplause", vol, 0.5f, true);
    public static void PlaySoundGoodStrikeCheer(float vol = 1, float delay = 0)
    {
        if (delay > 0) PlaySoundVariation(delay, "svGoodStrikeCheer", vol);
        else Play("svGoodStrikeCheer", vol);
    }
    private readonly Action fadeCheer = static () => FadeOut("svGoodStrikeCheer", 2);
    public static void StopSoundGoodStrikeCheer(float delay = 0)
    {
        if (Get() is { } list) list.CallAfter(delay, list.fadeCheer);
    }
    /// <param name="behindCoins">Both were received: the diamonds are heard a little later.</param>
    public static void PlaySoundReceiveDiamonds(bool behindCoins = false)
    {
        if (behindCoins) PlaySoundVariationRT(0.12f, "HC");
        else Play("HC");
    }
    public static void PlaySoundSpendDiamonds() => Play("HC");
    public static void PlaySoundReceiveCoins() => Play("SC1");
    public static void PlaySoundSpendCoins() => Play("SC1");
    public static void PlaySoundReceiveEnergy() => Play("Energy");
    public static void PlaySoundCollectAchievementReward() => Play("svCollectAchievementReward");
    /// <summary>An open list of upgrades may have begun it already.</summary>
    public static void PlaySoundUpgradeComplete() => Play("svUpgradeComplete", 0.5f, bSkipIfPlaying: true);
    public static void PlaySoundError(float vol = 1) => Play("svError", vol);
    public static void PlaySoundAppeal() => Play("svAppeal");
    public static void PlaySoundCoinFlip() => Play("svCoinFlip");
    public static void PlaySoundCoinLand() => Play("svCoinLand");
    public static void PlayChallengeCompleteSound() => Play("svChallengeComplete");
    public static void PlayTimeSkip() => Play("svTimeSkip");

    private static float footstepVol = 1;

    public static void PlayFootStep01()
    {
        footstepVol = Rng.Range(0.2f, 1);
        Play("svFootStep01", footstepVol);
    }

    /// <summary>The other foot is as loud as the first.</summary>
    public static void PlayFootStep02() => Play("svFootStep02", footstepVol);
}
