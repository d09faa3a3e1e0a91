namespace DuridaRuvir;

// What stands between two balls, and how play goes on after it.
public sealed partial class Match
{
    /// <summary>Looks at the last ball again. Null while nobody does: then no review is sold.</summary>
    public Action? GivesReview { get; set; }
    /// <summary>Bowls the rest of the innings: told whether coins paid for it, and its runs, or -1 for whatever comes of it.</summary>
    public Action<bool, int>? FastForwards { get; set; }

    /// <summary>Whoever keeps the score sets them: the screen comes once the ball has been told.</summary>
    public bool bShowEndOfOverScreenPostCutScene, bShowEndOfInnings1ScreenPostCutScene;

    /// <summary>In the nets the next ball is practice's, never a kick.</summary>
    private static bool PractiseOn()
    {
        if (!Globals.practice.Exists()) return false;
        Globals.pnlMain.Node.SetActive(true);
        Globals.practice.ContinueToNextDelivery();
        return true;
    }

    public void ContinueFromEndOfOverScreen()
    {
        GameScreen.instance?.Node.SetActive(true);
        ContinueToNextDelivery();
    }

    public void ContinueFromMatchResult_UndoDeliveryApplied() => ContinueToNextDelivery();
    public void ContinueFromEndDSRScreen_Review() => GivesReview?.Invoke();

    /// <summary>As after a scene that was none.</summary>
    public void ContinueFromEndDSRScreen_Close() => OnCutSceneCompleted((int)eCutSceneAnimType.none, "");

    public void OnFastForward(bool bUsingCoins, int forcedRuns) => FastForwards?.Invoke(bUsingCoins, forcedRuns);
    public static bool IsUndoDeliveryUIAvailable() => false;
}
