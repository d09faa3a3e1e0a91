namespace DuridaRuvir;

/// <summary>The part of the display in play that all modes share: the pause button and what it leads to.</summary>
public sealed partial class HUD : Component
{
    public Button btnPause = null!;
    public APMysteryBoxButton apMysteryBoxButton = null!;
    private bool looksAway;

    /// <summary>The back key pauses, wherever the button could.</summary>
    public void OnBack()
    {
        if (CSHMasterButton.IsOpen) CSHMasterButton.Reset();
        else if (CanPause) OnBtnPause();
    }

    public bool CanPause =>
        !Globals.cutsceneManager.IsActive() && InPlay.HudUICam.Enabled && Globals.pnlMain.Alpha == 1 && btnPause.Node.ActiveInTree
        && !Globals.fadeEffect.IsFading()
        // It has just been told to go.
        && Globals.twHUDMain is not { IsPlaying: true, IsForwards: false };

    protected override void FocusChanged(bool focus) => looksAway |= !focus;

    /// <summary>A match that has ended is not paused any more, nor is the next one for it.</summary>
    protected override void WhenDisabled() => looksAway = false;

    /// <summary>They come and go together.</summary>
    public void ShowButtons(bool show)
    {
        btnPause.Node.SetActive(show);
        apMysteryBoxButton.Node.Parent!.SetActive(show);
    }

    /// <summary>Whoever looked away finds the match paused, or the next kick, if this one is just being settled.</summary>
    protected override void Update()
    {
        if (!looksAway) return;
        // Another screen over the match makes it wait anyway, and so does none at all.
        if (BaseScreen.GetTotalActiveScreens() == 1 && GameScreen.IsActive())
        {
            if (!CanPause) return;
            PauseScreen.LoadAndShow(GameScreen.instance);
        }
        looksAway = false;
    }

    public void OnBtnPause()
    {
        if (Globals.fadeEffect.IsFading() || PauseScreen.IsActive()) return;
        SoundList.PlaySoundButtonClick();
        UtilExt.StartActivityIndicator();
        PauseScreen.LoadAndShow(GameScreen.instance);
    }

    /// <summary>While the match is paused only the score stays: what keeps to the right and the foot of the window steps aside.</summary>
    public void MakeRoom(bool make)
    {
        // Its question marks would shine through, and answer.
        if (make) CSHMasterButton.Reset();
        foreach (var corner in Globals.transUIRootHUD.GetAllBelow<KitCorner>(includeInactive: true))
            if (corner.Side != Pivot.TopLeft) corner.Node.LocalScale = make ? Vector3.Zero : Vector3.One;
    }

    public void OnRestartPausedMatch()
    {
        TimerService.SetTimeScale(1);
        InPlay.Match.StartNewMatch();
    }

    public void OnGoToMenuFromPauseScreen()
    {
        Globals.SlowMKeeper.Reset();
        Globals.SlowMStriker.Reset();
        if (Globals.cutsceneManager.IsActive())
        {
            Globals.cutsceneManager.Abort();
            InPlay.Match.ResetAfterCutscene();
        }
        TimerService.SetTimeScale(1);
        GameScreen.instance?.Hide(false);
        GameModeControllerBase.s_OnGoToMenu();
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
    }

    /// <summary>Before every kick.</summary>
    public void Reset()
    {
        InPlay.HudUICam.Visible = true;
        CSHMasterButton.Reset();
        if (Globals.practice is null) apMysteryBoxButton.Reset();
    }
}
