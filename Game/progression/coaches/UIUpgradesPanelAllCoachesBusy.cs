/*
 * Offers to finish, for diamonds, the upgrade that is nearest its end, so that its coach is free
 * for another. The coach is not stored: the stage, the texts, the price and the purchase each ask
 * CoachesManager for the one with the least time left. Wake sets up the purchase, PopulateUI
 * refreshes what is seen, and a completed upgrade closes the panel.
 */
namespace DuridaRuvir;

/// <summary>No coach is free for another upgrade: diamonds finish the work that ends first.</summary>
public sealed class UIUpgradesPanelAllCoachesBusy : UIUpgradesPanel
{
    private Picture face = null!;
    private Label lblWork = null!, lblReady = null!;
    private PriceButton btnFreeUpCoach = null!;
    private Purchase free = null!;

    /// <summary>
    /// The index among all hired coaches picks the stage, so index 1 gives "coachBusy2". With
    /// nobody at work it falls back to the first coach.
    /// </summary>
    protected override string Figures => CoachPictures.OnPitch("coachBusy",
        CoachesManager.Get() is { } coaches && coaches.GetMinimumTimeLeftCoach() is { } next ? coaches.IndexOf(next) : 0);

    protected override void LayOut(Node at)
    {
        at.ScrimLeft(0.50f, 0.68f);
        // A player who came for another upgrade did not ask for this price.
        at.Back(nameof(UIUpgrades.OnBtnBack)).FirstFocus = true;
        Wallet.Build(at.Row(10, Pivot.TopRight, "Wallet").At(1240, 32), eCurrency.HC);
        at.Word("All coaches are busy", 96, width: 680).At(40, 120).LineHeight = 0.94f;
        face = at.CoachFace(0, 80).At(40, 346);
        lblWork = at.Heading("", 24).At(138, 354);
        lblReady = at.Text("", 18, color: Palette.Fog).At(138, 392);
        btnFreeUpCoach = PriceButton.Build(at, ButtonKind.Sun, "Free him now", eCurrency.HC, nameof(OnBtnFreeUpCoach), 0, 84, 28);
        btnFreeUpCoach.Button.At(40, 480);
    }

    protected override void Wake()
    {
        base.Wake();
        // Cost and freeing choose the coach anew at each call. FreeACoach is false when nobody
        // works or the upgrade could not be finished.
        free = Sells(eCurrency.HC, "FreeUpCoach", static () => CoachesManager.Get()?.CostToFreeACoach() ?? int.MaxValue, static () =>
            CoachesManager.Get()?.FreeACoach() == true, eCloseToPanel.Previous);
    }

    /// <summary>A coach who became free by himself leads back to what he is wanted for.</summary>
    public override void PopulateUI()
    {
        // Needs a busy coach whose track still exists in the settings; otherwise the texts and the
        // price stay as they were.
        if (CoachesManager.Get() is not { } coaches || coaches.GetMinimumTimeLeftCoach() is not { Track: { } u } coach) return;
        face.Show(coaches.IndexOf(coach));
        lblWork.textLoc = Loc(u.name);
        lblReady.textLoc = Util.FormatUI(Loc("upgReadyIn"),
            UtilExt.ConvertSecondsToReadableTime(Math.Max(0, coach.GetTimeLeft(out _)), bShortStrings: true));
        btnFreeUpCoach.Show(coaches.CostToFreeACoach(), u);
    }

    /// <summary>
    /// Whichever upgrade ends, paid for or not, a coach is free again and the offer has lost its
    /// point.
    /// </summary>
    public override void OnUpgradeCompleted(Upgradable u) => screen.HidePanel(eCloseToPanel.Previous);

    private void OnBtnFreeUpCoach()
    {
        if (btnFreeUpCoach.Chest is { } chest) screen.LeadTo(chest);
        else free.Buy();
    }
}
