namespace DuridaRuvir;

// The last delivery once more, and back to the match.
public sealed partial class Match
{
    private bool bBatsmanAutoBeforeReplay, bBowlerAutoBeforeReplay;

    /// <summary>A kick leaves no record. Practice has a way of its own.</summary>
    public bool CanReplay => rData.IsValid() && !bIsReplaying && Globals.gameMode != GameMode.Practice;

    public void ReplayLastDelivery()
    {
        bIsReplaying = true;
        if (Globals.batsman is { } batsman) bBatsmanAutoBeforeReplay = batsman.autoMode;
        if (Globals.bowler is { } bowler) bBowlerAutoBeforeReplay = bowler.autoMode;
        StartDelivery();
        UtilExt.GA_LogEvent("Replay", "Start", rData.ToString(), fullName: "ReplayStart", evCode: "rpSt");
    }

    /// <summary>What follows counts again.</summary>
    private bool StopsReplaying()
    {
        if (!bIsReplaying) return false;
        bIsReplaying = false;
        Globals.battingController.OrNull()?.SetAuto(bBatsmanAutoBeforeReplay);
        Globals.bowlingController.OrNull()?.SetAuto(bBowlerAutoBeforeReplay);
        return true;
    }

    public void QuitReplay()
    {
        if (!StopsReplaying()) return;
        if (Globals.cutsceneManager.IsActive())
        {
            Globals.cutsceneManager.SkipAll();
            return;
        }
        Globals.fadeEffect.Reset();
        OnCutSceneCompleted((int)eCutSceneAnimType.none, "QuitReplay");
    }
}
