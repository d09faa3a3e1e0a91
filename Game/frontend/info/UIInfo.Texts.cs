/*
 * Gathers those texts of the information screen that need more than one lookup. GetFAQ yields only
 * keys; Fill adds "_Q" for the question and asks GetAnswer for the reply. ShowDiagnostics stands
 * apart and puts counters of play, spending and adverts into a message box.
 */
namespace DuridaRuvir;

public sealed partial class UIInfo
{
    /// <summary>The keys of all questions: those of the game, then those that the settings add.</summary>
    public static List<string> GetFAQ()
    {
        List<string> keys = [.. (Resources.Text("Text/FAQ") ?? "")
            .Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];
        // An added key counts only if both question and answer have words, so settings may name
        // one that has no text yet without causing an empty entry. If "FAQ_Add" is missing or no
        // array, nothing is added.
        if (AppSettingsService.Get()?.GetJson()?["FAQ_Add"] is { IsArray: true } more)
            foreach (var entry in more.Items)
                if (LocHas(entry.AsText + "_Q") && LocHas(entry.AsText + "_A")) keys.Add(entry.AsText);
        return keys;
    }

    /// <summary>What it says of accounts only where there are any.</summary>
    private static string GetAnswer(string question)
    {
        var ofAccounts = question + "_Account";
        // Both conditions must hold; then the account text follows the usual answer after a space.
        return PlayerProgressService.TotalSigninsAvailable() > 0 && LocHas(ofAccounts)
            ? $"{Loc(question + "_A")} {Loc(ofAccounts)}" : Loc(question + "_A");
    }

    /// <summary>For whoever helps a player: how much was played, paid and watched.</summary>
    private static void ShowDiagnostics()
    {
        if (TimerService.Get() is not { } time || PlayerProgressService.Get() is not { } player) return;
        // Without progress at index 1 the country is left empty and the spending reads 0, while
        // the other values are still shown.
        bool known = PlayerProgressService.GetProgressIndexSafe(1) is not null;
        var text = Util.FormatUI("nS24H:{0}, gptm24H:{1}, gptm:{2}, gptmAllT:{3}, ttsfl:{4:0}, cntLoc:{5}, tIAPSp:{6:0.0}, PT:{7}, "
            + "AdsV:{8}, AdsI:{9}, AdsN:{10}, AdsB:{11}, SvrTm:{12}",
            AnalyticsService.Get()?.GetNSessions24Hrs() ?? 0, Readable(AnalyticsService.Get()?.GetPlayTime24Hrs() ?? 0),
            Readable(TimerService.GetTotalUpdateTimeAllSessions()), Readable(time.GetTotalSecsAllTime()),
            Readable(time.GetTotalTimeSinceFirstLaunch()), known ? AdsService.GetLocCountryCode() : "",
            known ? player.GetTotalIAPSpend() : 0, player.GetPlayerType(), player.totalVideoFinishes, player.GetTotalInterstitials(),
            player.GetTotalNativeAdImpressions(), player.GetTotalBannerAdImpressions(), time.GetServerTime());
        DialogService.Get().ShowMessge(Loc("Information"), text, MessageBoxType.OK);

        static string Readable(double seconds) => UtilExt.ConvertSecondsToReadableTime((long)seconds, bShortStrings: true);
    }
}
