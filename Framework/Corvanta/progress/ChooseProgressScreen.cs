namespace DuridaRuvir;

/// <summary>Two computers, two sets of progress: the player chooses which of them goes on.</summary>
public sealed partial class ChooseProgressScreen : BaseScreen
{
    // Kept, as the game may be ended before the choice.
    private static readonly string[] PrevKeys =
        ["ChooseProgress.Stat1", "ChooseProgress.Stat2", "ChooseProgress.HC", "ChooseProgress.SC1"];

    private static int[] Now =>
        [Util.GetTotalStat1(), Util.GetTotalStat2(), CommodityService.GetHCBalance(), CommodityService.GetSC1Balance()];

    /// <summary>What the player has here, before the progress from elsewhere takes its place.</summary>
    public static void SavePrev()
    {
        foreach (var (key, value) in PrevKeys.Zip(Now)) Prefs.SetInt(key, value);
        Prefs.FlushLater();
    }

    protected override bool TakesBanner => false;
    /// <summary>There is no way past the choice.</summary>
    protected override void OnBack() { }

    public override void Show()
    {
        base.Show();
        goContent.SetActive(false);
        UtilExt.StartActivityIndicator();
        Run(corFill());
    }

    private async Routine corFill()
    {
        while (PlayerProgressService.Get()!.bCloudSyncInProgress) await Wait.NextFrame;
        int[] here = [.. PrevKeys.Select(static key => Prefs.GetInt(key))], online = Now;
        goContent.SetActive(true);
        dataPrev.Fill(here, here[0] >= online[0]);
        dataNew.Fill(online, online[0] > here[0]);
        (here[0] >= online[0] ? dataPrev : dataNew).btnSet.Lead(dataPrev.btnSet, dataNew.btnSet);
        UtilExt.StopActivityIndicator();
    }

    private void OnBtnSetPrev() => Ask("Local", static progress => progress.LoadConflictedLocalProgress());
    private void OnBtnSetNew() => Ask("Server", static progress => progress.KeepProgressFromElsewhere());

    private void Ask(string which, Func<PlayerProgressService, bool> keep) =>
        DialogService.Get().ShowMessge(Loc("Choose Progress"), Util.FormatUI(Loc("msgChooseProg"), Loc(which)), MessageBoxType.YesNoCancel,
            answer =>
            {
                if (answer != MessageResponse.Yes) return;
                var progress = PlayerProgressService.Get()!;
                if (!keep(progress))
                {
                    // The choice stays open, and so does what it is about.
                    PlayerProgressService.ShowProgressSaveFailedMsg();
                    return;
                }
                progress.DeleteConflictedLocalProgress();
                progress.ClearSyncConflictDetectedFlag();
                Hide(true);
                // The other computers learn of the choice.
                progress.CloudSync("ProgressChosen", false);
            });
}
