namespace DuridaRuvir;

/// <summary>
/// Stamina, diamonds and coins at the top of a menu, with the way to the shop. A balance that changed bumps and counts to its new value.
/// </summary>
public sealed partial class MenuCurrencyUI : Component
{
    private sealed class Entry
    {
        public required eCurrency Currency;
        public required CurrencyPlate Plate;
        public int Balance, Capacity;
        public Routine Counting;
    }

    private const float LowStamina = 0.2f, CountSecs = 0.3f;

    private bool initialised;

    protected override void WhenEnabled()
    {
        if (PlayerProgressService.IsInitialized()) InitUI();
    }

    /// <summary>Shows the balances as they are.</summary>
    public void InitUI()
    {
        initialised = true;
        foreach (var e in entries)
        {
            e.Counting.Stop();
            CurrencyBar.UpdateVal(e.Currency, e.Plate);
            (e.Balance, e.Capacity) = (CurrencyBar.Balance(e.Currency), CurrencyBar.Capacity(e.Currency));
        }
        UpdateUIShopPlus();
    }

    /// <summary>Stamina as it is, where it is in use; a refill is offered when little is left.</summary>
    public void UpdateEnergyUI()
    {
        if (EnergyService.Get() is not { } energy) return;
        var e = entries.Find(static e => e.Currency == eCurrency.Energy)!;
        e.Plate.Node.SetActive(energy.IsEnabled());
        bool low = bCanRefill && energy.GetBalance() < LowStamina * energy.GetCapacity();
        btnEnergyPlus.Node.SetActive(low);
        // From the plate no arrow would lead to what lies on it.
        e.Plate.Node.Need<Button>().SkipFocus = low;
        if (e.Counting.IsRunning) return;
        CurrencyBar.UpdateVal(e.Currency, e.Plate);
        (e.Balance, e.Capacity) = (energy.GetBalance(), energy.GetCapacity());
    }

    public void UpdateUIShopPlus()
    {
        btnShop.Node.SetActive(UIShop.HasCards);
        int n = UIShop.GetNotificationCount();
        shopBadge.Text = n > 0 ? LocNum(n) : "";
        int more = IAPPackService.Get()?.GetBestPercentExtraOffer() ?? 0;
        goHighlightShopBtn.SetActive(more > 0);
        if (more > 0) lblMore.textLoc = Util.FormatUI(Loc("PercentMore"), LocNum(more));
    }

    /// <summary>Counts from what was shown last to the balances of now.</summary>
    public void UpdateUI()
    {
        if (!ActiveAndEnabled || !PlayerProgressService.IsInitialized()) return;
        if (!initialised)
        {
            // The menu was built before the progress was there: nothing to count from.
            InitUI();
            return;
        }
        UpdateUIShopPlus();
        foreach (var e in entries)
        {
            var (balance, capacity) = (CurrencyBar.Balance(e.Currency), CurrencyBar.Capacity(e.Currency));
            if ((balance, capacity) == (e.Balance, e.Capacity)) continue;
            e.Counting.Stop();
            e.Counting = Run(corAnimateToCurrBalance(e.Currency, e.Plate, e.Balance, balance, e.Capacity, capacity));
            (e.Balance, e.Capacity) = (balance, capacity);
        }
    }

    private static async Routine corAnimateToCurrBalance(eCurrency currency, CurrencyPlate plate, int valPrev, int val, int capacityPrev,
        int capacity)
    {
        for (float f = 0; f < 1;)
        {
            f = Math.Min(1, f + Time.UnscaledDeltaTime / CountSecs);
            double shown = valPrev + ((double)val - valPrev) * f, room = capacityPrev + ((double)capacity - capacityPrev) * f;
            plate.Amount.Text = CurrencyBar.Said(currency, (int)Math.Round(shown));
            if (room > 0) plate.Full = (float)(shown / room);
            await Wait.NextFrame;
        }
        plate.Amount.Bump();
    }

    private void OnBtnStaminaTip() => Util.ShowStaminaToolTip();
    private void OnBtnDiamondsTip() => ShowTip("tlTipHC", eCurrency.HC);
    private void OnBtnCoinsTip() => ShowTip("tlTipSC", eCurrency.SC1);

    private static void ShowTip(string key, eCurrency currency)
    {
        int capacity = CurrencyBar.Capacity(currency);
        if (Button.LastClicked is { } at)
            UIToolTip.Show(Util.FormatUI(Loc(key), CurrencyBar.Written(CurrencyBar.Balance(currency)),
                capacity == 0 ? "-" : CurrencyBar.Written(capacity)), at);
    }
}
