namespace DuridaRuvir;

// What follows a settled kick: a screen, or the next kick. And the guard against leaving before a bad result counts.
public sealed partial class Match
{
    public void OnCutSceneCompleted(int cutSceneType, string calledFrom)
    {
        var run = RunStats;
        bool over = run is { IsGameOver: true };
        // The kick that is over must not flash up after its scene while the next screen comes. Without a scene the joy goes on till then.
        if (ScreenFollows && cutSceneType != (int)eCutSceneAnimType.none) Globals.fadeEffect.Hold();
        ResetAfterCutscene();
        if (over)
        {
            if (Globals.currGMController?.CanShowSaveMe() == true)
            {
                // Before the page, which may hide the ball.
                InPlay.Ball.Reset();
                if (run!.GetTopScore() != 0) SaveMeScreen.LoadAndShow(GameScreen.instance);
                else NewHighScoreScreen.Celebrate("RestartGame");
                return;
            }
            run!.IsGameOver = false;
        }
        if (AsksForReview(calledFrom)) return;
        var next = NextScreen;
        ClearShowScreenFlags();
        if (next is not null) ShowOverHiddenGame(next);
        else if (!PractiseOn()) StartDelivery();
    }

    /// <summary>Null where no run is played.</summary>
    private static GMHSStatsBase? RunStats => IsDelivery ? null : StatsService.Get()?.GetGMHSStats(Globals.gameMode);

    /// <summary>After this kick a screen comes, not the next kick.</summary>
    public bool ScreenFollows => NextScreen is not null
        || RunStats is { IsGameOver: true }
            && Globals.currGMController?.CanShowSaveMe() == true;

    private static void ShowOverHiddenGame(Action show)
    {
        BaseScreen.s_CallbackPreShow = static () => GameScreen.instance?.Node.SetActive(false);
        show();
    }

    private Action? NextScreen =>
        bShowEndOfInnings1ScreenPostCutScene ? static () => EndOfInningsScreen.LoadAndShow(GameScreen.instance)
        : bShowEndOfMatchScreenPostCutScene ? static () => MatchResultScreen.LoadAndShow(GameScreen.instance)
        : bShowEndOfOverScreenPostCutScene ? static () => EndOfOverScreen.LoadAndShow(GameScreen.instance) : null;

    public void ClearShowScreenFlags() =>
        bShowEndOfMatchScreenPostCutScene = bShowEndOfInnings1ScreenPostCutScene = bShowEndOfOverScreenPostCutScene = false;
    public void OnEndOfShootout() => bShowEndOfMatchScreenPostCutScene = true;

    private void ContinueToNextDelivery()
    {
        if (PractiseOn()) return;
        Globals.fadeEffect.StartFadeIn(FadeTime);
        StartDelivery();
    }

    public void SaveMeScreenContinue()
    {
        StopsReplaying();
        ContinueToNextDelivery();
    }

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
