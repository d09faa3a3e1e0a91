namespace DuridaRuvir;

/// <summary>A breath in the middle of a long run: how far it has come, and where in the goal it was made.</summary>
public sealed partial class MilestoneReachedScreen : BaseScreen
{
    private static GMHSStatsBase? Stats => StatsService.Get()?.GetCurrGMHSStats();

    private static int GetMilestoneScore() =>
        Stats is { } s ? s.GetCurrStat1() / s.GetMilestoneSplEveryN() * s.GetMilestoneSplEveryN() : 0;

    public override void Show()
    {
        base.Show();
        // Whoever opens this has switched the match off, so that nothing of the last kick goes on. Its goal is needed here.
        GameScreen.instance?.Node.SetActive(true);
        // The title stands where the match had its notices.
        MessageToast.EndOfPlay();
        backdrop.Come();
        PopulateUI();
        SoundList.PlaySoundGoodStrikeCheer();
    }

    protected override void OnHidden() => backdrop.Go();

    protected override void OnBack() => OnBtnClose();

    private void PopulateUI()
    {
        if (Stats is not { } run) return;
        string side = Globals.IsPlayerStriking() ? "Str" : "Sav";
        lblMilTxtFab.textLoc = Loc("milTxtFab_Pen" + side);
        lblMilestoneScore.Text = Util.ToString(GetMilestoneScore());
        lblMilTxtFab.Width = RoomBeside - lblMilestoneScore.PrintedSize.X;
        lblScore.textLoc = Util.FormatUI(Loc("milScore_Pen" + side), CurrencyBar.Written(run.GetCurrStat1()),
            CurrencyBar.Written(run.GetCurrStat2()));
        int[] thirds = [run.GetCurrStatLeft(), run.GetCurrStatCenter(), run.GetCurrStatRight()];
        for (int i = 0; i < thirds.Length; i++)
        {
            lblThirds[i].CountTo(thirds[i], seconds: 0.4f, written: static n => LocNum(n));
            lblThirds[i].Node.Parent!.SetActive(thirds[i] > 0);
        }
        goRate.SetActive(RateMeService.CanRate && RateMeService.Get()?.CurrVersionRateNowOrFeedbackPressed() == false);
        lblMilestoneScore.Bump(1.25f);
        backdrop.Current.Send(Globals.IsPlayerStriking() ? "ShowGoals" : "ShowSaves", thirds);
    }

    /// <summary>The run waits: the screen stays open.</summary>
    private void OnBtnRate()
    {
        if (Stats is { } run)
            UtilExt.GA_LogEvent("MilestoneReachedScreen", "RateNow", Util.Format("r:{0},d:{1},tr:{2}", run.GetCurrStat1(),
                run.GetCurrStat2(), run.GetTotalStat1()), logToFB: true, evCode: "MiRe");
        RateMeService.Get()?.OnRateNowPressed();
        UtilExt.GoToAppStoreListing("MilestoneReachedScreen");
        goRate.SetActive(false);
    }

    private void OnBtnClose() => ShowAdmobInterstitial("Milestone", Stats?.GetTotalStat1() ?? 0, () =>
    {
        GALogBackScreen();
        Hide(false);
        InPlay.Match.ContinueFromMilestoneReachedScreen();
    });
}
