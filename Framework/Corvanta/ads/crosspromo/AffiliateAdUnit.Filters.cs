/*
 * Decides whether a card may be drawn for the current player at this moment, and holds the
 * parameters of its click. The texts of filters and ctaParams are cut once, while the card is
 * being built, into maps from a key to its list of values. IsForPlayer then holds the player's
 * progress, balance, language, country and the clock against the filter map, and the first test
 * that fails ends it. A key that is absent from the map sets no limit.
 */
namespace DuridaRuvir;

// Whom it is for: "PlayerType:0-2, CC:IN-US". What opens after a click is written in the same way.
public sealed partial class AffiliateAdUnit
{
    private static DateTime Now => Time.UtcNow.ToLocalTime();
    /// <summary>
    /// Indexed by DayOfWeek, which counts Sunday as 0, so the order must stay.
    /// </summary>
    private static readonly string[] Days = ["Su", "Mo", "Tu", "We", "Th", "Fr", "Sa"];

    private readonly Dictionary<string, List<string>> filtersMap = [], ctaParamsMap = [];

    public string filters { init => SetMap(filtersMap, value); }
    public string ctaParams { init => SetMap(ctaParamsMap, value); }

    /// <summary>Everything before a mistake still counts.</summary>
    private void SetMap(Dictionary<string, List<string>> map, string csv)
    {
        // "PlayerType:0-2" becomes the key PlayerType with the values 0 and 2. The dash separates
        // values and makes no range, so 1 is not matched. A piece without a colon, or a key that
        // comes twice, ends the reading.
        foreach (var piece in csv.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (piece.Split(':', StringSplitOptions.TrimEntries) is not [var key, var values, ..]
                || !map.TryAdd(key, [.. values.Split('-', StringSplitOptions.TrimEntries)]))
            {
                // The id is filled in by now because ReadCustomEntry sets it ahead of filters and
                // ctaParams.
                UtilExt.GA_LogException(Util.Format("AffiliateFeed xml map parsing failed. id:{0} csv:{1}", id, csv));
                return;
            }
    }

    public bool TryGetCTAParamVal(string key, int valIndx, out string val)
    {
        bool there = ctaParamsMap.TryGetValue(key, out var values) && valIndx >= 0 && valIndx < values.Count;
        val = there ? values![valIndx] : "";
        return there;
    }

    /// <summary>True when the card is not limited by this key, or lists the value.</summary>
    public bool FilterKeyVal(string key, string value) => !filtersMap.TryGetValue(key, out var values) || values.Contains(value);

    /// <summary>It may be drawn for this player now.</summary>
    public bool IsForPlayer()
    {
        var progress = PlayerProgressService.Get();
        double played = TimerService.GetTotalUpdateTimeAllSessions();
        // -1 marks a player without a known purchase; both bounds on the time since then are
        // skipped, not failed.
        double sinceBought = progress?.lastIAPGPTM is > 0 and var at ? played - at : -1;
        double hoursSinceBought = progress?.GetLastIAPTime() is { } time ? (Time.UtcNow - time).TotalHours : -1;
        float spent = progress?.totalIAPSpend ?? 0;
        return (!IsForShop || UIShop.HasCards) && FilterKeyVal("PlayerType", Util.ToString(PlayerProgressService.GetPlayerTypeInt()))
            && AtMost("MaxHC", CommodityService.GetHCBalance())
            && AtLeast("MinGPTMHrs", played / 3600) && AtMost("MaxGPTMHrs", played / 3600)
            && (sinceBought < 0 || AtLeast("MinGPTMHrsSinceLastPurchase", sinceBought / 3600)
                && AtMost("MaxGPTMHrsSinceLastPurchase", sinceBought / 3600))
            && (hoursSinceBought < 0 || AtLeast("MinRTHrsSinceLastPurchase", hoursSinceBought)
                && AtMost("MaxRTHrsSinceLastPurchase", hoursSinceBought))
            && (First("MinVersion") is not { } version || string.CompareOrdinal(Util.GetVersion(), version) >= 0)
            && AtLeast("MinIAP", spent) && AtMost("MaxIAP", spent)
            && FilterKeyVal("Language", Localization.GetCurrLanguageISO2())
            && FilterKeyVal("CC", progress?.GetCodeForCountrySet() ?? "")
            && FilterDate("YYYYMMDD", Now) && FilterDate("YYYYMMDDUTC", Time.UtcNow)
            && FilterKeyVal("WeekDay", Days[(int)Now.DayOfWeek]) && FilterKeyVal("WeekDayUTC", Days[(int)Time.UtcNow.DayOfWeek]);
    }

    private string? First(string key) => filtersMap.TryGetValue(key, out var values) ? values[0] : null;
    /// <summary>
    /// Without a readable number under the key the test passes. The bound itself is included:
    /// "MinIAP:5" lets in a player who spent 5.
    /// </summary>
    private bool AtLeast(string key, double value) => !Util.TryParseFloat(First(key), out float least) || value >= least;
    private bool AtMost(string key, double value) => !Util.TryParseFloat(First(key), out float most) || value <= most;

    /// <summary>On each listed day; an x stands for any digit: "xxxx1224".</summary>
    private bool FilterDate(string key, DateTime day) => !filtersMap.TryGetValue(key, out var patterns)
        || Util.ToString(day, "yyyyMMdd") is var date && patterns.Exists(p => MatchString(p, date));

    public static bool MatchString(string pattern, string text)
    {
        // An x stands for one character, so the lengths must agree: "xxxx1224" fits "20301224",
        // while "1224" fits no date.
        if (pattern.Length != text.Length) return false;
        for (int i = 0; i < text.Length; i++)
            if (pattern[i] != 'x' && pattern[i] != text[i]) return false;
        return true;
    }
}
