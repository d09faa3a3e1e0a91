namespace DuridaRuvir;

// The last deeds go online before the program ends: the player may be on his way to another computer.
public sealed partial class PlayerProgressService
{
    /// <summary>What follows from an answer begins a frame or two later.</summary>
    private const int CalmFrames = 3;

    private bool isEnding, lastWasSent;
    private int calmFrames;

    /// <summary>Asked between the last frames.</summary>
    private bool HasMoreToSend()
    {
        if (!m_Initialized || !IsLoggedInToAnySocialNWWithValidToken() || !UtilExt.IsNetworkReachable()) return false;
        isEnding = true;
        // Nobody kicks any more.
        HUDFPS.inst.OrNull()?.PerformanceCriticalSectionEnd();
        if (bCloudSyncInProgress || LeaderboardsService.bSubmittingInProcess) calmFrames = 0;
        else if (lastWasSent) calmFrames++;
        else
        {
            lastWasSent = true;
            LeaderboardsService.Get()?.SubmitCachedHighScore(false);
            LoadFromDatasetCloud("AutoSync");
        }
        return calmFrames < CalmFrames;
    }
}
