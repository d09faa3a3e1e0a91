namespace DuridaRuvir;

// One screen follows another without a glimpse of what lies behind them: the old one stays until the new one is built, and goes at once.
public partial class BaseScreen
{
    /// <summary>With nobody in sight to come, a screen waits so long before it fades.</summary>
    private const double LongestWait = 0.1;
    private const int FramesToBeFollowed = 2;

    /// <summary>Told to go, and still in sight.</summary>
    protected bool IsLeaving { get; private set; }
    /// <summary>The one on top was told to go: who pressed twice still means that one.</summary>
    public static bool IsFrontLeaving => Front is { IsLeaving: true };
    private bool waitsForNext, hasVanished;
    private int leftInFrame;
    private double leftAt;

    /// <summary>Opens over another screen, which stays in sight.</summary>
    private bool IsPopUp => twInOut.OrNull() is ScreenMotion { Grow: true };

    private void WaitForNext() => (waitsForNext, bIsTweening, leftInFrame, leftAt) = (true, true, Time.FrameCount, Time.RealTime);

    private void GoUnlessFollowed()
    {
        if (!waitsForNext || Time.FrameCount - leftInFrame < FramesToBeFollowed || SomebodyComes()) return;
        waitsForNext = false;
        TweenInOut(false, leave);
    }

    private bool SomebodyComes()
    {
        foreach (var c in Classes.Values)
            if (c.ShowOnWake) return true;
        return !activeScreens.Exists(static s => s.isShown) && (UtilExt.bActivityIndicatorActive || Time.RealTime - leftAt < LongestWait);
    }

    /// <summary>Takes away all that only waited for this screen.</summary>
    private void MakeRoom()
    {
        Reappear();
        (IsLeaving, waitsForNext) = (false, false);
        if (!IsPopUp && !Node.ActiveSelf) ClearTheView();
    }

    /// <summary>
    /// A page that was told to go is out of sight in this frame: the match below goes on, and nothing may stand before it. Presses that
    /// were meant for the page still are.
    /// </summary>
    protected void Vanish()
    {
        if (IsLeaving && uiCam.Exists()) (uiCam.Visible, hasVanished) = (false, true);
    }

    private void Reappear()
    {
        if (hasVanished && uiCam.Exists()) uiCam.Visible = true;
        hasVanished = false;
    }

    /// <summary>Something new is seen from now on: what was told to go does not fade over it, but goes at once.</summary>
    public static void ClearTheView()
    {
        DialogService.Get().GetMessageDialogGame()?.GoWithScreen();
        for (int i = activeScreens.Count - 1; i >= 0; i--)
            if (activeScreens[i] is { IsLeaving: true } old)
            {
                ScreenMotion.Remember(old.Node);
                old.Leave();
            }
    }
}
