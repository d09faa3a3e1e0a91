namespace DuridaRuvir;

/// <summary>Clears everything the player has reached, after two questions. The game then has to be started again.</summary>
public sealed class ProgressResetter : MessageResponseReceiver
{
    private const string First = "ResetProgress", Second = "ResetProgress2";
    private static readonly ProgressResetter inst = new();

    /// <summary>What is online can only be cleared while somebody answers there.</summary>
    public static void ResetProgress()
    {
        if (!AppSettingsService.GetBoolVal("ProgressService.ResetProgressOption", true, false))
            DialogService.Get().ShowMessge(Loc("Reset Progress"), Loc("msgResetNotNow"), MessageBoxType.OK);
        else if (!PlayerProgressService.IsLoggedInToAnySocialNW() || UtilExt.IsInternetConnectedElsePrompt())
            Ask(First, "msgResetWillClearAllProg");
    }

    private static void Ask(string question, string body) =>
        DialogService.Get().ShowMessge(Loc("Reset Progress"), Loc(body), MessageBoxType.YesNoCancel, question, inst);

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        if (mr != MessageResponse.Yes) return;
        TimerService.Get()?.DelayedCall_SecsRealTime(0.2f, userObj is First ? () => Ask(Second, "msgResetConfirmAgain") : DoProgressReset);
    }

    private static void DoProgressReset()
    {
        var progress = PlayerProgressService.Get()!;
        bool online = PlayerProgressService.IsLoggedInToAnySocialNW();
        if (online && !UtilExt.IsInternetConnectedElsePrompt()) return;
        UtilExt.GA_LogEvent("ResetProgress", "Start", evCode: "RPBg");
        // Whoever never spoke to a server has nothing there.
        if (!online && (Online.Identity.Length == 0 || !UtilExt.IsNetworkReachable()))
        {
            End();
            return;
        }
        DialogService.Get().ShowMessge(Loc("Reset Progress"), Loc("msgResetGoesOn"), MessageBoxType.None);
        // A guest's backups end by themselves after some time: they need not hold him up.
        if (!online) progress.ClearFromServer(End, _ => End());
        else if (LeaderboardsService.Get() is { } boards) boards.ClearSubmittedScoresFromServer(ClearProgress, Fail);
        else ClearProgress();

        // The server hears of the sign-out while the game already ends: it holds nobody back.
        void ClearProgress() => progress.ClearFromServer(() =>
        {
            progress.LeaveWithProgress(static () => { });
            End();
        }, Fail);

        void End()
        {
            // Killed from here on, the game finds a new player.
            AnalyticsService.ClearFirstLaunchFlag();
            Prefs.Flush();
            progress.ClearAll();
            UtilExt.GA_LogEvent("ResetProgress", "Success", evCode: "RPSu");
            DialogService.Get().GetMessageDialogGame()?.CloseImmediate();
            EndOldGame();
        }

        // Nothing here was touched: the game goes on as it was.
        static void Fail(string err)
        {
            UtilExt.GA_LogEvent("ResetProgress", "Fail", err, fullName: "ResetProgressFail", evCode: "RPFl");
            LeaderboardsService.Get()?.RestoreClearedScores();
            DialogService.Get().GetMessageDialogGame()?.CloseImmediate();
            DialogService.Get().ShowMessge(Loc("Reset Progress"), Loc("msgResetFailed"), MessageBoxType.OK);
        }
    }

    /// <summary>For a player whose progress is lost and who has agreed to begin anew.</summary>
    public static void StartOver() => TimerService.Get()?.DelayedCall_SecsRealTime(0.2f, static () =>
    {
        PlayerProgressService.Get()?.ClearAll();
        EndOldGame();
    });

    private static void EndOldGame()
    {
        // Nothing of the old game may run on and save itself again: only the message stays, and closing it ends the program.
        UtilExt.DeactivateAllObjects();
        Online.Forget();
        Prefs.DeleteAll();
        Prefs.Flush();
        DialogService.Get().ShowMessge(Loc("Reset Progress"),
            Loc("msgDataResetted") + "\n" + Loc("msgRestartApp"), MessageBoxType.OK, static _ => Platform.Exit());
        DialogService.Get().GetMessageDialogGame()?.Node.Root.SetActive(true);
    }
}
