namespace DuridaRuvir;

// The progress from another computer has taken the place of this one's.
public sealed partial class ServicesMediator : MessageResponseReceiver
{
    private const string MsgCloseApp = "ProgressConflictCloseApp";

    /// <summary>Begins while the player still has what was here.</summary>
    private static async Routine corConflictResolution()
    {
        var progress = PlayerProgressService.Get()!;
        if (!progress.HasConflictedLocalProgress()) ChooseProgressScreen.SavePrev();
        while (progress.bCloudSyncInProgress) await Wait.NextFrame;
        // Behind the splash there is nobody to ask.
        while (BaseScreen.GetTotalActiveScreens() == 0 || DialogService.Get().IsDialogActive()) await Wait.NextFrame;
        if (progress.HasConflictedLocalProgress())
        {
            if (GameScreen.IsActive()) Globals.SetGameMode(GameMode.None, SubGameMode.None);
            BaseScreen.CloseAllScreens();
            ChooseProgressScreen.LoadAndShow(MenuScreen.instance);
        }
        else if (!IsAnythingUnderWay()) progress.ClearSyncConflictDetectedFlag();
        else
        {
            DialogService.Get().ShowMessge(Loc("Sync Conflict"), Loc("msgSyncConflict"), MessageBoxType.OK,
                MsgCloseApp, m_Instance);
            LogConflict("CloseAppRequested", "", "pcCA");
        }
    }

    /// <summary>A menu reads the new progress anew; whoever plays, tosses or upgrades has begun something with the old one.</summary>
    private static bool IsAnythingUnderWay() => GameScreen.IsActive() || TossScreen.IsActive() || UIUpgrades.IsActive();

    private static void LogConflict(string action, string label, string code) =>
        UtilExt.GA_LogEvent("ProgressDatasetConflict", action, label, fullName: "ProgressDatasetConflict" + action, evCode: code);

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        if (userObj is not MsgCloseApp) return;
        LogConflict("AppClosed", Util.GetStoreName(), "pcAC");
        Platform.Exit();
    }
}
