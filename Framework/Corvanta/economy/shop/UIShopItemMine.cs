/*
 * Shows the state of one mine and moves its stock into the purse. UpdateUI reads the mine anew at
 * each call, and the shop calls it every second while the card is active. A press on Collect takes
 * what fits, saves, and only then starts two routines: corSink lowers bar, heap and number on the
 * card, corFly brings the amount to the currency bar. While the first runs, the flag sinking keeps
 * UpdateUI from writing over its numbers.
 */
namespace DuridaRuvir;

/// <summary>The card of a mine: what lies in it, when there is more, and the way into the purse.</summary>
public sealed partial class UIShopItemMine : Component
{
    private const float SinkSecs = 0.45f;

    private readonly CurrencyBarFlyConfig flyConfig = new();
    public string collectorName = "";
    public eCurrency currencyType;

    /// <summary>New settings replace the mine.</summary>
    private Collector? Mine => CollectorService.Get()?.GetCollector(collectorName);

    /// <summary>0 to 1.</summary>
    public float PartFull => Mine is { capacity: > 0 } m ? Math.Clamp(m.currCount / (float)m.capacity, 0, 1) : 0;

    public void UpdateUI()
    {
        if (Mine is not { } mine) return;
        btnCollect.Interactable = mine.currCount > 0;
        btnUpgrade.Node.SetActive(UpgradesService.Get() is { } s && s.HasUpradable(collectorName + "Capacity")
            && s.GetUpradable(collectorName + "Capacity")!.IsUnlocked());
        // The buttons above follow the mine even during the sinking; number, time and level wait
        // for corSink, which calls this again at its end.
        if (sinking) return;
        lblAmt.Text = CurrencyBar.Written(mine.currCount);
        lblOf.Text = Util.FormatUI(Loc("ofN"), CurrencyBar.Written(mine.capacity));
        // The order matters: a full mine says so first, and one with zero seconds per generation
        // has no time to tell.
        lblAvailableIn.textLoc = mine.IsFull() ? Loc("mineFull") : mine.secsPerGeneration == 0 ? ""
            : Util.FormatUI(Loc("collectorAnotherAvailableIn"),
                UtilExt.ConvertSecondsToReadableTime(Math.Max(0, mine.GetSecsLeftToNextGen()), bShortStrings: true, depth: 3));
        ShowLevel(PartFull);
    }

    private void ShowLevel(float part)
    {
        bar.Value = part;
        picture?.Full = part;
    }

    private void OnBtnUpgrade() => UtilExt.OnBtnUpgradeShopItemMine(currencyType);

    private void OnBtnInfo()
    {
        if (Mine is not { } mine) return;
        DialogService.Get().ShowMessge(Loc(Name(currencyType)),
            Util.FormatUI(Loc("infoMineDesc"), CurrencyBar.Written(mine.capacity), CurrencyBar.Written(mine.aDay)), MessageBoxType.OK);
    }

    private static string Name(eCurrency currency) => currency == eCurrency.SC1 ? "Gold Mine" : "Gem Mine";

    /// <summary>What fits into the purse. It is the player's before it flies.</summary>
    private void OnBtnCollect()
    {
        if (Mine is not { currCount: > 0 } mine) return;
        // Read before Collect, as both routines need the numbers from before it to count from.
        int stock = mine.currCount, balance = CurrencyBar.Balance(currencyType), capacity = CurrencyBar.Capacity(currencyType);
        // A capacity of 0 or less sets no limit. With capacity 100, balance 90 and stock 30 the
        // room is 10, so 10 are asked for and the rest stays in the mine.
        int room = capacity > 0 ? capacity - balance : stock;
        if (room <= 0)
        {
            if (currencyType == eCurrency.SC1) CommodityService.ShowCommodityFullSC1();
            else CommodityService.ShowCommodityFullHC();
            Node.GetAbove<UIShop>()?.LeadOut();
            return;
        }
        int n = mine.Collect(Math.Min(room, stock));
        // Collect tells how much it really took; for nothing there is neither a save nor a flight.
        if (n == 0) return;
        btnCollect.Interactable = mine.currCount > 0;
        PlayerProgressService.SaveNow();
        Run(corSink(stock, stock - n));
        TimerService.Get()?.Run(corFly(n, balance, capacity));
        Node.GetAbove<UIShop>()?.OnCollected();
    }

    /// <summary>Heap and number sink together.</summary>
    private async Routine corSink(int from, int to)
    {
        float full = bar.Value;
        SoundList.PlaySoundVariation("Mine-" + currencyType);
        sinking = true;
        lblAmt.CountTo(to, from, SinkSecs, written: CurrencyBar.Written);
        for (float f = 0; f < 1;)
        {
            f = Math.Min(1, f + Time.UnscaledDeltaTime / SinkSecs);
            // PartFull is read in each frame, so the level ends where the mine then stands, even
            // if it has produced meanwhile. From 0.8 to 0.2 it is at 0.5 halfway.
            ShowLevel(full + (PartFull - full) * f);
            await Wait.NextFrame;
        }
        sinking = false;
        UpdateUI();
    }

    /// <summary>
    /// If corSink is cut short with the card, it never clears the flag itself, and UpdateUI would
    /// stay blocked at the next visit.
    /// </summary>
    protected override void WhenDisabled() => sinking = false;

    /// <summary>Ends also when the shop has closed.</summary>
    private async Routine corFly(int n, int balance, int capacity)
    {
        if (CurrencyBar.Inst is not { } purse) return;
        var from = picture?.Rim ?? sprCurrency.Node.TransformPoint(new Vector3(sprCurrency.LocalRect.Center, 0));
        await purse.corBringHome(currencyType, n, balance, capacity, from, flyConfig);
    }
}
