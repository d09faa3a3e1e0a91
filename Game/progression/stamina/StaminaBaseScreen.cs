namespace DuridaRuvir;

/// <summary>Sells stamina: the whole bar or a part of what is missing. The more is missing, the dearer.</summary>
public abstract partial class StaminaBaseScreen : BaseScreenWithRewardedAd, EnergyService.Observer
{
    protected Label lblAutoRefill = null!, lblRefillDiamondCost = null!, lblRefillPercentDiamondCost = null!, lblPercent = null!,
        lblVideoPercent = null!;
    protected Button btnSpendDiamonds = null!, btnSpendDiamondsPercent = null!, btnVideo = null!;
    protected EffectiveUsageCount effUsageCountUI = null!;

    private Purchase full = null!, partial = null!;
    private bool hasAdded;

    private static EnergyService? Energy => EnergyService.Get();
    private static int RefillPercent => AppSettingsService.GetIntVal("Energy.RefillPercent", 20, false);
    private static int Missing => Energy is { } e ? Math.Max(0, e.GetCapacity() - e.GetBalance()) : 0;
    private static int PartOfMissing => RefillPercent * Missing / 100;
    private static int PartPercent => Energy is { } e ? PartOfMissing * 100 / e.GetCapacity() : 0;

    /// <summary>Shows how full the bar is now and would be after each offer, 0 to 1.</summary>
    protected abstract void ShowLevels(int balance, int capacity, float now, float afterPart, float afterVideo);

    /// <summary>Shows the best way on.</summary>
    /// <param name="offer">What the player can pay; null when that is nothing.</param>
    /// <param name="hasTip">The coach has something to say. Once something was added, going on comes first.</param>
    protected abstract void Lead(Button? offer, bool hasTip);

    protected override void Wake()
    {
        full = Sells(static () => 100, static () => Missing);
        partial = Sells(static () => RefillPercent, static () => PartPercent > 0 ? PartOfMissing : 0);
        base.Wake();

        // What would add nothing costs nothing, and its button is off.
        Purchase Sells(Func<int> percent, Func<int> amount) => new()
        {
            Screen = this, Currency = eCurrency.HC, Referer = "Stamina", Source = "RefillStamina", KeepsScreen = true,
            Price = () => amount() > 0 ? GetRefillDiamondCost(out _, percent()) : 0,
            Paid = _ => Refill(amount()),
        };
    }

    public override void Show()
    {
        base.Show();
        DrawVideoOffer();
        hasAdded = false;
        UpdateUI();
    }

    void EnergyService.Observer.OnBalanceUpdated() => UpdateUI();

    /// <summary>The price of a share of the time that the bar still needs.</summary>
    private int GetRefillDiamondCost(out int secs, int percent)
    {
        secs = (int)((float)percent * (Energy?.GetSecsLeftToAutoFill() ?? 0) / 100);
        if (secs <= 0 || UpgradesService.Get() is not { } upgrades) return 0;
        float scale = AppSettingsService.GetFloatVal("Energy.SecsToDiamondsMultiplier", 3, false);
        return effUsageCountUI.WithSurcharge((int)MathF.Ceiling(scale * upgrades.ConvetResourcesToDiamonds(secs, 0, 0)));
    }

    public override void UpdateUI()
    {
        if (!Node.ActiveInTree || Energy is not { } energy) return;
        effUsageCountUI.UpdateUI(null, "Energy");
        int balance = energy.GetBalance(), capacity = energy.GetCapacity(), price = full.Price(), partPrice = partial.Price();
        GetRefillDiamondCost(out int secs, 100);
        lblAutoRefill.textLoc = secs > 0 ? Util.FormatUI(Loc("WillAutoRefill"), UtilExt.ConvertSecondsToReadableTime(secs)) : Loc("Full");
        lblRefillDiamondCost.Text = CurrencyBar.Written(price);
        btnSpendDiamonds.Interactable = price > 0;
        lblRefillPercentDiamondCost.Text = CurrencyBar.Written(partPrice);
        btnSpendDiamondsPercent.Interactable = partPrice > 0;
        ShowPercent(lblPercent, PartPercent);
        ShowVideoOffer();
        Lead(full.IsCovered ? btnSpendDiamonds : partial.IsCovered ? btnSpendDiamondsPercent : null,
            !hasAdded && VideoPiece.ActiveSelf && btnVideo.Interactable);
        ShowLevels(balance, capacity, energy.GetBalanceSlider(), (float)(balance + PartOfMissing) / capacity,
            energy.GetBalanceSlider() + VideoPercent / 100f);
    }

    /// <summary>"of 60"; gifts may go beyond it, and then it would be untrue.</summary>
    protected static string OutOf(int balance, int capacity) => balance > capacity ? "" : Util.FormatUI(Loc("ofN"), LocNum(capacity));

    /// <summary>"Add 12%"</summary>
    protected virtual void ShowPercent(Label label, int percent) => label.textLoc = Util.FormatUI(Loc("staminaAdd"), LocNum(percent));

    protected void OnBtnSpendDiamonds() => full.Buy();
    protected void OnBtnSpendDiamondsPercent() => partial.Buy();
    protected void OnBtnStaminaTip() => Util.ShowStaminaToolTip();

    private void Refill(int amount)
    {
        if (amount <= 0) return;
        hasAdded = true;
        Energy?.AddEnergy(amount, "RefillStamina_DiamondsSpent");
        effUsageCountUI.CountUse();
        UpdateUI();
    }
}
