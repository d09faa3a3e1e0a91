namespace DuridaRuvir;

/// <summary>
/// The crowd follows the kick: it murmurs, swells while the arrow swings, holds its breath before the foot meets the ball, and comes back
/// behind the roar or the groan.
/// </summary>
public static class CrowdMix
{
    private const float Idle = 0.35f, Full = 1, Hush = 0.03f, After = 0.5f, Waiting = 0.6f;
    /// <summary>So long before the foot the crowd falls silent.</summary>
    private const float Breath = 1;
    private const string Rising = "Crowd-Swell";
    private static readonly string[] Answers = ["BallHitNetCheer", "Crowd-Cheer", "Crowd-Dissapointed"];

    /// <summary>A run begins, or a kick was called off.</summary>
    public static void Settle()
    {
        Go(Idle, 1);
        Fall();
    }

    public static void ArrowStarts()
    {
        Go(Full, 3);
        SoundList.PlaySoundVariation(Rising, bSkipIfPlaying: true);
    }

    /// <summary>The coming kick can be the last of a match.</summary>
    public static void Tense() => Go(Waiting, 0.5f);

    public static void ArrowStops() => SoundList.StopCrowdMiscSound();

    /// <summary>The foot meets the ball in so many seconds of game time. All steps of the run-up are heard.</summary>
    public static void KickIn(float seconds)
    {
        Forget();
        if (seconds > Breath) SoundList.Get()?.CallAfter(seconds - Breath, HoldBreath);
        else HoldBreath();
    }

    /// <summary>Net, save, post or out.</summary>
    public static void Result()
    {
        Go(After, 1);
        SoundList.Get()?.CallAfter(1, CalmDown);
    }

    /// <summary>The roar belongs to the picture that is gone.</summary>
    public static void NextKick()
    {
        foreach (var voice in Answers) SoundList.FadeOut(voice, 0.6f);
    }

    private static void HoldBreath()
    {
        Go(Hush, 0.35f);
        Fall();
    }

    private static void CalmDown() => Go(Idle, 4);

    private static void Fall() => SoundList.FadeOut(Rising, 0.2f);

    private static void Go(float level, float seconds)
    {
        Forget();
        SoundList.SetCrowdLevel(level, seconds);
    }

    private static void Forget()
    {
        SoundList.Get()?.CancelCall(HoldBreath);
        SoundList.Get()?.CancelCall(CalmDown);
    }
}
