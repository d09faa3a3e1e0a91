/*
 * Sells stamina refills outside a match and compares their results. StaminaBaseScreen is the base
 * that Wake, Lead, ShowPercent and ShowLevels plug into; levels are fractions of the capacity,
 * which ShowLevels turns into bottles and amounts.
 */
namespace DuridaRuvir;

/// <summary>Stamina for diamonds, from a menu: the bottle as it is, and what each refill would leave in it.</summary>
public sealed partial class RefillStaminaScreen : StaminaBaseScreen
{
    protected override void Wake()
    {
        screenName = viewSource = "RefillStamina";
        base.Wake();
    }

    private void OnBtnClose() => Hide(true);

    /// <summary>
    /// A tip takes the focus to the video and withholds the offer; otherwise the way out leads.
    /// </summary>
    protected override void Lead(Button? offer, bool hasTip) =>
        (hasTip ? btnVideo : btnOut).LeadUnpaid(hasTip ? null : offer, btnSpendDiamonds, btnSpendDiamondsPercent, btnVideo, btnOut);

    protected override void ShowPercent(Label label, int percent) => label.textLoc = "+" + LocNum(percent) + "%";

    protected override void ShowLevels(int balance, int capacity, float now, float afterPart, float afterVideo)
    {
        lblBalance.textLoc = LocNum(balance) + " " + OutOf(balance, capacity);
        // Equal levels hide the dashes, which only the three refill bottles need.
        this.now.Show(now, now);
        afterFull.Show(1, now);
        afterPartial.Show(afterPart, now);
        this.afterVideo.Show(afterVideo, now);
        More(lblMoreFull, 1);
        More(lblMorePartial, afterPart);
        More(lblMoreVideo, afterVideo);

        // From 0.25 to 0.5 of a capacity of 200 is 50 more. A level below the present one counts
        // as 0.
        void More(Label label, float level) =>
            label.textLoc = Util.FormatUI(Loc("nMore"), LocNum((int)MathF.Round(Math.Max(0, level - now) * capacity)));
    }
}
