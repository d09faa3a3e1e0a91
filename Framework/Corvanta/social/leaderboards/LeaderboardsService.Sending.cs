namespace DuridaRuvir;

// The way of the player's own scores to the server: one after the other, each with a run of its own. The session says whose they are, and
// the server keeps only what is higher.
public sealed partial class LeaderboardsService
{
    private const string SyncReason = "New SubmittedScore";
    /// <summary>On neither kind of phone.</summary>
    private const int PlatformCode = 7;
    private const double LongestRequest = 20;

    private bool bWorthSync;

    /// <summary>Empty for a player who plays for no country.</summary>
    private static string CountryCode => PlayerProgressService.Get()?.GetCountrySelectionStringArr()?[0] ?? "";

    /// <summary>Keeps the score until the server has it. True when something was sent.</summary>
    public bool SubmitHighScore(GameMode gm, int highScore, int headStart, string highScoreTransactions, string fbID,
        string fbName, bool force)
    {
        if (BoardOf(gm) is not { } board) return false;
        UpdateWeeklyLBState();
        board.Offer(new(highScore, headStart, highScoreTransactions));
        return SendNext();
    }

    /// <summary>Sends what waits.</summary>
    public void SubmitCachedHighScore(bool force)
    {
        if (!isWeekKnown) AskForWeek();
        UpdateWeeklyLBState();
        SendNext();
    }

    private bool SendNext()
    {
        if (!bEnabled || !PlayerProgressService.IsSocialIdValid() || UtilExt.IsUpdateAvailable() || !PlayerProgressService.IsSettled)
            return false;
        foreach (var board in gmLBMap.Values)
            foreach (var best in board.Bests)
                if (best.IsForServer && MaySend(best.In))
                {
                    if (PlayerProgressService.CheckAWSFail(null, true)) return false;
                    Send(board, best);
                    return true;
                }
        if (bWorthSync) PlayerProgressService.Get()?.CloudSync(SyncReason, false);
        return bWorthSync = false;
    }

    private bool MaySend(BestScore.List to) =>
        to == BestScore.Week ? IsUsingWeeklyLeaderboard() && !IsWeeklyLeaderboardProcessingResults()
        : to != BestScore.Country || CountryCode.Length > 0;

    private void Send(GMLeaderboard board, BestScore best)
    {
        bSubmittingInProcess = true;
        var (gm, run, player) = (board.GetGameMode(), best.Waiting, playersGone);
        LogRequest(best.In.Event, gm, "Start", "", best.In.Codes + "B");
        Online.Ask("PUT", $"/boards/{(int)gm}/{best.In.Route}", BuildTopScoreRecord(gm, run), answer =>
        {
            bSubmittingInProcess = false;
            if (player == playersGone) OnSent(board, best, run, answer);
        });
    }

    private static Json BuildTopScoreRecord(GameMode gm, ScoredRun run)
    {
        var record = Json.NewObject();
        record["TpSc"] = run.Score;
        record["headStart"] = run.HeadStart;
        record["trans"] = run.Trans;
        record["Cn"] = CountryCode.Length > 0 ? CountryCode : "AB";
        record["xpL"] = PlayerProgressService.GetProgressLevelSafe(0);
        record["spLBat"] = PlayerProgressService.GetProgressLevelSafe(1);
        record["spLBow"] = PlayerProgressService.GetProgressLevelSafe(2);
        record["spLFld"] = PlayerProgressService.GetProgressLevelSafe(3);
        record["appVer"] = Util.GetVersion();
        record["platf"] = PlatformCode;
        record["goldM"] = Util.GetTotalWeeklyGoldMedals((int)gm);
        record["silverM"] = Util.GetTotalWeeklySilverMedals((int)gm);
        record["bronzeM"] = Util.GetTotalWeeklyBronzeMedals((int)gm);
        return record;
    }

    private void OnSent(GMLeaderboard board, BestScore best, ScoredRun run, OnlineAnswer answer)
    {
        var gm = board.GetGameMode();
        if (answer.Ok || answer.Status == 409)
        {
            // A better one was there: it is the player's too.
            var there = answer.Body["line"];
            bool isBetter = there["TpSc"].AsInt > run.Score;
            board.Sent(best, isBetter ? there["TpSc"].AsInt : run.Score, isBetter ? there["headStart"].AsInt : run.HeadStart, Now);
            bWorthSync |= best.In == BestScore.Country || best.In == BestScore.Week && run.Score
                >= AppSettingsService.GetIntVal("LeaderboardsService.MinWeeklyScoreForSync", 500, false);
            LogRequest(best.In.Event, gm, "Success", Util.Format("Score:{0}, headStart:{1}", run.Score, run.HeadStart),
                best.In.Codes + "S", value: run.Score);
            observers.Tell(o => best.In.Succeeded(o, gm));
            SendNext();
            return;
        }
        if (answer.Status == 400) best.Refused(run);
        LogRequest(best.In.Event, gm, "Fail", Util.Format("Score: {0}, {1}", run.Score, answer.Status), best.In.Codes + "F",
            best.In.Event + "Fail");
        observers.Tell(o => best.In.Failed(o, gm));
        // What is refused holds up no other; without an answer the others would get none either.
        if (answer.Status == 400) SendNext();
    }

    // ---- forgetting them

    private List<(BestScore Best, ScoredRun Run)> cleared = [];

    /// <summary>What they were cleared for did not happen.</summary>
    public void RestoreClearedScores()
    {
        foreach (var (best, run) in cleared) best.Offer(run);
        cleared = [];
        SendNext();
    }

    /// <summary>
    /// Takes all of the player's scores off the lists, or puts them back. Where nothing was ever sent there is nothing to clear; the
    /// answer comes later all the same.
    /// </summary>
    public void ClearSubmittedScoresFromServer(Action? callbackSuccess, Action<string>? callbackFail)
    {
        cleared = [];
        if (bEnabled && PlayerProgressService.IsSocialIdValid()) Run(corClearOnServer(callbackSuccess, callbackFail));
        else if (callbackSuccess is not null) MainThread.Post(callbackSuccess);
    }

    private async Routine corClearOnServer(Action? callbackSuccess, Action<string>? callbackFail)
    {
        string error = "";
        // Whatever runs has an end.
        for (double end = Time.RealTime + LongestRequest; PlayerProgressService.IsAnyAwsOperationInProgress() && Time.RealTime < end;)
            await Wait.NextFrame;
        if (PlayerProgressService.CheckAWSFail(reason => error = reason, true))
        {
            callbackFail?.Invoke(error);
            return;
        }
        bSubmittingInProcess = true;
        UpdateWeeklyLBState();
        var sent = gmLBMap.Values.SelectMany(static board => board.Bests, static (board, best) => (Board: board, Best: best))
            .Where(static s => s.Best.Score > 0).ToList();
        // A game that is killed now sends them again.
        foreach (var (_, best) in sent) best.Recall();
        Prefs.FlushLater();
        bool isSaved = false;
        PlayerProgressService.SaveNow();
        PlayerProgressService.OnceSaved(() => isSaved = true);
        for (double end = Time.RealTime + SafeFile.Patience; !isSaved && Time.RealTime < end;) await Wait.NextFrame;

        if (!isSaved) error = "Save Failed";
        foreach (var (board, best) in sent)
        {
            if (error.Length > 0) break;
            if (best.In == BestScore.Country && CountryCode.Length == 0) continue;
            OnlineAnswer? answer = null;
            var gm = board.GetGameMode();
            Online.Ask("PUT", $"/boards/{(int)gm}/{best.In.Route}", BuildTopScoreRecord(gm, new(BestScore.Cleared, 0, "1")), a =>
                answer = a);
            while (answer is null) await Wait.NextFrame;
            if (!answer.Ok && answer.Status != 404) error = $"{(int)gm}_{best.In.NotCleared}";
        }
        bSubmittingInProcess = false;
        if (error.Length == 0)
        {
            cleared = sent.ConvertAll(static s => (s.Best, s.Best.Waiting));
            foreach (var (_, best) in sent) best.Forget();
            callbackSuccess?.Invoke();
            return;
        }
        callbackFail?.Invoke(error);
        SendNext();
    }
}
