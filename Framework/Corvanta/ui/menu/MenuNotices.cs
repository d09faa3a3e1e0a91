namespace DuridaRuvir;

/// <summary>What any game may have to say or to ask in its menus, the most urgent first.</summary>
public static class MenuNotices
{
    public static IReadOnlyList<Func<BaseScreen, bool>> All { get; } =
    [
        static _ => AccountQuestions.TryLeaveFacebook(),
        static _ => TryForceUpdate(),
        static _ => Util.TryShowRatemePrompt(null),
        TryAskCountry,
        TryAskConsent,
        static _ =>
        {
            GDPRScreen2.RequestATTAuthIfPersonalizedAdsSet();
            return false;
        },
        static _ => TryReturnAdsToggle(),
        static _ => FacebookService.Get()?.StartValidateFBID() == true
            || UtilExt.IsNetworkReachable() && GoogleService.Get()?.StartValidateID() == true,
        static _ => SignInInvitation.TryShow(),
        static _ => PlayerProgressService.IsSettled && MenuRewards.TryCollectInvitesConnectedReward(),
        static _ => PlayerProgressService.IsSettled && MenuRewards.ProcessNativeAdImpressionsReward(),
        static _ => NotificationsService.Get()?.TryRequestPermission() == true,
    ];

    /// <summary>Enough was played for this notice, and the lesson that it waits for is done.</summary>
    public static bool IsTimeFor(string notice) =>
        Util.GetTotalStat1() >= AppSettingsService.GetIntVal("PopupMessages.ShowAfterStat1Total." + notice, 0, false)
        && (LessonBefore(notice) is not { Length: > 0 } lesson || Util.IsTutorialCompleted(lesson));

    public static string LessonBefore(string notice) =>
        AppSettingsService.GetStringVal("PopupMessages.ShowAfterCompletingTutorialKey." + notice, "", false);

    // ---- an update without which nothing goes on

    /// <summary>As long as the old version may no longer play, the question comes back after every look into the store.</summary>
    private static bool TryForceUpdate()
    {
        if (!UtilExt.ForceUpdate()) return false;
        DialogService.Get().ShowMessge(Loc("Update"), Loc("msgUpdateBody"), MessageBoxType.OK,
            static _ => Util.ExecuteOnNextUpdate(GotoUpdateApp));
        return true;
    }

    private static void GotoUpdateApp()
    {
        UtilExt.GoToAppStoreListing("ForceUpdate");
        TryForceUpdate();
        UtilExt.GA_LogEvent("ForceUpdate", Util.GetVersion(), evCode: "FrUp");
    }

    // ---- the country

    /// <summary>Whoever has played a little plays for a country, and says for which.</summary>
    private static bool TryAskCountry(BaseScreen menu)
    {
        if (PlayerProgressService.Get()?.GetCountrySet() is { Length: > 0 } || !IsTimeFor("CountrySelect")) return false;
        menu.Hide(false);
        UICountrySelect.SetData(selectionOptional: false);
        UICountrySelect.LoadAndShow(menu);
        return true;
    }

    /// <summary>Only where adverts could be chosen in person.</summary>
    private static bool TryAskConsent(BaseScreen menu)
    {
        if (!GDPRScreen2.ShouldAsk || !IsTimeFor("GDPRScreen")) return false;
        menu.Hide(false);
        GDPRScreen2.LoadAndShow(menu);
        return true;
    }

    // ---- adverts that were switched off for diamonds

    /// <summary>
    /// Any purchase switches adverts off for good, so the diamonds come back. Without a store nobody could make one, and the player keeps
    /// what was paid for.
    /// </summary>
    private static bool TryReturnAdsToggle()
    {
        if (!Platform.Store.IsThere || UpgradesService.Get() is not { bAdsTogglePurchased: true } upgrades
            || PlayerProgressService.Get()?.totalIAPSpend > 0 || !PlayerProgressService.IsSettled) return false;
        int diamonds = upgrades.GetAdsTogglePurchaseCost();
        CommodityService.CreditHC(diamonds, "AdsToggPurReturn");
        upgrades.ClearAdsTooglePurchasedUsingHCFlag();
        UserSettings.Ads = true;
        PlayerProgressService.SaveNow();
        var price = IAPPackService.GetLowestPricedPack()?.PriceStringLocalized is { Length: > 0 } text ? text : "$1";
        DialogService.Get().ShowMessge(Loc("Ads Toggle"), Util.FormatUI(Loc("msgAdsToggPurReturn"), LocNum(diamonds), price),
            MessageBoxType.OK);
        UtilExt.GA_LogEvent("MenuScreen", "AdsToggPurReturnMsgShown", Util.ToString(CommodityService.GetHCBalance()),
            fullName: "MenuScreenAdsToggPurReturnMsgShown", evCode: "APRS");
        return true;
    }
}
