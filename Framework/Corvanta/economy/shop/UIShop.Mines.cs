namespace DuridaRuvir;

// Which mines are shown, and which of them is the one to press.
public sealed partial class UIShop
{
    private const float MineGap = 16;

    private void ShowMines()
    {
        float left = 0;
        foreach (var item in mines)
        {
            bool open = OpenMines.Any(m => m.name == item.collectorName);
            item.Node.SetActive(open);
            if (!open) continue;
            if (SellsPacks) item.Node.At(0, left);
            else item.Node.At(left, 0);
            left += (SellsPacks ? UIShopItemMine.SmallHeight : UIShopItemMine.Width) + MineGap;
        }
        // One alone stands in the middle.
        if (!SellsPacks) goMines.At(640 - (left - MineGap) / 2, 112);
        ShowStocks();
    }

    private bool cameForMine;

    private void ShowStocks()
    {
        foreach (var item in mines)
            if (item.Node.ActiveSelf) item.UpdateUI();
    }

    /// <summary>
    /// Keys start on the mine that the player was sent to. Otherwise on the fuller one, which is also the yellow one; a store has a yellow
    /// button of its own.
    /// </summary>
    /// <param name="goesOn">Has just emptied one.</param>
    private void LeadToMine(bool goesOn = false)
    {
        UIShopItemMine? main = null, wanted = mines.Find(static m => m.collectorName == strScrollTo && m.Node.ActiveSelf);
        foreach (var item in mines)
            if (item.Node.ActiveSelf && item.btnCollect.Interactable && (main is null || item.PartFull > main.PartFull)) main = item;
        if (wanted is not null) strScrollTo = "";
        cameForMine = wanted is { btnCollect.Interactable: true };
        if (cameForMine) main = wanted;
        else if (SellsPacks && !goesOn) return;
        var first = main?.btnCollect ?? btnOut;
        if (!SellsPacks) first.Lead([btnOut, .. mines.Select(static m => m.btnCollect)]);
        first.TakeFocus();
    }

    /// <summary>Its card, while it is open.</summary>
    public UIShopItemMine? GetMine(string collectorName) =>
        mines.Find(m => m.collectorName == collectorName && m.Node.ActiveInTree);

    protected override void OnShown() => ticking = Run(corTick());

    protected override void OnHidden()
    {
        base.OnHidden();
        ticking.Stop();
    }

    private async Routine corTick()
    {
        while (true)
        {
            await Wait.RealSeconds(1);
            ShowStocks();
            ShowGifts();
            ShowTimeLeft();
        }
    }

    /// <summary>What was collected is in the purse; another mine may be the fuller one now.</summary>
    internal void OnCollected()
    {
        LeadToMine(goesOn: true);
    }
}
