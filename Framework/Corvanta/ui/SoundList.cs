/*
 * Offers sounds as static calls, by key, by SoundVariation or by occasion, so a caller needs no
 * instance and no null test. Those who do want the instance must expect null from Get.
 */
namespace DuridaRuvir;

/// <summary>The catalogue of sounds. Anyone may call it at any time: until it is loaded it is silent.</summary>
public sealed partial class SoundList : Component
{
    public static SoundList? instance { get; private set; }
    public static SoundList? Get() => instance;

    /// <summary>
    /// The type of the first argument picks the overload: ("X", 0.5f) means half volume at once,
    /// while (0.5f, "X") means full volume after half a second.
    /// </summary>
    public static void PlaySoundVariation(string key, float vol = 1, float fadeSecs = 0, bool bSkipIfPlaying = false) { }
    /// <summary>After a delay in game time.</summary>
    public static void PlaySoundVariation(float delay, string key, float vol = 1, float fadeSecs = 0, bool bSkipIfPlaying = false) { }
    /// <summary>After a delay in real time.</summary>
    public static void PlaySoundVariationRT(float delay, string key, float vol = 1, float fadeSecs = 0, bool bSkipIfPlaying = false) { }
    /// <summary>
    /// For a caller that already holds the variation; null is an allowed argument.
    /// </summary>
    public static void PlaySound(SoundVariation? sv, float vol = 1, float fadeInSecs = 0, bool bSkipIfPlaying = false) { }

    public static void PlaySoundButtonClick() { }
    public static void PlaySoundClaps(float vol = 1) { }
    /// <summary>
    /// Volume comes before delay here, the other way round than in the delayed PlaySoundVariation,
    /// so name the argument when only a delay is meant.
    /// </summary>
    public static void PlaySoundMildApplause(float vol = 1, float delay = 0) { }
    public static void PlaySoundGoodStrikeCheer(float vol = 1, float delay = 0) { }
    /// <summary>
    /// A lone number is a delay here, but a volume in PlaySoundGoodStrikeCheer.
    /// </summary>
    public static void StopSoundGoodStrikeCheer(float delay = 0) { }
    public static void PlaySoundReceiveDiamonds() { }
    public static void PlaySoundSpendDiamonds() { }
    public static void PlaySoundReceiveCoins() { }
    public static void PlaySoundSpendCoins() { }
    public static void PlaySoundReceiveEnergy() { }
    public static void PlaySoundCollectAchievementReward() { }
    public static void PlaySoundUpgradeComplete() { }
    public static void PlaySoundError(float vol = 1) { }
    public static void PlaySoundAppeal() { }
    public static void PlaySoundCoinFlip() { }
    public static void PlaySoundCoinLand() { }
    public static void PlayChallengeCompleteSound() { }
    public static void PlayTimeSkip() { }
    public static void PlayFootStep01() { }
    public static void PlayFootStep02() { }

    public static void PlayCrowdBG(bool bForce = false) { }
    public static void StopCrowdBG() { }
    public static void PlayCrowdMiscSound() { }
    public static void StopCrowdMiscSound() { }
}
