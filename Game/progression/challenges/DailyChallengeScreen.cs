/*
 * Shows the challenges of one mode and pays out what they have earned. Opening, a change of tab,
 * news from either service and the end of a collection all lead to PopulateUI, which reads
 * everything anew from DailyChallengeService. The mode is held in a static field, which has to be
 * set before PopulateUI runs. While challenges are open, a routine rewrites the time left every
 * second.
 */
namespace DuridaRuvir;

/// <summary>The challenges of the day of one mode, and the coins that they have earned.</summary>
public sealed partial class DailyChallengeScreen : BaseScreen, DailyChallengeService.Observer, PlayerProgressService.Observer
{
    private static GameMode s_GameMode = GameMode.VuvodidOzavudUrovo;
    private Routine countdown;

    public static void LoadAndShow(BaseScreen? scrBack, GameMode gm)
    {
        // Set before the screen opens, because Show takes the mode from here.
        s_GameMode = gm;
        Open<DailyChallengeScreen>(scrBack);
    }

    public override void Show()
    {
        base.Show();
        ShowMode(s_GameMode);
    }

    /// <summary>
    /// The countdown loop has no end of its own.
    /// </summary>
    protected override void OnHidden() => countdown.Stop();

    private void OnChkGM(Button tab) => ShowMode(ModeTabs.Of(tab));

    private void ShowMode(GameMode gm)
    {
        s_GameMode = gm;
        tabs.Open(gm);
        PopulateUI();
        btnCollect.TakeFocus();
    }

    private void PopulateUI()
    {
        if (DailyChallengeService.Get() is not { } service) return;
        var active = service.GetActiveChallenges(s_GameMode);
        for (int i = 0; i < items.Count; i++)
        {
            items[i].Node.SetActive(i < active.Count);
            if (i < active.Count) items[i].PopulateUI(active[i], Globals.IsPlayerStriking(s_GameMode));
        }
        int pending = service.GetCoinsPendingCollection(s_GameMode);
        bool done = service.AllActiveChallengesCompleted(s_GameMode, out _);
        goTimeLeft.SetActive(!done);
        goCollect.SetActive(pending > 0);
        // With everything done and collected there is nothing left to show, so the plate goes too.
        goPlate.SetActive(!done || pending > 0);
        goPlate.Need<Box>().Height = pending > 0 ? PlateHeight : PlateOfTime;
        lblCollectCoins.Text = LocNum(pending);
        // PopulateUI runs many times while the screen is open; without this each run would add
        // another countdown.
        countdown.Stop();
        if (!done) countdown = Run(corUpdateTimeLeft(service));
    }

    private async Routine corUpdateTimeLeft(DailyChallengeService service)
    {
        while (true)
        {
            lblTimeLeft.textLoc = Util.FormatUI(Loc("dailyChTimeLeftMsg"),
                UtilExt.ConvertSecondsToReadableTime(service.GetSecsLeft(), bShortStrings: true, depth: 3));
            await Wait.RealSeconds(1);
        }
    }

    void DailyChallengeService.Observer.OnActiveChallengesRefreshed() => PopulateUI();
    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json) => PopulateUI();

    // ---- collecting

    private void OnBtnCollect() => TimerService.Get()?.Run(corCollect(s_GameMode));

    /// <summary>To its end, also when the screen goes.</summary>
    private async Routine corCollect(GameMode gm)
    {
        // A capacity below 1 means no limit. With a capacity of 1000, a balance of 900 and 150
        // pending, room is 100 and lost is 50.
        int pending = DailyChallengeService.Get()!.GetCoinsPendingCollection(gm), capacity = CommodityService.GetSC1Capacity(),
            room = capacity < 1 ? pending : Math.Max(0, capacity - CommodityService.GetSC1Balance()), lost = Math.Max(0, pending - room);
        if (pending == 0) return;
        // Nothing is collected here, so the coins go on waiting.
        if (room == 0)
        {
            CommodityService.ShowCommodityFullSC1();
            LeadOut();
            return;
        }
        TouchDisable();
        // The player is asked only if coins would be lost; any answer but Yes leaves them pending.
        bool agreed = lost == 0;
        if (!agreed)
            await DialogService.Get().corShowMessge(Loc("Collect"),
                Util.FormatUI(Loc("dailyChPartCollectMsg"), LocNum(room), LocNum(lost)),
                MessageBoxType.YesNoCancel, answer => agreed = answer == MessageResponse.Yes);
        if (agreed)
        {
            if (lost > 0) CommodityService.ShowCommodityFullSC1();
            await PayOut.corPay(() =>
            {
                DailyChallengeService.Get()!.CollectPendingCoins(gm);
                RateMeService.Get()?.OnEngagementEvent("DailyChallengeRewardClaim");
            }, new PayOut.Piece(eCurrency.SC1, pending - lost, sprCoin.Node, lblCollectCoins, lost));
        }
        // The routine runs on TimerService and can outlive the screen, whose controls are then
        // left alone.
        if (!IsScreenActive(this)) return;
        TouchEnable();
        PopulateUI();
        LeadOut();
    }

    private void OnBtnClose() => ShowAdmobInterstitial("DailyChallenge", StatsService.Get()?.GetGMStats(s_GameMode)?.GetTotalStat1() ?? 0,
        () => Hide(true));
}
