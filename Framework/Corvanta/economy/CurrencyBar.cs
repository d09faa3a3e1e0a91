namespace DuridaRuvir;

/// <summary>
/// The balances that come down over a screen while coins, diamonds and stamina fly to them. It only shows: whoever pays credits the
/// accounts. Places are those of the canvas, as a widget's node gives them.
/// </summary>
public sealed partial class CurrencyBar : Component, Spot.Guest
{
    public static CurrencyBar? inst;
    public static CurrencyBar? Inst => inst.OrNull();

    /// <summary>Icons on their way; the bar stays until they have landed.</summary>
    private int nFlysInProgress;

    public static void Load()
    {
        if (!inst.Exists()) inst = Resources.Instantiate("Prefabs/UIRootCurrencyBar")?.GetBelow<CurrencyBar>();
    }

    protected override void WhenDestroyed() => inst = null;

    // ---- balances

    public static int Balance(eCurrency currency) => currency switch
    {
        eCurrency.HC => CommodityService.GetHCBalance(),
        eCurrency.SC1 => CommodityService.GetSC1Balance(),
        _ => EnergyService.Get()?.GetBalance() ?? 0,
    };

    /// <summary>0 means no limit.</summary>
    public static int Capacity(eCurrency currency) => currency switch
    {
        eCurrency.HC => CommodityService.GetHCCapacity(),
        eCurrency.SC1 => CommodityService.GetSC1Capacity(),
        _ => EnergyService.Get()?.GetCapacity() ?? 0,
    };

    /// <summary>Writes an amount with its fill bar onto a plate. Without a balance it is the current one.</summary>
    public static void UpdateVal(eCurrency currency, CurrencyPlate? plate, int nAdd = 0, int bal = -1)
    {
        if (!plate.Exists()) return;
        int v = (bal < 0 ? Balance(currency) : bal) + nAdd, capacity = Capacity(currency);
        plate.Amount.Text = Said(currency, v);
        plate.Full = v / (float)Math.Max(1, capacity);
    }

    public static void UpdateHCVal(CurrencyPlate? plate, int nAdd = 0, int bal = -1) => UpdateVal(eCurrency.HC, plate, nAdd, bal);
    public static void UpdateSCVal(CurrencyPlate? plate, int nAdd = 0, int bal = -1) => UpdateVal(eCurrency.SC1, plate, nAdd, bal);
    public static void UpdateEnergyVal(CurrencyPlate? plate, int nAdd = 0, int bal = -1) => UpdateVal(eCurrency.Energy, plate, nAdd, bal);

    /// <summary>What a plate says of an amount, at rest and while it counts: stamina is "Empty" and "Full" at its ends.</summary>
    public static string Said(eCurrency currency, int amount) => currency != eCurrency.Energy ? Written(amount)
        : amount == 0 ? Loc("Empty") : amount >= Capacity(currency) ? Loc("Full") : Written(amount);

    private static readonly NumberFormatInfo Grouped = new() { NumberGroupSeparator = "\u00A0" };

    /// <summary>"3 180", in the digits of the player's language.</summary>
    public static string Written(long amount) => Localization.LocalizeNumber(amount, "#,0", Grouped);
    /// <summary>The same, with what it has behind the point: "1.25".</summary>
    public static string Written(float v) =>
        v == MathF.Floor(v) ? Written((long)v) : LocNum(v.ToString("0.####", CultureInfo.CurrentCulture));

    // ---- coming and going

    public bool IsShowing() => canvas.Visible && twBar.IsForwards;
    public bool IsHiding() => canvas.Visible && !twBar.IsForwards;
    public bool IsCollectionInProgress() => nFlysInProgress > 0;

    /// <summary>Slides in with these balances; -1 is the current one.</summary>
    public async Routine corShow(int hcBal, int sc1Bal, int energyBal)
    {
        AdsService.HideBannerIfTop();
        if (IsShowing()) return;
        ShowBalances(hcBal, sc1Bal, energyBal);
        if (!canvas.Visible)
        {
            Spot.Corner.Clear();
            Spot.Corner.Take(canvas.Node, this);
            foreach (var (currency, plate) in plates) plate.Node.SetActive(Wallet.BelowBar?.Has(currency) != false);
        }
        canvas.Visible = true;
        twBar.Play();
        if (TakesPlace) twBar.ToEnd();
        else await Wait.For(twBar);
    }

    /// <summary>Says what the accounts hold, without waiting for what still flies.</summary>
    public void ShowBalances(int hcBal = -1, int sc1Bal = -1, int energyBal = -1)
    {
        UpdateHCVal(PlateOf(eCurrency.HC), 0, hcBal);
        UpdateSCVal(PlateOf(eCurrency.SC1), 0, sc1Bal);
        UpdateEnergyVal(PlateOf(eCurrency.Energy), 0, energyBal);
        foreach (var (currency, balance) in (ReadOnlySpan<(eCurrency, int)>)[(eCurrency.HC, hcBal), (eCurrency.SC1, sc1Bal),
            (eCurrency.Energy, energyBal)])
            shown[currency] = balance < 0 ? Balance(currency) : balance;
    }

    /// <summary>The page shows the same purse at the same place, and nothing covers it: nobody sees that it is another one.</summary>
    private static bool TakesPlace => Wallet.BelowBar is not null && !DialogService.Get().IsDialogActive();

    /// <summary>Slides out, unless icons are on their way.</summary>
    public async Routine corHide()
    {
        // What came last has made its plate jump.
        if (TakesPlace) await Wait.RealSeconds(BumpSecs);
        if (nFlysInProgress > 0 || !canvas.Visible) return;
        if (TakesPlace)
        {
            canvas.Visible = false;
            // On another page it slides in again.
            twBar.ToStart();
            Wallet.BelowBar!.ComeBack();
            return;
        }
        twBar.Play(forwards: false);
        await Wait.For(twBar);
        if (nFlysInProgress == 0 && IsHiding()) canvas.Visible = false;
    }

    /// <summary>Slides out once the last icon has landed.</summary>
    public void HideWhenDone() => Run(corHideWhenDone());
    void Spot.Guest.GiveWay() => HideWhenDone();

    private async Routine corHideWhenDone()
    {
        for (double end = Time.RealTime + 5; nFlysInProgress > 0 && Time.RealTime < end;) await Wait.NextFrame;
        await corHide();
    }
}
