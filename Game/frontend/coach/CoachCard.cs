namespace DuridaRuvir;

/// <summary>
/// A word from the coach. A ring counts the seconds that it takes to read it; then one button names what comes. Leaving earlier gives
/// nothing. It counts while the player is there, whether the game's time stands still or not.
/// </summary>
public sealed partial class CoachCard : Dialog
{
    private static CoachCard? inst;

    private Action<AdvertNews> tell = static _ => { };
    private float secs, heard;
    private bool isEarned, canLeaveEarly;

    /// <param name="canLeaveEarly">It was asked for, and may be left at any time.</param>
    /// <param name="tell">Hears that the reward is earned, and once that the card is closed.</param>
    public static CoachCard Open(HouseCards.Card card, AdPromise promise, float secs, bool canLeaveEarly, Action<AdvertNews> tell)
    {
        if (!inst.Exists()) inst = Resources.Instantiate("Prefabs/CoachCard")!.GetBelow<CoachCard>(includeInactive: true)!;
        (inst.tell, inst.secs, inst.heard, inst.isEarned, inst.canLeaveEarly) = (tell, Math.Max(0.1f, secs), 0, false, canLeaveEarly);
        inst.Fill(card, promise);
        inst.Open();
        inst.PlayTweens(forwards: true);
        return inst;
    }

    protected override bool ShouldCLoseOnEscapeKey() => canLeaveEarly || isEarned;
    protected override void OnBtnX() => Leave();
    private void OnBtnGoOn() => Leave();

    protected override void Update()
    {
        base.Update();
        if (!IsOpen() || isEarned) return;
        // The frame after a look elsewhere is long, and nobody read in it.
        heard += Math.Min(Time.UnscaledDeltaTime, 0.1f);
        ring.Value = heard / secs;
        if (heard < secs) return;
        isEarned = true;
        tell(AdvertNews.Earned);
        ShowReward();
    }

    private void Leave()
    {
        if (!IsOpen() || !canvas.Enabled) return;
        Close();
        PlayTweens(forwards: false);
        tell(AdvertNews.Closed);
    }

    /// <summary>Whoever showed it no longer wants it.</summary>
    public void CloseImmediate()
    {
        if (IsOpen()) Close();
        if (!IsTweening()) Node.SetActive(false);
    }
}
