namespace DuridaRuvir;

/// <summary>
/// Shows the decisive moment of a kick through a camera of its own: slower, almost still, and back. The striker's stands around the foot's
/// contact with the ball, the keeper's around the save.
/// </summary>
public sealed class SlowMoManager : Component, geTimerCallback, TapToSkip.Observer
{
    public enum SlowMoManagerState { NormalSpeed = 0, SlowSpeedInitro = 1, SlowSpeed = 2, SlowSpeedOutro = 3 }

    public float SLOW_SPEED = 0.004f, SLOW_SPEED_INITRO = 0.1f, SLOW_SPEED_OUTRO = 0.1f;
    /// <summary>Game seconds around the moment at which a phase ends.</summary>
    public float initDeltaTime = -0.1f, startDeltaTime = -0.01f, endDeltaTime = 0.01f, exitDeltaTime = 0.1f;

    private Camera? cam;
    private SlowMoManagerState state;
    private geTimer timer = null!;

    protected override void Wake()
    {
        timer = Globals.ge.TimerCreate();
        Reset();
    }

    public SlowMoManagerState GetState() => state;

    public void SetSlowMo(float strikeTime, Camera? aCam)
    {
        if (!aCam.Exists()) return;
        cam = aCam;
        timer.Start(strikeTime + initDeltaTime, this);
    }

    /// <summary>Ends a sequence and undoes what it changed; leaves everything else as it is.</summary>
    public void Reset()
    {
        timer.Cancel();
        if (state != SlowMoManagerState.NormalSpeed) End();
        if (cam.Exists()) Show(cam, false);
        cam = null;
    }

    public void OnSkip() => End();

    public void TimeUp(float callbackDelay)
    {
        switch (state)
        {
            case SlowMoManagerState.NormalSpeed:
                TimePause.Hold(this, SLOW_SPEED_INITRO);
                Next(SlowMoManagerState.SlowSpeedInitro, startDeltaTime - initDeltaTime);
                break;
            case SlowMoManagerState.SlowSpeedInitro:
                TimePause.Hold(this, SLOW_SPEED);
                ShowMain(false);
                Next(SlowMoManagerState.SlowSpeed, endDeltaTime - startDeltaTime);
                break;
            case SlowMoManagerState.SlowSpeed:
                TimePause.Hold(this, SLOW_SPEED_OUTRO);
                Next(SlowMoManagerState.SlowSpeedOutro, exitDeltaTime - endDeltaTime);
                break;
            default:
                End();
                break;
        }

        void Next(SlowMoManagerState s, float period)
        {
            SetState(s);
            // What this boundary came late is taken off the next phase.
            timer.Start(period - callbackDelay, this);
        }
    }

    private void End()
    {
        SetState(SlowMoManagerState.NormalSpeed);
        timer.Cancel();
        TimePause.Release(this);
        ShowMain(true);
    }

    private void ShowMain(bool main)
    {
        var view = InPlay.Match.GetKickCam();
        if (view.Exists()) view.Enabled = main;
        if (cam.Exists()) Show(cam, !main);
        // Nothing may lie over the close picture.
        if (Globals.currGMController is not { } mode) Globals.pnlMain.Enabled = main;
        else if (main) mode.ResetAfterCutscene();
        else mode.PrepareForCutScene();
        BrandAdService.OnCameraChanged(main || !cam.Exists() ? view! : cam);
    }

    /// <summary>Such a camera rests with its node off.</summary>
    private static void Show(Camera camera, bool show)
    {
        camera.Node.SetActive(show);
        camera.Enabled = show;
    }

    private void SetState(SlowMoManagerState s)
    {
        if (state == s) return;
        state = s;
        switch (s)
        {
            case SlowMoManagerState.NormalSpeed:
                Globals.tapToSkip.Deactivate();
                UtilExt.SetFullFPS();
                break;
            case SlowMoManagerState.SlowSpeedInitro:
                Globals.tapToSkip.Activate(this);
                UtilExt.SetFullFPS();
                break;
            case SlowMoManagerState.SlowSpeed: UtilExt.SetMediumFPS(); break;
            case SlowMoManagerState.SlowSpeedOutro: UtilExt.SetFullFPS(); break;
        }
    }
}
