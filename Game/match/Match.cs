namespace DuridaRuvir;

/// <summary>
/// Runs the kicks of a mode one after another: starts each, takes its end, settles the result exactly once behind a fade, shows what
/// follows and starts the next. A kick is a "delivery" here, and its result a pitch, an out and a hit type.
/// </summary>
public sealed partial class Match
    : Component, FadeEffect.Observer, CutSceneManager.Observer, BrandPlacementService.Observer, GMMatchesStatsBase.Observer
{
    public enum State
    {
        None = 0, BattingBowling = 1, PostDeliveryCutScene = 2, Replay = 3, EndOfInnings1 = 4, EndOfMatch = 5, Toss = 6,
        Paused = 7
    }

    private const float FadeTime = 0.25f;

    /// <summary>How long a success is enjoyed before it settles, and how soon a tap may end that; a failure is told briefly.</summary>
    public float delaySuccess = 1, delayTurboGoal = 0.75f, delayFailure = 0.45f, delayTap = 0.3f;
    /// <summary>How long after its flight a ball that met nobody is waited for.</summary>
    private const float StrayBallSecs = 3;

    public bool bIsReplaying;
    public bool bGoal;
    public GoalRegion goalRegion;
    public ePitchType pitchType;
    public eOutType outType;
    public eHitType hitType;

    private State state;
    /// <summary>The key of the word for a failed kick.</summary>
    public string ResultWord { get; private set; } = Close;
    private const string Close = "Out";

    private double decidedAt;
    private bool bDeliveryResultPending, bWaitBeforeStartMatch, bShowEndOfMatchScreenPostCutScene;
    private Routine crResumeSavedOrStartNewMatch;
    private Camera cam1 = null!, cam2 = null!;
    private Camera? kickCam;
    /// <summary>Made once: a kick leaves no garbage while it is seen.</summary>
    private Action showCutScene = null!, settleStrayBall = null!;

    protected override void Wake()
    {
        cam1 = Globals.transGame.Find("striking/CameraMain")!.Need<Camera>();
        cam2 = Globals.transGame.Find("CameraFar")!.Need<Camera>();
        cam1.Node.SetActive(false);
        cam2.Node.SetActive(false);
        Globals.mainCam = cam1;
        if (Globals.transGame.Find("Stadium") is { } stadium)
            foreach (var mood in (ReadOnlySpan<string>)["Cheer", "Groan"]) Messages.WillBroadcast(stadium, mood);
        (showCutScene, settleStrayBall) = (ShowCutScene, SettleStrayBall);
        Enabled = false;
        Localization.OnLanguageChange += GameModeHUDBase.OnLanguageChange;
        GameModeHUDBase.WarmUp();
    }

    protected override void WhenDestroyed() => Localization.OnLanguageChange -= GameModeHUDBase.OnLanguageChange;

    public bool IsDeliveryResultPending() => bDeliveryResultPending;
    public State GetState() => state;
    public void SetState(State s) => state = s;
    public static int GetStaminaUsedPerStrokeOrBall() => 1;

    // ---- cameras

    public void SetCurrentCamera(Camera camera)
    {
        cam1.Node.SetActive(false);
        cam2.Node.SetActive(false);
        Globals.gmhStriking.ActivateCam(false);
        Globals.gmhKeeping.ActivateCam(false);
        camera.Node.SetActive(true);
        camera.Enabled = true;
        kickCam = camera;
        BrandAdService.OnCameraChanged(camera);
    }

    /// <summary>The camera the kick is seen through, also while slow motion or a screen has switched it off.</summary>
    public Camera? GetKickCam() => kickCam.OrNull();
    public void EnableCam1(bool enable) { if (kickCam.Exists()) kickCam.Enabled = enable; }
    public Camera? GetGameCam() => !Node.ActiveInTree ? Camera.Main : cam1.Node.ActiveInTree ? cam1 : cam2;
    public (Camera, Camera) GetCam1Cam2() => (cam1, cam2);

    // ---- into and out of a mode

    /// <summary>
    /// Right after the switch to a mode: goes on with what was saved, or waits for the way into play to end and starts anew.
    /// </summary>
    public void ResumeSavedMatch()
    {
        var stats = StatsService.Get();
        var run = stats?.GetGMHSStats(Globals.gameMode);
        if (run is { IsGameOver: false } && Globals.IsHighScoreMode()) SaveMeScreen.LoadAsync();
        Enabled = true;
        Globals.cutsceneManager.observer = this;
        Service.Listen(this);
        stats?.GetCurrGMMatchesStats()?.AddObserver(this);
        run?.OnMatchResume();
        CheatPreventCheck();
        EnergyService.Get()?.RegenerationSetActive(false);
        if (run is { IsGameOver: true })
        {
            SaveMeScreen.LoadAndShow(GameScreen.instance);
            Globals.SetOutfits();
            return;
        }
        if (stats?.GetCurrMatchStats() is { } m && m.IsEndOfMatch())
        {
            Globals.SetOutfits();
            ShowOverHiddenGame(static () => MatchResultScreen.LoadAndShow(GameScreen.instance));
            return;
        }
        if (TimerService.Get() is { } timers)
        {
            timers.Stop(crResumeSavedOrStartNewMatch);
            crResumeSavedOrStartNewMatch = timers.Run(corResumeSavedOrStartNewMatch());
        }
    }

    private async Routine corResumeSavedOrStartNewMatch()
    {
        Globals.fadeEffect.Hold();
        bWaitBeforeStartMatch = true;
        while (bWaitBeforeStartMatch) await Wait.EndOfFrame;
        Globals.fadeEffect.StartFadeIn(0.3f);
        if (StatsService.Get()?.GetCurrGMStats() is { } s && s.IsMatchInProgress()) StartMatch();
        else StartNewMatch();
    }

    public void ResetWaitBeforeStartMatch() => bWaitBeforeStartMatch = false;
    public bool GetWaitBeforeStartMatch() => bWaitBeforeStartMatch;

    public void Exit()
    {
        // The result that was still to come belongs to the mode that is left.
        CancelAllCalls();
        bDeliveryResultPending = false;
        StopsReplaying();
        TimePause.Release(this);
        rData.Invalidate();
        ClearShowScreenFlags();
        TimerService.Get()?.Stop(crResumeSavedOrStartNewMatch);
        Globals.SlowMKeeper.Reset();
        Globals.SlowMStriker.Reset();
        Globals.cutsceneManager.observer = null;
        Globals.fadeEffect.Reset();
        MessageToast.EndOfPlay();
        Service.Leave(this);
        StatsService.Get()?.GetCurrGMMatchesStats()?.RemoveObserver(this);
        EnergyService.Get()?.RegenerationSetActive(true);
        Enabled = false;
    }

    public void StartNewMatch()
    {
        MessageToast.EndOfPlay();
        rData.Invalidate();
        StatsService.Get()?.GetCurrGMStats()?.OnNewMatchStart();
        Globals.currGMController?.OnNewMatchStart();
        StartMatch();
    }

    public void StartMatch()
    {
        bIsReplaying = false;
        Globals.SetOutfits();
        StartDelivery();
        SetupBrandPlacements();
        CrowdMix.Settle();
        SoundList.PlayCrowdBG();
    }

    // ---- a kick

    private void StartDelivery()
    {
        BaseScreen.ClearTheView();
        if (Globals.fadeEffect.Holds) Globals.fadeEffect.StartFadeIn(FadeTime);
        CrowdMix.NextKick();
        StaminaGate();
        state = State.BattingBowling;
        Reset();
        Globals.currGMController?.StartNewKick();
        TutorialService.OnNewDeliveryStart();
        BrandAdService.OnDeliveryStart();
        SoundManager.Get()?.PauseMusic(1);
        AudioMobManager.TryPlayAd("StartDelivery");
        _ = Run(corCrowd());
        SoundList.PlayCrowdBG();
        CSHMasterButton.TryAutoShow();
        // While the picture is dark nobody sees the pause, and no other is due before this kick's result.
        Util.GC_Fast();
    }

    private static async Routine corCrowd()
    {
        await Wait.Frames(3);
        if (!AudioMobManager.IsAdShown() && UserSettings.Music) SoundList.PlayCrowdMiscSound();
    }

    /// <summary>The kick starts in any case; the screen lies over it.</summary>
    private void StaminaGate()
    {
        if (bIsReplaying || EnergyService.Get() is not { } energy) return;
        int balance = energy.GetBalance();
        if (balance < 1)
        {
            if (TutorialService.IsTutorialActiveAndStarted()) energy.AddEnergy(5, "OutOfEnergyDuringTutorial");
            else if (OutOfStaminaScreen.instance is null)
            {
                OutOfStaminaScreen.LoadAsync();
                TimerService.Get()?.ExecuteAfterSecs(0.1f, ShowOutOfStamina);
            }
            else ShowOutOfStamina();
        }
        else if (balance <= 5) OutOfStaminaScreen.LoadAsync();
    }

    private void ShowOutOfStamina()
    {
        if (Globals.gameMode == GameMode.None || EnergyService.Get()?.GetBalance() > 0) return;
        SoundList.PlaySoundButtonClick();
        OutOfStaminaScreen.LoadAndShow(GameScreen.instance);
    }

    /// <summary>After a refill the kick starts again.</summary>
    public void StaminaAddedContinueMatch() => StartDelivery();

    private void Reset()
    {
        // First what the kick before left running: its scheduled result, its slow motion, its routines.
        CancelAllCalls();
        StopAllRoutines();
        Globals.SlowMKeeper.Reset();
        Globals.SlowMStriker.Reset();
        (bGoal, ResultWord) = (false, Close);
        Globals.gmhStriking.Reset();
        Globals.gmhKeeping.Reset();
        bDeliveryResultPending = false;
        (pitchType, outType, hitType) = (ePitchType.Legal, eOutType.None, eHitType.None);
        SetCurrentCamera(cam1);
        Globals.inst.goal1.OrNull()?.Reset();
        Globals.inst.goal2.OrNull()?.Reset();
        InPlay.Ball.Reset();
        InPlay.Ball.SetInitialTM();
        ResetDelivery();
        Globals.currGMController?.Reset();
        InPlay.Hud.Reset();
        Globals.pnlMain.Node.SetActive(true);
    }

    // ---- its end

    public void OnPassedGoalLine1(GoalRegion gr) => PassedGoalLine(gr, Globals.inst.goal1);
    public void OnPassedGoalLine2(GoalRegion gr) => PassedGoalLine(gr, Globals.inst.goal2);

    private void PassedGoalLine(GoalRegion gr, Goal? goal)
    {
        goalRegion = gr;
        // Past a post or over the bar is no goal, however the ball got there.
        bool inside = InPlay.Ball.CrossedInsideGoal;
        bGoal |= inside;
        if (!inside && ResultWord == Close && !bDeliveryResultPending) ResultWord = "OutWide";
        SetCutSceneInvoke(Delay);
        if (inside) goal.OrNull()?.OnBallCrossedGoalLine();
    }

    public void OnCollidedWithKeeper()
    {
        if (!Globals.keeper.Stretches) ResultWord = "OutCaught";
        Ended();
    }

    public void OnCollidedWithGoalPole()
    {
        ResultWord = "OutPost";
        Ended();
    }

    /// <summary>A keeper needs a second to get up and be glad, a striker does not.</summary>
    private float Delay =>
        !Succeeded ? delayFailure : bGoal && InPlay.Controller.IsTurobo() ? delayTurboGoal : delaySuccess;

    private void Ended()
    {
        goalRegion = InPlay.Controller.GetGoal1Region();
        SetCutSceneInvoke(Delay);
    }

    /// <summary>
    /// The controller tells when the ball has left the foot: one that then meets nobody settles as seen, and no kick hangs.
    /// </summary>
    public void OnBallKicked(float flightTime) => CallAfter(flightTime + StrayBallSecs, settleStrayBall);

    private void SettleStrayBall()
    {
        if (state != State.BattingBowling || bDeliveryResultPending) return;
        UtilExt.GA_LogExceptionFormat("A kick ended nowhere: gm {0}, ball at {1}", false, Globals.gameMode, InPlay.Ball.Node.Position);
        goalRegion = InPlay.Controller.GetGoal1Region();
        SetCutSceneInvoke(0);
    }

    /// <summary>A later event replaces the schedule: a touch of the keeper and then the line is a goal, timed from the line.</summary>
    private void SetCutSceneInvoke(float delay)
    {
        if (state == State.PostDeliveryCutScene || Globals.fadeEffect.IsFading()) return;
        CancelAllCalls();
        if (!bDeliveryResultPending) CrowdMix.Result();
        CallAfter(delay, showCutScene);
        decidedAt = Time.GameTime;
        bDeliveryResultPending = true;
    }

    /// <summary>A player who has seen enough can go on.</summary>
    public void OnTap()
    {
        if (!bDeliveryResultPending || Globals.fadeEffect.IsFading() || Time.GameTime - decidedAt < delayTap) return;
        CancelAllCalls();
        ShowCutScene();
    }

    /// <summary>The result settles in full view: what follows comes with a cut.</summary>
    private void ShowCutScene()
    {
        Globals.fadeEffect.observer = this;
        Globals.fadeEffect.StartFadeOut(FadeTime, covers: false);
    }

    public void FadeInComplete() { }

    /// <summary>The player's side did what it wanted, as far as the kick has gone.</summary>
    public bool Succeeded => bGoal == Globals.IsPlayerStriking();

    /// <summary>Settles the kick.</summary>
    public void FadeOutComplete()
    {
        MessageToast.Hide();
        if (IsDelivery)
        {
            SettleDelivery();
            return;
        }
        var kick = InPlay.Controller.Settle(bGoal, goalRegion);
        if (kick is { Goal: true, Success: false } && !Globals.keeper.Stretches) ResultWord = "OutBeaten";
        pitchType = ePitchType.Legal;
        (hitType, outType) = kick.Success ? (eHitType.HomeRun, eOutType.None) : (eHitType.None, eOutType.GroundOut);
        StatsService.Get()?.KickResult(kick);
        DailyChallengeService.KickResult(kick);
        InPlay.Controller.ClearRequiresCheatPrevent();
        bDeliveryResultPending = false;
        PrepareForCutScene();
        Globals.cutsceneManager.StartCutScene(pitchType, outType);
    }

    private void PrepareForCutScene()
    {
        state = State.PostDeliveryCutScene;
        if (kickCam.Exists()) kickCam.Node.SetActive(false);
        InPlay.Ball.PrepareForCutScene();
        Globals.pnlMain.Node.SetActive(false);
        Globals.currGMController?.PrepareForCutScene();
    }

    public void ResetAfterCutscene()
    {
        state = State.BattingBowling;
        if (kickCam.Exists()) kickCam.Node.SetActive(true);
        InPlay.Ball.ResetAfterCutscene();
        Globals.currGMController?.ResetAfterCutscene();
    }
}

public enum ePitchType { None = 0, Legal = 1, Ball = 2, HitByPitch = 3, Ball4Walk = 4 }
public enum eOutType { None = 0, StrikeOut = 1, BuntFoulOut = 2, GroundOut = 3, PopOut = 4, FlyOut = 5 }
public enum eHitType { None = 0, SwingNMiss = 1, ContactFoul = 2, Single = 3, Double = 4, Tripple = 5, HomeRun = 6 }
