/*
 * Offers the sign-in dialog when every condition in TryShow holds, and otherwise returns false
 * without touching any preference. A shown offer stores its time, which holds back the next one,
 * and Answer later handles the player's choice through the dialog's callback. Three stored
 * preferences carry the state between calls.
 */
namespace DuridaRuvir;

/// <summary>Tells a player who has something to lose what a sign-in is good for: seldom, and never again if so wished.</summary>
public static class SignInInvitation
{
    private const string PrefShownAt = "timeFBLoginMsgShow", PrefNoMore = "FBLoginMsgDontShow", PrefShownOnce = "FBLoginMsgShown";
    /// <summary>
    /// As minutes this is 7 * 24 * 60, one week between two showings.
    /// </summary>
    private const int minsBeforeNextFBLoginMsg = 10080;

    /// <summary>The invitation may come again.</summary>
    public static void ClearFBLoginMsg()
    {
        // PrefShownOnce is kept, so an invitation that comes again after this is still logged as a
        // repeat.
        Prefs.Delete(PrefShownAt);
        Prefs.Delete(PrefNoMore);
    }

    public static bool TryShow()
    {
        if (PlayerProgressService.TotalSigninsAvailable() == 0 || PlayerProgressService.IsLoggedInToAnySocialNW()
            || PlayerProgressService.WasLoggedInToAnySocialNW() || !Util.PlayerPrefsIsPast(PrefShownAt, minsBeforeNextFBLoginMsg)
            || MenuNotices.LessonBefore("FBLogin") == "never" || Prefs.Has(PrefNoMore) || !MenuNotices.IsTimeFor("FBLogin")) return false;
        DialogService.Get().ShowMessge(Loc("SignIn"), Loc("msgSignInBenefitsBody"), MessageBoxType.SocialSignIn, null, null,
            bDontShowAgainEnabled: true, nativeAdSrc: "FBLogin", callback: Answer);
        Util.PlayerPrefsSetDateTime(PrefShownAt, Time.UtcNow);
        // Read before the flag is set; the other way round even the first showing would be logged
        // as a repeat.
        bool again = Prefs.Has(PrefShownOnce);
        Prefs.SetInt(PrefShownOnce, 1);
        if (again) UtilExt.GA_LogEvent("MenuScreen", "FBLoginShown", fullName: "MenuScreenFBLoginShown", evCode: "MFLS");
        else UtilExt.GA_LogEvent("MenuScreen", "FBLoginShownFirst", fullName: "MenuScreenFBLoginShownFirst", evCode: "MFLF");
        return true;
    }

    private static void Answer(MessageResponse answer)
    {
        // The tick box is read before the answer is examined, so it counts whichever button closed
        // the dialog.
        if (DialogService.Get().MessageDialogIsDontShowAgainSelected()) Prefs.SetText(PrefNoMore, "true");
        if (answer is not (MessageResponse.FB or MessageResponse.Google)) return;
        // A message about a missing network needs the place of this one.
        Util.ExecuteOnNextUpdate(() =>
        {
            if (UtilExt.IsInternetConnectedElsePrompt()) UISignin.SignIn(answer == MessageResponse.FB ? "Facebook" : "Google");
        });
    }
}
