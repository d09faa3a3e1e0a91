/*
 * Decides how often, how likely and how far apart adverts come for the current player. SetPacing
 * reads the tables and equations from the settings, and until then the starting values below hold.
 * The public getters pick an entry by player type through OfPlayer, then give negative entries a
 * meaning of their own; interstitial and native cooldowns also run through an equation that falls
 * with the adverts seen. Further down, settings lists are resolved by country, and network and
 * adapter names become the letters used in event codes and discard lists. All of this state is
 * static and shared across the class.
 */
namespace DuridaRuvir;

// How often, for whom and where: tables by the kind of player, cooldowns, and values that differ by country.
public sealed partial class AdsService
{
    /// <summary>
    /// Two to the power of 31. Limits are compared as limit &lt;= count, so a day's count does not
    /// get there.
    /// </summary>
    private const float NoLimit = 2147483648;
    /// <summary>
    /// In seconds, ten hours. It takes the place of a negative entry in a cooldown table.
    /// </summary>
    private const int LongestCooldown = 36000;

    /// <summary>
    /// Builds a new array on each call, so filling one table leaves the others alone.
    /// </summary>
    private static int[] Seven(int value) => [.. Enumerable.Repeat(value, 7)];

    private static readonly int[] plTypRewAdProb = Seven(100), plTypInterstitialProb = Seven(100), plTypAdinmoProb = Seven(100),
        plTypAudioMobProb = Seven(100), plTypNativeProb = Seven(100), plTypBannerProb = Seven(100);
    /// <summary>
    /// Adverts per day by player type: a negative entry lifts the limit, while 0 means it is
    /// reached before the first advert.
    /// </summary>
    private static readonly int[] adRewardsPlTyp1DayLimits = Seven(10), nativeAdPlTyp1DayLimits = Seven(10),
        bannerAdPlTyp1DayLimits = Seven(10), interstitialAdPlTyp1DayLimits = Seven(10), audioAdPlTyp1DayLimits = Seven(10);
    /// <summary>
    /// Seconds by player type: 0 is no wait and a negative entry is the longest one, the reverse of
    /// how the daily limits read a negative.
    /// </summary>
    private static readonly int[] interstitialAdCooldownSecs = Seven(10), nativeAdCooldownSecs = Seven(10),
        bannerAdCooldownSecs = Seven(10), audioAdCooldownSecs = Seven(10);
    private static readonly HashSet<string> rewAdLimitOffFeatures = [];
    /// <summary>
    /// Coefficients for Util.ComputeLinearPlusExpo. In the interstitial and native equations the
    /// element at index 4 is overwritten by Cooldown before each use, so a setting for it has no
    /// effect.
    /// </summary>
    private static float[] intersCooldownEq = [1200, -60, 0, 1, 0, 1200], nativeCooldownEq = [90, -1, 0, 1, 0, 90],
        intersCooldownDueToHCSpendEq = [0, 0, 0, 1, 0, 0], rewAdCooldownXpEq = [0, 0, 0, 1, 0, 0],
        rewAdCooldownPlTypEq = [0, 0, 0, 1, 0, 0];
    private static int firstInterstitialInSecs = 60, firstNativeInSecs, admobInterstitialCooldownDueToRewAdImp = 600,
        admobInterstitialCooldownDueToAudioAdImp = 600, probVideoUnityAds, probVideoAppoDeal;

    /// <summary>
    /// Equations and single numbers are handed over by ref and can be replaced as a whole. The
    /// tables are readonly fields, so new values have to be written into the arrays that already
    /// exist.
    /// </summary>
    private static void SetPacing(Json root, Json a)
    {
        var activation = a["AdmobInterstitialActivation"];
        Take(activation, "MinRequirement", ref admobInterstitialMinRequirement, 100);
        Take(activation, "CooldownDueToRewAd", ref admobInterstitialCooldownDueToRewAdImp, 60);
        Take(activation, "CooldownDueToAudioAd", ref admobInterstitialCooldownDueToAudioAdImp, 60);
        TakeEquation(activation, "CooldownDueToHCSpendEq", ref intersCooldownDueToHCSpendEq);
        TakeEquation(root["RewardVideo"], "CooldownSecsXpLvlEq", ref rewAdCooldownXpEq);
        TakeEquation(root["RewardVideo"], "CooldownSecsPlTypEq", ref rewAdCooldownPlTypEq);
        Take(a, "FirstInterstitialInSecs", ref firstInterstitialInSecs, 60);
        Take(a, "FirstNativeInSecs", ref firstNativeInSecs, 0);
        TakeEquation(a, "InterstitialCooldownEq", ref intersCooldownEq);
        TakeEquation(a, "NativeCooldownEq", ref nativeCooldownEq);

        Tables("PlayerTypeAdCooldownSecs", ("Interstitial", interstitialAdCooldownSecs), ("Native", nativeAdCooldownSecs),
            ("Banner", bannerAdCooldownSecs), ("Audio", audioAdCooldownSecs));
        Tables("PlayerTypeAdProb", ("RewardedAd", plTypRewAdProb), ("Interstitial", plTypInterstitialProb), ("BrandAd", plTypAdinmoProb),
            ("AudioMob", plTypAudioMobProb), ("Native", plTypNativeProb), ("Banner", plTypBannerProb));
        Tables("PlayerTypeAdDailyLimit", ("RewardedAd", adRewardsPlTyp1DayLimits), ("Native", nativeAdPlTyp1DayLimits),
            ("Banner", bannerAdPlTyp1DayLimits), ("Interstitial", interstitialAdPlTyp1DayLimits), ("Audio", audioAdPlTyp1DayLimits));

        void Tables(string node, params ReadOnlySpan<(string Key, int[] Table)> tables)
        {
            foreach (var (key, table) in tables) TakeTable(a[node], key, table);
        }
    }

    // ---- by the kind of player

    private static int OfPlayer(int[] table) => table[Math.Clamp(PlayerProgressService.GetPlayerTypeInt(), 0, table.Length - 1)];
    /// <summary>Without anybody who serves them there are none.</summary>
    private static float GetPlTypAdProb(int[] probArr) => Platform.Adverts.IsThere ? OfPlayer(probArr) : 0;
    /// <summary>
    /// An entry of 10 gives 10, 0 stays 0, and -1 gives NoLimit.
    /// </summary>
    private static float DailyLimit(int[] table) => OfPlayer(table) is >= 0 and var limit ? limit : NoLimit;
    /// <summary>
    /// An entry of 10 gives 10 and 0 stays 0, but -1 gives 36000.
    /// </summary>
    private static int GetPlTypCooldownSecs(int[] arr) => OfPlayer(arr) is >= 0 and var secs ? secs : LongestCooldown;

    /// <summary>
    /// Goes through GetPlTypAdProb, so it is 0 where the platform has no adverts, and
    /// RequestAdMobRewardedVideo then loads nothing.
    /// </summary>
    public static float GetPlTypRewardedAdProb() => GetPlTypAdProb(plTypRewAdProb);
    public static float GetPlTypInterstitialProb() => GetPlTypAdProb(plTypInterstitialProb);
    public static float GetPlTypBannerAdProb() => GetPlTypAdProb(plTypBannerProb);
    /// <summary>
    /// This one and the two below read their tables directly, so their answer does not depend on
    /// Platform.Adverts.IsThere.
    /// </summary>
    public static float GetPlTypBrandAdProb() => OfPlayer(plTypAdinmoProb);
    public static float GetPlTypAudioMobProb() => OfPlayer(plTypAudioMobProb);
    public static float GetPlTypNativeAdProb() => OfPlayer(plTypNativeProb);

    /// <summary>
    /// A feature on the list is exempt whatever the table says for the player's type.
    /// </summary>
    public static float GetPlTypAdReward1DayLimit(string featureName) =>
        rewAdLimitOffFeatures.Contains(featureName) ? NoLimit : DailyLimit(adRewardsPlTyp1DayLimits);
    public static float GetPlTypNativeAd1DayLimit() => DailyLimit(nativeAdPlTyp1DayLimits);
    public static float GetPlTypBannerAd1DayLimit() => DailyLimit(bannerAdPlTyp1DayLimits);
    public static float GetPlTypInterstitialAd1DayLimit() => DailyLimit(interstitialAdPlTyp1DayLimits);
    public static float GetPlTypAudioAd1DayLimit() => DailyLimit(audioAdPlTyp1DayLimits);

    public static int GetPlTypBannerAdCooldown() => GetPlTypCooldownSecs(bannerAdCooldownSecs);
    public static int GetPlTypAudioAdCooldown() => GetPlTypCooldownSecs(audioAdCooldownSecs);
    /// <summary>
    /// The count is the player's lifetime total, taken as 0 while there is no progress to read.
    /// </summary>
    public static int GetPlTypInterstitialAdCooldown() => Cooldown(interstitialAdCooldownSecs, intersCooldownEq,
        PlayerProgressService.Get()?.totalInterstitials ?? 0, firstInterstitialInSecs);
    public static int GetPlTypNativeAdCooldown() => Cooldown(nativeAdCooldownSecs, nativeCooldownEq,
        PlayerProgressService.Get()?.totalNativeAdImpressions ?? 0, firstNativeInSecs);

    /// <summary>Falls with each advert that was seen, down to what holds for the player; the first has a time of its own.</summary>
    private static int Cooldown(int[] table, float[] equation, int seen, int first)
    {
        // The player type can change between calls, so the table's value is put into the shared
        // equation anew each time. The equation therefore needs at least five elements.
        equation[4] = GetPlTypCooldownSecs(table);
        // Someone who has seen none and paid nothing waits the fixed first time, as does a player
        // without progress. With nothing seen but some money spent, the equation is used with 0
        // instead.
        return seen == 0 && PlayerProgressService.Get() is not { totalIAPSpend: > 0 } ? first
            : (int)Util.ComputeLinearPlusExpo(equation, seen);
    }

    /// <summary>For trying out, until settings come again.</summary>
    public static void SetPlayerTypeProbs(int prob)
    {
        foreach (var table in (int[][])[plTypRewAdProb, plTypInterstitialProb, plTypAdinmoProb, plTypAudioMobProb, plTypNativeProb,
            plTypBannerProb]) Array.Fill(table, prob);
    }

    /// <summary>
    /// The entries become 0 and not -1, because a negative one would turn into the ten-hour
    /// cooldown.
    /// </summary>
    public static void NoCooldowns()
    {
        initAfterGPTM = 0;
        foreach (var table in (int[][])[interstitialAdCooldownSecs, nativeAdCooldownSecs, audioAdCooldownSecs, bannerAdCooldownSecs])
            Array.Fill(table, 0);
    }

    // ---- by country

    /// <summary>
    /// A list of [country, number] pairs, in which "__" is every country. The last pair that fits counts, and -1 is no number.
    /// </summary>
    public static int GetCountrySpecificVal(string adProbKey, Json? jn, int defaultVal)
    {
        // A missing node or key is an ordinary case and gives the default without a report.
        if (jn is null or { IsMissing: true } || !jn.Has(adProbKey)) return defaultVal;
        var own = GetLocCountryCode();
        // -1 marks "nothing found", so a pair that itself carries -1 counts as absent and the next
        // choice applies.
        int general = -1, country = -1;
        foreach (var pair in jn[adProbKey].Items)
        {
            // A malformed pair is reported and skipped, and the pairs after it still count.
            if (pair is not { IsArray: true, Count: 2 } || !Util.TryParseInt(pair[1].AsText, out int value))
            {
                Refuse(adProbKey, pair);
                continue;
            }
            if (pair[0].AsText == "__") general = value;
            if (pair[0].AsText == own) country = value;
        }
        // The player's country wins over "__" wherever the two stand in the list. With
        // [["DE",5],["__",30]] a player in DE gets 5 and others get 30; with ["DE",-1] the player
        // in DE gets 30 too.
        return country != -1 ? country : general != -1 ? general : defaultVal;
    }

    /// <summary>
    /// Without settings, or without a fitting pair, the answer is 50.
    /// </summary>
    public static int GetAdProb(string adProbKey, Json? jnAppSettings) =>
        GetCountrySpecificVal(adProbKey, jnAppSettings?["AdsService"], 50);
    /// <summary>
    /// Keeps the result for GetVideoProb, which does not look at the settings itself, so a new
    /// setting shows there after this has run.
    /// </summary>
    public static void UpdateVideoProb(Json jn) => probVideoUnityAds = GetAdProb("RewardVideoProb_Android", jn);
    public static void UpdateVideoAppoDealProb(Json jn) => probVideoAppoDeal = GetAdProb("RewardVideoProbAppoDeal_Android", jn);
    public static int GetVideoProb() => probVideoUnityAds;
    public static int GetVideoAppoDealProb() => probVideoAppoDeal;
    /// <summary>
    /// Unlike the two video values, this is worked out from the current settings on each call.
    /// </summary>
    public static int GetNativeFBAdProb() => GetAdProb("NativeFBAdProb_Android", AppSettingsService.Get()?.GetJson());

    // ---- networks by one letter

    public static string GetAdImpressionEvCode(string adNetworkName, string adapterName, string formatCode) =>
        "i" + GetAdNwCode(adNetworkName) + GetAdNwAdapterCode(adapterName) + formatCode;
    /// <summary>
    /// "AdMob" with an adapter name containing "unity" and the format "R" gives "cAUR". Impressions
    /// differ by a leading "i" and shows by a leading "s".
    /// </summary>
    public static string GetAdClickEvCode(string adNetworkName, string adapterName, string formatCode) =>
        "c" + GetAdNwCode(adNetworkName) + GetAdNwAdapterCode(adapterName) + formatCode;
    public static string GetAdShowEvCode(string adNetworkName, string adapterName, string formatCode) =>
        "s" + GetAdNwCode(adNetworkName) + GetAdNwAdapterCode(adapterName) + formatCode;

    /// <summary>
    /// Searched from the top, and the first part found in the name wins, so a name with both
    /// "admob" and "facebook" is "A". Reordering the rows can change the codes.
    /// </summary>
    private static readonly (string Part, string Code)[] Networks =
    [
        ("admob", "A"), ("facebook", "F"), ("meta", "F"), ("audiencenetwork", "F"), ("unity", "U"), ("affiliate", "C"), ("audiomob", "D"),
        ("applovin", "P"),
    ];

    /// <summary>
    /// Differs from Networks: the entry for "A" needs the longer "admobadapter" and comes after
    /// those for "F" and "U", so a bare "AdMob" gives "?" here.
    /// </summary>
    private static readonly (string Part, string Code)[] Adapters =
    [
        ("facebook", "F"), ("meta", "F"), ("audiencenetwork", "F"), ("unity", "U"), ("admobadapter", "A"), ("audiomob", "D"),
        ("applovin", "P"), ("vungle", "V"), ("liftoff", "V"), ("pangle", "N"), ("mintegral", "M"),
    ];

    public static string GetAdNwCode(string? adNetworkName) => CodeOf(adNetworkName, Networks);
    public static string GetAdNwAdapterCode(string? adapterName) => CodeOf(adapterName, Adapters);

    /// <summary>
    /// Upper and lower case are alike. A null name matches nothing and ends as "?", like an unknown
    /// one.
    /// </summary>
    private static string CodeOf(string? name, (string Part, string Code)[] table)
    {
        foreach (var (part, code) in table)
            if (name?.Contains(part, StringComparison.OrdinalIgnoreCase) == true) return code;
        return "?";
    }

    /// <summary>
    /// The list holds letters, not names. An empty adapter name is never discarded, even if the
    /// list contains "?".
    /// </summary>
    public static bool DiscardAdapter(string adapterName, List<string> adaptersToDiscard) =>
        adapterName.Length > 0 && adaptersToDiscard.Contains(GetAdNwAdapterCode(adapterName));
    public static bool DiscardIfDontPreload(string adapterName) => DiscardAdapter(adapterName, adaptersToDiscardIfDontPreload);
    public static bool IsAdmobAdapter(string name) => name.Length > 0 && GetAdNwAdapterCode(name) == "A";
}
