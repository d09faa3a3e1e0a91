/*
 * Offers one more coach for diamonds as a panel of the upgrades screen. LayOut builds the pieces
 * once, Wake ties the purchase to CoachesManager, and PopulateUI fills in faces, count and price
 * from the manager's present state. The panel keeps no count of its own, so it must be populated
 * again after a hire to show it.
 */
namespace DuridaRuvir;

/// <summary>One more coach: he asks in person.</summary>
public sealed class UIUpgradesPanelAddCoach : UIUpgradesPanel
{
    private readonly List<Picture> faces = [];
    private Label lblCoachesOwned = null!;
    private PriceButton btnHireCoach = null!;
    private Purchase hire = null!;

    /// <summary>The one who would come next.</summary>
    protected override string Figures => CoachPictures.OnPitch("coach", CoachesManager.Get()?.TotalCoachesOwned() ?? 0);

    protected override void LayOut(Node at)
    {
        at.ScrimLeft(0.50f, 0.72f);
        at.Back(nameof(UIUpgrades.OnBtnBack));
        Wallet.Build(at.Row(10, Pivot.TopRight, "Wallet").At(1240, 32), eCurrency.HC);
        at.Word("Hire a coach", 108, width: 640).At(40, 120).LineHeight = 0.94f;
        var owned = at.Row(12, Pivot.Left, "Owned").At(40, 388);
        for (int i = 0; i < 4; i++) faces.Add(owned.CoachFace(i, 64));
        lblCoachesOwned = owned.Text("", 22, Face.Bold);
        btnHireCoach = PriceButton.Build(at, ButtonKind.Sun, "Hire", eCurrency.HC, nameof(OnBtnHireCoach), 0, 84, 32);
        btnHireCoach.Button.At(40, 480).FirstFocus = true;
    }

    protected override void Wake()
    {
        base.Wake();
        // Price and hiring are both asked of the manager when they are needed. HireNewCoach debits
        // the diamonds itself and returns false when they do not suffice or nobody is left to
        // hire.
        hire = Sells(eCurrency.HC, "AddCoach", static () => CoachesManager.Get()?.NewCoachCost() ?? int.MaxValue, static () =>
            CoachesManager.Get()?.HireNewCoach() == true, eCloseToPanel.PanelUpgrades);
    }

    public override void PopulateUI()
    {
        if (CoachesManager.Get() is not { } coaches) return;
        // With 2 owned, faces 0 and 1 show, and Figures stages index 2, which OnPitch turns into
        // "coach3". Beyond four coaches only the count below still grows.
        for (int i = 0; i < faces.Count; i++) faces[i].Node.SetActive(i < coaches.TotalCoachesOwned());
        lblCoachesOwned.textLoc = Util.FormatUI(Loc("upgCoachesOwned"), LocNum(coaches.TotalCoachesOwned()));
        btnHireCoach.Show(coaches.NewCoachCost(), null, coaches.NewCoachCostString());
    }

    private void OnBtnHireCoach()
    {
        if (btnHireCoach.Chest is { } chest) screen.LeadTo(chest);
        else hire.Buy();
    }
}
