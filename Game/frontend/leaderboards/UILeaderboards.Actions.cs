namespace DuridaRuvir;

// What else the head of a list offers.
public sealed partial class UILeaderboards
{
    private static string FanPage => AppSettingsService.GetStringVal_PS("URLs.FBPage", "", false);

    private void OnBtnCountryChange()
    {
        if (UtilExt.IsInternetConnectedElsePrompt()) UICountrySelect.AskForAnother(this);
    }

    private void OnBtnHistoricalStandings()
    {
        UtilExt.GA_LogEvent("GoToFBPageHistoricalStandings", Util.GetStoreName(), evCode: "LbFP");
        UtilExt.OpenURL(FanPage);
    }
}
