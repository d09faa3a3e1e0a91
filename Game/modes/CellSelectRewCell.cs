/*
 * Puts a randomly picked reward on one cell of the goal grid and pays it out. Init gets the cell's
 * index, or -1 for none, and keeps the pick in tRew, which decides currency, icon and amount.
 * corTryCollectRew then pays through RewardPayment and hands itself over as the piece;
 * corCollectRew and corWasteRew hide the cell and animate the amount at the currency bar.
 */
namespace DuridaRuvir;

/// <summary>A cell that pays coins or diamonds to whoever stops on it, whatever becomes of the kick.</summary>
public sealed class CellSelectRewCell : Component, IRewardPiece
{
    public CurrencyBarFlyConfig flyConfig = new();
    public Sprite sprHC = null!, sprSC1 = null!;
    public Label lblAmt = null!;
    /// <summary>
    /// Null while no cell pays; Currency, Icon and Balance need it set.
    /// </summary>
    private (int type, int amount)? tRew;

    /// <summary>
    /// Type 1 is SC1, any other number HC.
    /// </summary>
    private eCurrency Currency => tRew!.Value.type == 1 ? eCurrency.SC1 : eCurrency.HC;
    private Node Icon => (Currency == eCurrency.SC1 ? sprSC1 : sprHC).Node;

    public void Reset() => Node.SetActive(false);

    public void Init(int indxRewCell, GoalGrid grid, List<(int type, int amount)>? rewCellRewards)
    {
        // Cleared before the early return, or a ring without a reward could still pay the previous
        // one.
        tRew = null;
        Node.SetActive(indxRewCell != -1);
        if (indxRewCell == -1) return;
        grid.Place(Node, indxRewCell);
        tRew = rewCellRewards!.PickRandom();
        lblAmt.Text = LocNum(tRew.Value.amount);
        sprHC.Node.SetActive(Currency == eCurrency.HC);
        sprSC1.Node.SetActive(Currency == eCurrency.SC1);
    }

    /// <summary>The player has the money in the frame of his choice; then it is shown.</summary>
    public async Routine corTryCollectRew()
    {
        if (tRew is not { } rew) return;
        // Not awaited, so the payment does not wait for the bar to appear.
        if (CurrencyBar.inst.OrNull() is { } bar) _ = bar.Run(bar.corShow(-1, -1, -1));
        int before = Balance();
        await RewardPayment.corPay(Currency, rew.amount, "RewCell", this, () =>
        {
            // Counts the real gain: a balance going from 100 to 150 adds 50, an unchanged one
            // nothing.
            if (Balance() - before is > 0 and var got)
                AchievementsService.Get()?.IncrementProgress(Modes.Playing, Currency == eCurrency.SC1 ? "RiskyCoins" : "RiskyGems", got);
        });
        // Looked up again, as the bar may have gone during the payment.
        if (CurrencyBar.inst.OrNull() is { } shown) await shown.corHide();
    }

    private int Balance() => Currency == eCurrency.SC1 ? CommodityService.GetSC1Balance() : CommodityService.GetHCBalance();

    public async Routine corCollectRew(int n, int outOfN, int cap)
    {
        var from = Icon.Position;
        Node.SetActive(false);
        if (CurrencyBar.inst.OrNull() is not { } bar) return;
        if (Currency == eCurrency.SC1) await bar.corFlyAndCollectCoins(n, outOfN, cap, lblAmt, from, flyConfig);
        else await bar.corFlyAndCollectDiamonds(n, outOfN, cap, lblAmt, from, flyConfig, -1);
    }

    public async Routine corWasteRew(int n)
    {
        var from = Icon.Position;
        Node.SetActive(false);
        // Without a bar or HUD the cell just disappears.
        if (CurrencyBar.inst.OrNull() is not { } bar || Globals.currGMController?.GetHUD() is not { } hud) return;
        if (Currency == eCurrency.SC1) await bar.corWasteCoins(n, lblAmt, from, hud.curWasteImpulse, hud.curWasteForce);
        else await bar.corWasteDiamonds(n, lblAmt, from, hud.curWasteImpulse, hud.curWasteForce);
    }
}
