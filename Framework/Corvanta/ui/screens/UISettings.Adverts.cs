namespace DuridaRuvir;

// Adverts that nobody asked for, and whether they may be personal. Where there are none, there are no rows.
public sealed partial class UISettings
{
    private CheckBox? chkAds;
    private Purchase? adsToggle;

    private void OnBtnAds()
    {
        if (UpgradesService.Get() is not { } upgrades) return;
        if (upgrades.IsAdsTogglePurchased()) SetAds(!UserSettings.Ads);
        else if (Platform.Store.IsThere) Ask("msgAdsToggleBody", GoToShop);
        else Ask("msgAdsToggleHC", TryAdsTogglePurchase, LocNum(upgrades.GetAdsTogglePurchaseCost()));
        // It goes over only when it is paid for.
        UpdateAllUI();

        static void Ask(string body, Action yes, string price = "") =>
            DialogService.Get().ShowMessge(Loc("Ads Toggle"), Util.FormatUI(Loc(body), price), MessageBoxType.YesNoCancel, null, null,
                bYesPays: price.Length > 0, callback: answer =>
                {
                    if (answer == MessageResponse.Yes) TimerService.Get()?.DelayedCall_SecsRealTime(0.2f, yes);
                });
    }

    private void SetAds(bool on)
    {
        UserSettings.Ads = on;
        AdsService.OnAdsSettingChanged();
        UpdateAllUI();
    }

    /// <summary>Any purchase there brings the switch along.</summary>
    private void GoToShop()
    {
        Hide(false);
        UIShop.LoadAndShow(null, "AdsToggle", () =>
        {
            Show();
            if (UpgradesService.Get()?.IsAdsTogglePurchased() == true) SetAds(false);
        });
    }

    private void TryAdsTogglePurchase()
    {
        adsToggle ??= new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Referer = "AdsToggle", KeepsScreen = true,
            Price = static () => UpgradesService.Get()!.GetAdsTogglePurchaseCost(),
            TakesPrice = static () => UpgradesService.Get()!.PurchaseAdsToggle(),
            Paid = _ => SetAds(false),
        };
        adsToggle.Buy();
    }

    /// <summary>The network's own form goes before ours: it is the one that the law knows.</summary>
    private void OnBtnRelevantAds()
    {
        if (AdsService.AdmobConsentButtonRequired()) AdsService.ShowPrivacyOptionsForm();
        else GoTo(() => GDPRScreen2.LoadAndShow(this));
    }
}
