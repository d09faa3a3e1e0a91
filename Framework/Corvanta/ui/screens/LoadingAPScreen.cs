namespace DuridaRuvir;

/// <summary>Covers the way between the menus and play: a tip to read while the match gets ready.</summary>
public sealed partial class LoadingAPScreen : BaseScreen
{
    private static bool bEnterAP;
    private static Action? funcPostTweenIn, funcPreTweenOut, funcPostTweenOut;
    private static Func<bool>? funcPostTweenInWait;

    private Routine transition;
    private bool bTapped;

    /// <summary>
    /// Covers the window, does what must not be seen, waits for it, and uncovers again. On the way into play it stays at least
    /// until its tip can be read, or until the player clicks.
    /// </summary>
    public static void DoTransition(bool bEnterActionPhase, Action? funcPostTweenIn, Func<bool>? funcPostTweenInWait,
        Action? funcPreTweenOut, Action? funcPostTweenOut)
    {
        bEnterAP = bEnterActionPhase;
        LoadingAPScreen.funcPostTweenIn = funcPostTweenIn;
        LoadingAPScreen.funcPostTweenInWait = funcPostTweenInWait;
        LoadingAPScreen.funcPreTweenOut = funcPreTweenOut;
        LoadingAPScreen.funcPostTweenOut = funcPostTweenOut;
        Open<LoadingAPScreen>(null);
    }

    public override bool IsAnyTweenActive() => bIsTweening || twTip.IsPlaying;

    protected override bool TakesBanner => false;
    protected override void OnHidden() => TimePause.Release(this);

    public override void Show()
    {
        base.Show();
        // The match gets ready behind the curtain, and begins only when that rises.
        TimePause.Hold(this, 0);
        transition.Stop();
        // It goes on after the screen itself has gone.
        transition = TimerService.m_Instance.Run(corTransition());
    }

    protected override void WhenDestroyed()
    {
        TimePause.Release(this);
        base.WhenDestroyed();
    }

    protected override void Update()
    {
        base.Update();
        bTapped |= Input.Released(Key.MouseLeft) || Input.Released(Key.Enter) || Input.Released(Key.Space) || Input.Released(Key.PadA);
    }

    private async Routine corTransition()
    {
        goLoading.SetActive(bEnterAP);
        lblTip.Node.SetActive(false);
        while (bIsTweening) await Wait.NextFrame;
        double start = double.NegativeInfinity;
        if (bEnterAP)
        {
            UtilExt.SetFullFPS();
            ShowTip();
            await Wait.For(twTip);
            UtilExt.SetMediumFPS();
            start = Time.RealTime;
            while (!UtilExt.GetGameScreen().Exists())
            {
                if (UtilExt.s_CannotLoadGame?.Invoke() == true)
                {
                    // There is no match behind the curtain: back to the menu.
                    Hide(false);
                    UtilExt.SayMissing("Game");
                    return;
                }
                await Wait.NextFrame;
            }
        }
        funcPostTweenIn?.Invoke();
        while (funcPostTweenInWait?.Invoke() == true) await Wait.NextFrame;
        bTapped = false;
        while (!bTapped && Time.RealTime - start < holdSecs) await Wait.NextFrame;
        funcPreTweenOut?.Invoke();
        Hide(false);
        twTip.PlayBackwards();
        while (bIsTweening) await Wait.NextFrame;
        funcPostTweenOut?.Invoke();
    }

    private void ShowTip()
    {
        lblTip.Node.SetActive(true);
        lblTip.textLoc = Splash.GetNextTip();
        lblVersion.textLoc = UtilExt.GetUpdateLine();
        lblVersion.Node.SetActive(lblVersion.Text.Length > 0);
        twTip.Restart();
    }
}
