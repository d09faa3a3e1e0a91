namespace DuridaRuvir;

/// <summary>What to do when an account and the progress in the game do not belong together.</summary>
internal static class AccountQuestions
{
    private static void LogEvent(string category, string network, string label, string code) =>
        UtilExt.GA_LogEvent(category, network, label, evCode: code);

    /// <summary>The account has progress of its own: it can be linked to this one instead.</summary>
    public static void AskToLink(string network, Online.SignInOutcome outcome, Action<Online.SignInOutcome> then)
    {
        DialogService.Get().GetMessageDialogGame()?.CloseImmediate();
        DialogService.Get().ShowMessge(Loc("Login"), Loc("msgLastLoginIncompatible") + "\n\n" + Loc("msgLastLoginForceCompatibility"),
            MessageBoxType.YesNo, answer =>
            {
                if (answer != MessageResponse.Yes)
                {
                    then(new("Cancelled", true, null));
                    return;
                }
                LogEvent("LoginForceCompatibilityBegin", network, PlayerProgressService.GetCachedIdentityId(), "LFCb");
                outcome.Again!(true, linked =>
                {
                    bool done = linked.Error.Length == 0;
                    DialogService.Get().ShowMessge(Loc("Login"), Loc(done ? "Linking Successful" : "Linking Failed"), MessageBoxType.OK);
                    if (done)
                        LogEvent("LoginForceCompatibilitySuccess", network, PlayerProgressService.GetCachedIdentityId(), "LFCs");
                    then(linked with { Again = null, Error = done ? "" : "LinkFailed" });
                });
            });
    }

    /// <summary>Another account of the same network: the progress here goes with the player.</summary>
    public static void MoveProgress(string network, Online.SignInOutcome outcome, Action<Online.SignInOutcome> then)
    {
        var progress = PlayerProgressService.Get()!;
        var before = PlayerProgressService.GetCachedIdentityId();
        progress.LeaveWithProgress(() => outcome.Again!(false, moved =>
        {
            bool done = moved.Error.Length == 0;
            if (done)
                progress.callbackSyncSuccess = () => LogEvent("ProgressMovedToNewLogin", network,
                    $"prevId:{before}, newId:{PlayerProgressService.GetCachedIdentityId()}", "PMTn");
            then(moved with { Again = null, Error = done ? "" : "MoveFailed" });
        }));
    }

    private static bool bFBDepricationMsgShown;

    /// <summary>Facebook accounts are being given up: nobody is invited to one any more.</summary>
    public static bool ShowFBLoginDeprication() => AppSettingsService.GetBoolVal_PS("FacebookService.ShowLoginDeprication", true, false);

    /// <summary>The progress stays, and another account takes it.</summary>
    public static bool TryLeaveFacebook()
    {
        if (bFBDepricationMsgShown || FacebookService.Get() is not { } facebook
            || !(facebook.WasSignedIn() || FacebookService.IsLoggedIn())
            || !ShowFBLoginDeprication() || !UtilExt.IsNetworkReachable()) return false;
        bFBDepricationMsgShown = true;
        UtilExt.GA_LogEvent("MenuScreen", "FBDepricationShown", fullName: "MenuScreenFBDepShown", evCode: "MFDS");
        DialogService.Get().ShowMessge(Loc("SignIn"), Loc("msgFBDepricated"), MessageBoxType.OKCancel, answer =>
        {
            if (answer == MessageResponse.OK) Util.ExecuteOnNextUpdate(LeaveFacebook);
        });
        return true;
    }

    private static void LeaveFacebook()
    {
        // A player who has another account does not need this one.
        if (PlayerProgressService.IsLoggedInToMultipleSocialNWs())
        {
            FacebookService.Get()!.LogoutNow(Left);
            return;
        }
        PlayerProgressService.Get()!.LeaveWithProgress(() =>
        {
            FacebookService.Get()!.Clear();
            Left();
            UISignin.SignIn("Google");
        });

        static void Left() => UtilExt.GA_LogEvent("MenuScreen", "FBDepricationOK", fullName: "MenuScreenFBDepOK", evCode: "MFDO");
    }
}
