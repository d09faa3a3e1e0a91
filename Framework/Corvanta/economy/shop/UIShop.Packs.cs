namespace DuridaRuvir;

public sealed partial class UIShop
{
    /// <summary>Diamonds can be bought here.</summary>
    public static bool SellsPacks => IAPPackService.HasStore;

    /// <summary>Percent more with the next purchase in this visit: an advert that led here promised it.</summary>
    public static int instantPercentMore { get; set => field = value is >= 0 and <= 100 ? value : 0; }

    private UIShopPacks? packs;

    private void ShowPacks() => packs?.UpdateUI(besideMines: OpenMines.Any(), hasFocus: !cameForMine);

    private void ShowTimeLeft()
    {
        if (packs?.ShowTimeLeft() == false) ShowPacks();
    }

    /// <summary>Back first ends the waiting for the store. An offer of this visit is not given up unasked.</summary>
    private void OnBtnBack()
    {
        if (Checkout.StopWaiting()) return;
        if (instantPercentMore < 1) DoClose();
        else
            DialogService.Get().ShowMessge(Loc("InstantOfferShopCloseMsgTitle"), Loc("InstantOfferShopCloseMsgBody"),
                MessageBoxType.YesNoCancel, r =>
                {
                    if (r == MessageResponse.Yes) TimerService.Get()?.ExecuteOnNextUpdate(DoClose);
                });
    }
}
