namespace DuridaRuvir;

// What follows a settled kick: a screen, or the next kick. And the guard against leaving before a bad result counts.
public sealed partial class Match
{
    public void OnCutSceneCompleted(int cutSceneType, string calledFrom)
    {
        var run = StatsService.Get()?.GetGMHSStats(Globals.gameMode);
        bool over = run is { IsGameOver: true };
        // The kick that is over must not flash up while the next screen comes.
        if (ScreenFollows) Globals.fadeEffect.Hold();
        ResetAfterCutscene();
        if (over)
        {
            if (Globals.currGMController?.CanShowSaveMe() == true)
            {
                if (run!.GetTopScore() != 0) SaveMeScreen.LoadAndShow(GameScreen.instance);
                else NewHighScoreScreen.Celebrate("RestartGame");
                InPlay.Ball.Reset();
                return;
            }
            run!.IsGameOver = false;
        }
        bool end = bShowEndOfMatchScreenPostCutScene;
        ClearShowScreenFlags();
        if (end) ShowOverHiddenGame(static () => MatchResultScreen.LoadAndShow(GameScreen.instance));
        else StartDelivery();
    }

    /// <summary>After this kick a screen comes, not the next kick.</summary>
    public bool ScreenFollows => bShowEndOfMatchScreenPostCutScene
        || StatsService.Get()?.GetGMHSStats(Globals.gameMode) is { IsGameOver: true }
            && Globals.currGMController?.CanShowSaveMe() == true;

    private static void ShowOverHiddenGame(Action show)
    {
        BaseScreen.s_CallbackPreShow = static () => GameScreen.instance?.Node.SetActive(false);
        show();
    }

    public void ClearShowScreenFlags() => bShowEndOfMatchScreenPostCutScene = false;
    public void OnEndOfShootout() => bShowEndOfMatchScreenPostCutScene = true;

    private void ContinueToNextDelivery()
    {
        Globals.fadeEffect.StartFadeIn(FadeTime);
        StartDelivery();
    }

    public void SaveMeScreenContinue() => ContinueToNextDelivery();
    public void ContinueFromMilestoneReachedScreen() => ContinueToNextDelivery();

    public void OnHeadStart(int nRuns, int nDeliveries)
    {
        StatsService.Get()?.GetCurrGMHSStats()?.OnHSMatchHeadStart(nRuns, nDeliveries);
        ContinueToNextDelivery();
    }

    public void EndHSMatch()
    {
        if (StatsService.Get()?.GetCurrGMHSStats() is not { } run) return;
        Globals.currGMController?.OnHSMatchEnd();
        run.SubmitPrevHSMatchScore();
        run.HSMatchDataReset();
    }

    public void QuitLOMatch()
    {
        CancelAllCalls();
        StopAllRoutines();
    }

    // ---- leaving must not undo a failed kick

    /// <summary>The window is closed or put away: a result that is due is settled now.</summary>
    public void StopCatchSkipHack()
    {
        if (!bDeliveryResultPending) return;
        bDeliveryResultPending = false;
        try
        {
            CancelAllCalls();
            FadeOutComplete();
            Globals.fadeEffect.Reset();
            PlayerProgressService.Get()?.Save(false);
        }
        catch (Exception e)
        {
            UtilExt.GA_LogExceptionFormat("GM:{0} | {1}", false, Globals.gameMode, Util.GetCompressedExcpetionString(e));
        }
    }

    /// <summary>Counts a kick whose bad outcome was drawn and never settled.</summary>
    private static void CheatPreventCheck()
    {
        if (Globals.currGMController is not { } controller) return;
        try
        {
            controller.CheatPreventCheck();
        }
        catch (Exception e)
        {
            UtilExt.GA_LogException(e);
            controller.ClearRequiresCheatPrevent();
        }
    }
}
