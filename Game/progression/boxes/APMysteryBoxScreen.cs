/*
 * Leads a mystery box from waiting to paid. LoadAndShow puts the box and the player's side into
 * static fields, which every later step reads; Show fills the waiting view, and OnBtnOpenBox swaps
 * it for the rewards and starts corOpen. Collect then pays through APMysteryBoxManager, after
 * which either the match comes back or an offer stays with a way to the shop. Opening changes only
 * what is seen: the box moves to its next milestone when it is paid, so until then its rewards can
 * be read again.
 */
namespace DuridaRuvir;

/// <summary>
/// A mystery box on the penalty spot: how much is missing until it opens, or what was in it. The match waits behind it and goes on with
/// the same kick.
/// </summary>
public sealed partial class APMysteryBoxScreen : BaseScreen
{
    /// <summary>The lid flies when the box has ducked; the rewards are on their way when the first card comes.</summary>
    private const float LidAfter = 0.28f, ShadeAfter = 0.2f, CardsAfter = 0.4f, CardGap = 0.12f, CountSecs = 0.3f, CollectAfter = 0.2f;
    /// <summary>A second press right after the one that opened it does not count.</summary>
    private const float NotTwice = 0.25f;
    private const int Hops = 3;
    private const float HopEvery = 1.4f;

    private static MysteryBox s_MysBx = new("");
    private static bool s_PlayerBatting;

    /// <summary>
    /// Each is kept to be stopped by itself: hopping when the box is opened, opening by a press,
    /// countdown before a new one starts. Update also asks opening whether there is anything to cut
    /// short.
    /// </summary>
    private Routine opening, hopping, countdown;
    private double openedAt;

    public static void LoadAndShow(BaseScreen? scrBack, MysteryBox box, bool bPlayerBatting)
    {
        (s_MysBx, s_PlayerBatting) = (box, bPlayerBatting);
        Open<APMysteryBoxScreen>(scrBack);
    }

    public override void Show()
    {
        base.Show();
        backdrop.Come();
        // Sent at each showing, since the last visit may have left the box open or empty.
        backdrop.Current.Send("Shut");
        PopulateUI();
    }

    protected override void OnHidden()
    {
        // The countdown has no end of its own, and hops still to come would go on sending to the
        // backdrop.
        StopAllRoutines();
        backdrop.Go();
        Vanish();
    }

    // ---- shut

    private void PopulateUI()
    {
        bool ready = s_MysBx.IsRewardReady();
        goNeedMore.SetActive(true);
        goCollect.SetActive(false);
        btnOut.Node.SetActive(true);
        goOpen.SetActive(ready);
        sldProgress.Node.Parent!.SetActive(!ready);
        sldProgress.Value = s_MysBx.GetProgressF(out int pts, out int ptsMax);
        (lblProgress.Text, lblProgressMax.textLoc) = (LocNum(pts), Util.FormatUI(Loc("ofN"), LocNum(ptsMax)));
        lblNeedMore.textLoc = ready ? Loc("hintMysteryBox") : Util.FormatUI(Loc("APMysBxNeedMore"), LocNum(s_MysBx.GetPtsNeeded()));
        if (APMysteryBoxManager.Inst is not { } boxes) return;
        if (s_PlayerBatting)
        {
            // A success brings both numbers, as KickResult adds them: with 1 for the kick and 1
            // for the goal, a goal brings 2. For a keeper the points of every kick stand left and
            // those of a save right.
            rate1.Show("ball", "APMysBxPtsGoal", boxes.GetPtsPerGoalScored());
            rate2.Show("kick", "APMysBxPtsPerKick", boxes.GetPtsPerKick());
        }
        else
        {
            rate1.Show("ball", "APMysBxPtsPerKeep", boxes.GetPtsPerKeep());
            rate2.Show("glove", "APMysBxPtsPerSave", boxes.GetPtsPerGoalSaved());
        }
        if (ready) hopping = Run(corHop());
    }

    private async Routine corHop()
    {
        for (int i = 0; i < Hops; i++)
        {
            // The first hop comes soon, the others at full distance: after 0.35, 1.75 and 3.15
            // seconds.
            await Wait.RealSeconds(i == 0 ? HopEvery / 4 : HopEvery);
            backdrop.Current.Send("Hop");
            SoundList.PlaySoundVariation("BoxHop");
        }
    }

    // ---- opened

    private void OnBtnOpenBox()
    {
        var rewards = s_MysBx.GetCurrMilestoneReward();
        hopping.Stop();
        goNeedMore.SetActive(false);
        goCollect.SetActive(true);
        btnCollect.Node.SetActive(false);
        // corCollect leaves it off when it goes back to the match.
        btnCollect.Interactable = true;
        btnShop.Node.SetActive(false);
        // From here on the way leads through Collect. The close button returns only if the chest
        // has no room or an offer remains.
        btnOut.Node.SetActive(false);
        LetKeysFindSigns(false);
        // Rewards of one type share a card: 100 and 50 coins show 150. A type that is not in the
        // box sums to 0, which hides its card.
        foreach (var (type, card) in cards) card.Show(rewards.Where(r => r.type == type).Sum(static r => r.Amount));
        var offer = rewards.FirstOrDefault(static r => r.type == eMysteryBoxRewardType.IAPExtra);
        goIAPOffer.SetActive(offer.val > 0 && APMysteryBoxManager.IAPOfferAvailable());
        // val2 is in hours: 1.5 gives 5400 seconds, the same length that Credit activates the
        // offer with.
        lblIAPOffer.textLoc = OfferText(offer.Amount, UtilExt.ConvertSecondsToReadableTime((int)(offer.val2 * 60 * 60)));
        bool[] inside = [cards[eMysteryBoxRewardType.HC].Amount > 0, cards[eMysteryBoxRewardType.SC].Amount > 0,
            cards[eMysteryBoxRewardType.Energy].Amount > 0];
        backdrop.Current.Send("Fill", inside);
        backdrop.Current.Send("Open");
        SoundList.PlaySoundVariation("BoxOpen");
        openedAt = Time.RealTime;
        opening = Run(corOpen());
    }

    private static string OfferText(int percent, string time) => Util.FormatUI(Loc("APMysBxOffer"), LocNum(percent), time);

    private async Routine corOpen()
    {
        shade.Node.Come(0, delay: LidAfter + ShadeAfter);
        // Counts only cards with an amount, so hidden ones leave no gap: they come at 0.68, 0.80
        // and 0.92 seconds. The waits below add up to the same times, which keeps each sound with
        // its card.
        int i = 0;
        foreach (var card in cards.Values)
            if (card.Amount > 0) card.Pop(LidAfter + CardsAfter + i++ * CardGap);
        await Wait.RealSeconds(LidAfter);
        SoundList.PlaySoundVariation("BoxLid");
        await Wait.RealSeconds(CardsAfter);
        foreach (var (type, card) in cards)
        {
            if (card.Amount == 0) continue;
            SoundList.PlaySoundVariation(type switch
            {
                eMysteryBoxRewardType.HC => "HC",
                eMysteryBoxRewardType.Energy => "Energy",
                _ => "SC1"
            });
            await Wait.RealSeconds(CardGap);
        }
        await Wait.RealSeconds(CollectAfter);
        OfferCollect();
        btnCollect.Node.Pop();
    }

    private void OfferCollect()
    {
        btnCollect.Node.SetActive(true);
        LetKeysFindSigns(true);
    }

    /// <summary>Only beside Collect, which they find first.</summary>
    private void LetKeysFindSigns(bool on)
    {
        foreach (var card in cards.Values) card.Tip.SkipFocus = !on;
    }

    /// <summary>A press shows the end at once.</summary>
    protected override void Update()
    {
        base.Update();
        if (!opening.IsRunning || Time.RealTime - openedAt < NotTwice || !PayOut.Pressed) return;
        // Stopped first, or corOpen would go on with its sounds and pop Collect a second time.
        opening.Stop();
        backdrop.Current.Send("ShowOpen");
        shade.Get<Move>()?.ToEnd();
        foreach (var card in cards.Values) card.Stand();
        OfferCollect();
    }

    private void OnBtnTip(Button sign)
    {
        // What flies away needs no words, and the box holds something else by then.
        if (!btnCollect.Interactable) return;
        // There is always one: a card shows only with an amount from this milestone, and after
        // payment ShowOffer hides the cards before they can be pressed.
        var reward = s_MysBx.GetCurrMilestoneReward().First(r => r.type == (eMysteryBoxRewardType)sign.UserData!);
        if (reward.Powerup is null)
            UIToolTip.Show(Loc(reward.Currency switch { eCurrency.HC => "Diamonds", eCurrency.SC1 => "Coins", _ => "Energy" }), sign.Node);
        else if (UpgradesService.Get()?.GetUpradable(reward.Powerup) is { } powerup)
            SaveMeScreen.ShowPowerupTip(powerup, reward.Amount, sign.Node);
    }

    private void OnBtnCollect() => Run(corCollect());

    private async Routine corCollect()
    {
        if (APMysteryBoxManager.Inst is not { } boxes) return;
        // Both stay off while the rewards fly, so that nobody pays twice or leaves halfway.
        btnCollect.Interactable = btnOut.Interactable = false;
        LetKeysFindSigns(false);
        bool paid = false;
        // A reward without a card gives null and does not fly, but Pay credits it all the same.
        // The last argument runs only after Pay, so paid stays false when corCollectRewards turns
        // back early.
        var paying = boxes.corCollectRewards(s_MysBx, t => cards.TryGetValue(t, out var c) ? (c.Icon.Node, c.Count) : null,
            () => paid = true);
        // Without room in the chest it has ended already, and everything stays in the box.
        if (paying.IsRunning) backdrop.Current.Send("Empty");
        await paying;
        btnOut.Interactable = true;
        Globals.hud?.apMysteryBoxButton.Reset();
        if (paid && !(goIAPOffer.ActiveSelf && UIShop.SellsPacks))
        {
            // Nobody is invited to press it again while it goes.
            BackToMatch();
            return;
        }
        btnCollect.Interactable = true;
        LetKeysFindSigns(true);
        if (paid) ShowOffer();
        else btnOut.Node.SetActive(true);
    }

    private void BackToMatch()
    {
        Hide(false);
        GameScreen.instance.OrNull()?.GALogScreen();
    }

    // ---- an offer was in it

    private void ShowOffer()
    {
        foreach (var card in cards.Values) card.Show(0);
        btnCollect.Node.SetActive(false);
        btnShop.Node.SetActive(true);
        btnOut.Node.SetActive(true);
        countdown.Stop();
        // corCollectRewards sets the index to -1 before it pays, so what stands here comes from
        // this box and not from an earlier one.
        countdown = Run(corUpdatePMOExpiryTime(APMysteryBoxManager.pmoCollected));
    }

    private async Routine corUpdatePMOExpiryTime(int pmoIndx)
    {
        // Without an offer the line keeps the full time that OnBtnOpenBox wrote.
        if (pmoIndx < 0 || IAPPackService.Get()?.GetPercentMoreOfferAtIndx(pmoIndx) is not { } offer) return;
        while (true)
        {
            // Taken from the clock each time and not counted down, so late ticks do not add up.
            double left = (offer.expireAt - Time.UtcNow).TotalSeconds;
            lblIAPOffer.textLoc = OfferText(offer.percentMore,
                left < 0 ? Loc("Expired") : UtilExt.ConvertSecondsToReadableTime((long)left, bShortStrings: true, depth: 3));
            await Wait.RealSeconds(1);
        }
    }

    private void OnBtnShop()
    {
        Hide(false);
        // The numbers of the match would shine through what is sold.
        GameScreen.instance?.EnableCam(false);
        UIShop.strScrollTo = "ActiveOffers";
        // The callback undoes the EnableCam(false) above; without it the camera of the match would
        // stay off.
        UIShop.LoadAndShow(null, "MysteryBox", static () => GameScreen.instance?.EnableCam(true));
    }

    /// <summary>
    /// BackToMatch is handed on as what follows the ad. Without a current mode the number passed is
    /// 0.
    /// </summary>
    private void OnBtnClose() =>
        ShowAdmobInterstitial("MysteryBox", StatsService.Get()?.GetCurrGMStats()?.GetTotalStat1() ?? 0, BackToMatch);
}
