/*
 * Sells the remaining time of a running upgrade in a pop-up. PopulateUI, run by the base on Show
 * and then every second, reads time and price from the track anew, so the ring follows the clock.
 * A press leads to a chest if the button names one, otherwise to the purchase, which returns to
 * the previous panel once paid.
 */
namespace DuridaRuvir;

/// <summary>Diamonds for the time that is left of a running upgrade.</summary>
public sealed class UIUpgradesPanelFinishNow : UIUpgradesPanel
{
    private ProgressRing ring = null!;
    private Label lblTime = null!, lblMsg = null!;
    private PriceButton btnSpendDiamonds = null!;
    private Purchase finish = null!;

    public override bool IsPopUp => true;

    protected override void LayOut(Node at)
    {
        var card = at.PopUp(480, 430, close: nameof(UIUpgrades.OnBtnBack));
        ring = card.ProgressRing(190).At(145, 46);
        lblTime = card.Number("", 36).Aligned(TextAlign.Center, 140).At(170, 112);
        card.Text("upgLeft", 18, color: Palette.Slate).Aligned(TextAlign.Center, 140).At(170, 150);
        lblMsg = card.Title("", 31).Aligned(TextAlign.Center, 440).At(20, 262);
        btnSpendDiamonds = PriceButton.Build(card, ButtonKind.Sun, "Finish", eCurrency.HC, nameof(OnBtnSpendDiamonds), 416, 72, 26);
        btnSpendDiamonds.Button.At(32, 326).FirstFocus = true;
    }

    protected override void Wake()
    {
        base.Wake();
        // The upgrade may run out by itself while the pop-up is open; the action then answers
        // false instead of finishing it a second time.
        finish = Sells(eCurrency.HC, "FinishUpgrade", () => Track?.GetUpgradeFinishCost() ?? 0, () =>
            Track is { } u && u.IsUpgrading() && u.FinishUpgrade(), eCloseToPanel.Previous);
    }

    public override void PopulateUI()
    {
        if (Track is not { } u) return;
        // Time left is held at 0 or more and the total at 1 or more, so the division below cannot
        // fail: 90 of 360 seconds gives 0.25.
        int left = Math.Max(0, u.GetUpgadeTimeSecsLeft()), total = Math.Max(1, u.GetUpgadeTime());
        ring.Value = left / (float)total;
        lblTime.textLoc = UtilExt.ConvertSecondsToReadableTime(left, bShortStrings: true);
        btnSpendDiamonds.Show(u.GetUpgradeFinishCost(), u);
        lblMsg.textLoc = Util.FormatUI(Loc("upFinishNowMsg"), "", Loc(u.name),
            CurrencyBar.Written(u.GetUpgradeFinishCost()));
    }

    private void OnBtnSpendDiamonds()
    {
        if (btnSpendDiamonds.Chest is { } chest) screen.LeadTo(chest);
        else finish.Buy();
    }
}
