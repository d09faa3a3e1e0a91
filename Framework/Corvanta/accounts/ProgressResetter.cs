namespace DuridaRuvir;

/// <summary>Clears everything the player has reached, after two questions. The game then has to be started again.</summary>
public sealed class ProgressResetter : MessageResponseReceiver
{
    private const string First = "ResetProgress", Second = "ResetProgress2";
    private static readonly ProgressResetter inst = new();

    public static void ResetProgress() => Ask(First, "msgResetWillClearAllProg");

    private static void Ask(string question, string body) =>
        DialogService.Get().ShowMessge(BaseScreen.Loc("Reset App"), BaseScreen.Loc(body), MessageBoxType.YesNoCancel, question, inst);

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        if (mr != MessageResponse.Yes) return;
        TimerService.Get()?.DelayedCall_SecsRealTime(0.2f, userObj is First ? () => Ask(Second, "msgResetConfirmAgain") : DoProgressReset);
    }

    private static void DoProgressReset()
    {
        UtilExt.GA_LogEvent("ResetProgress", "Start", evCode: "RPBg");
        PlayerProgressService.Get()?.ClearAll();
        UtilExt.GA_LogEvent("ResetProgress", "Success", evCode: "RPSu");
        EndOldGame();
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
        Prefs.DeleteAll();
        Prefs.Flush();
        DialogService.Get().ShowMessge(BaseScreen.Loc("Reset App"),
            BaseScreen.Loc("msgDataResetted") + "\n" + BaseScreen.Loc("msgRestartApp"), MessageBoxType.OK, static _ => Platform.Exit());
        DialogService.Get().GetMessageDialogGame()?.Node.Root.SetActive(true);
    }
}
