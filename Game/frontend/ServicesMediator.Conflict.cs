namespace DuridaRuvir;

// The progress from another computer has taken the place of this one's.
public sealed partial class ServicesMediator
{
    /// <summary>Begins while the player still has what was here.</summary>
    private static async Routine corConflictResolution()
    {
        var progress = PlayerProgressService.Get()!;
        if (!progress.HasConflictedLocalProgress()) ChooseProgressScreen.SavePrev();
        while (progress.bCloudSyncInProgress) await Wait.NextFrame;
        if (!progress.HasConflictedLocalProgress())
        {
            if (IsAnythingUnderWay) BackToMenu();
            return;
        }
        // Behind the splash there is nobody to ask.
        while (BaseScreen.GetTotalActiveScreens() == 0 || DialogService.Get().IsDialogActive()) await Wait.NextFrame;
        if (GameScreen.IsActive()) Globals.SetGameMode(GameMode.None, SubGameMode.None);
        BaseScreen.CloseAllScreens();
        ChooseProgressScreen.LoadAndShow(MenuScreen.instance);
    }

    /// <summary>A menu reads the new progress anew; whoever tosses or upgrades has begun something with the old one.</summary>
    private static bool IsAnythingUnderWay => PreGameScreen.IsActive() || TossScreen.IsActive() || UIUpgrades.IsActive();

    private static void BackToMenu()
    {
        DialogService.Get().GetMessageDialogGame()?.CloseImmediate();
        BaseScreen.CloseAllScreens();
        MenuScreen.s_Show(null);
    }
}
