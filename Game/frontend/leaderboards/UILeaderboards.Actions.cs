/*
 * Answers the buttons in the leaderboard's head and the share icon in a row, which makes the
 * player's own scores into a message that tags that friend.
 */
namespace DuridaRuvir;

// What else the head of a list offers.
public sealed partial class UILeaderboards
{
    private static string FanPage => AppSettingsService.GetStringVal_PS("URLs.FBPage", "", false);

    private void OnBtnCountryChange()
    {
        if (UtilExt.IsInternetConnectedElsePrompt()) UICountrySelect.AskForAnother(this);
    }

    private void OnBtnInvite() => FacebookService.Get()?.InviteFriends();

    /// <summary>A friend shall beat the player's score, and this week's where that is another one.</summary>
    private void OnBtnPoke(Button place)
    {
        // The row travels in UserData; a button that carries anything else does nothing.
        if (place.UserData is not Row { Line: var line }) return;
        int best = Service.GetHighScore(s_lbGameMode), week = Service.GetWeeklyHighScore(s_lbGameMode);
        GoTo(() =>
        {
            // A best of 40 and a week of 25 name both numbers; a week of 0 or 40 names only the
            // best.
            UIShare.msg = week != 0 && week != best ? Util.FormatUI(Loc("shareTxtBeatScoreAtWk"), LocNum(best), LocNum(week))
                : Util.FormatUI(Loc("shareTxtBeatScoreAt"), LocNum(best));
            UIShare.fbIDsToTag.Add(line.Id);
            UIShare.SetData(null, "Leaderboard.Poke");
            UIShare.LoadAndShow(this);
        });
    }

    private void OnBtnHistoricalStandings()
    {
        UtilExt.GA_LogEvent("GoToFBPageHistoricalStandings", Util.GetStoreName(), evCode: "LbFP");
        UtilExt.OpenURL(FanPage);
    }
}
