namespace DuridaRuvir;

// What stands between two balls, and how play goes on after it.
public sealed partial class Match
{
    /// <summary>Looks at the last ball again. Null while nobody does: then no review is sold.</summary>
    public Action? GivesReview { get; set; }
    /// <summary>Bowls the rest of the innings: told whether coins paid for it, and its runs, or -1 for whatever comes of it.</summary>
    public Action<bool, int>? FastForwards { get; set; }

    /// <summary>In the nets the next ball is practice's, never a kick.</summary>
    private void ContinueWithNextBall()
    {
        if (Globals.practice.Exists()) Globals.practice.ContinueToNextDelivery();
        else ContinueToNextDelivery();
    }

    public void ContinueFromEndOfOverScreen() => ContinueWithNextBall();
    public void ContinueFromMatchResult_UndoDeliveryApplied() => ContinueWithNextBall();
    public void ContinueFromEndDSRScreen_Review() => GivesReview?.Invoke();

    /// <summary>As after a scene that was none.</summary>
    public void ContinueFromEndDSRScreen_Close()
    {
        if (Globals.practice.Exists()) ContinueWithNextBall();
        else OnCutSceneCompleted((int)eCutSceneAnimType.none, "");
    }

    public void OnFastForward(bool bUsingCoins, int forcedRuns) => FastForwards?.Invoke(bUsingCoins, forcedRuns);
    public static bool IsUndoDeliveryUIAvailable() => false;
}
