/*
 * Sets a track's present level beside its next one and offers two ways to pay: coins start the
 * timed upgrade, diamonds finish it at once. LayOut builds the nodes, Wake prepares the two
 * purchases, and PopulateUI, which the base runs on Show and then every second, fills in values
 * and prices. A press passes the chest check, then the coach check, and only then reaches a
 * purchase. Page and purchases look the track up through uKey, so they follow the one last shown.
 */
namespace DuridaRuvir;

/// <summary>One track: what the next level brings, what it asks for, and who will do it.</summary>
public sealed class UIUpgradesPanelDetails : UIUpgradesPanel
{
    /// <summary>
    /// Only the presence of this key is tested; the text stored under it does not matter.
    /// </summary>
    private const string PrefDontAsk = "DoInstantUpgradeConfirmationDontShow";

    private Label lblTitle = null!, lblInfo = null!, lblTime = null!, lblXPGain = null!, lblCoach = null!;
    private Node goXPGain = null!, goOffer = null!;
    private Picture face = null!;
    private PriceButton btnUpgrade = null!, btnInstantUpgrade = null!;
    private Heap now = null!, next = null!;
    private Purchase upgrade = null!, instant = null!;

    /// <summary>
    /// Gain is null in the heap of the present level; only the next one is built with it, which
    /// PopulateUI relies on.
    /// </summary>
    private sealed record Heap(Node Root, Sprite[] Icons, Label Value, Label Level, Label? Gain);

    protected override void LayOut(Node at)
    {
        at.Dim();
        lblTitle = at.Header("Upgrade", nameof(UIUpgrades.OnBtnBack));
        Wallet.Build(at.Row(10, Pivot.TopRight, "Wallet").At(1240, 32), eCurrency.HC, eCurrency.SC1);

        var card = at.Card(1200, 332).At(40, 132);
        lblInfo = card.Text("", 19, Face.Bold, Palette.Slate).Aligned(TextAlign.Center, 1100).At(50, 20);
        // A small heap becomes a big one.
        now = LayOutHeap(card, 291, [(-34, 0), (0, 0), (34, 0), (0, 1)], false);
        // The heaps stand at 291 and 909, both 309 from the middle of the 1200 wide card.
        next = LayOutHeap(card, 909, [(-68, 0), (-34, 0), (0, 0), (34, 0), (68, 0), (-34, 1), (0, 1), (34, 1), (0, 2)], true);
        card.Mark("next", 76, Palette.Mist).At(562, 128);

        goOffer = at.Group("Offer");
        var facts = goOffer.Row(10, Pivot.Left, "Facts").At(40, 520);
        facts.Icon("clock", 26);
        lblTime = facts.Heading("", 20);
        facts.Space(16);
        goXPGain = facts.Row(10, name: "XP");
        goXPGain.Icon("star", 26);
        lblXPGain = goXPGain.Heading("", 20);
        facts.Space(16);
        face = facts.CoachFace(0, 40);
        lblCoach = facts.Heading("", 20);

        var buttons = goOffer.Row(18, name: "Buttons").At(40, 584);
        btnUpgrade = PriceButton.Build(buttons, ButtonKind.Sun, "Upgrade", eCurrency.SC1, nameof(OnBtnUpgrade), 0, 84, 28);
        btnUpgrade.Button.FirstFocus = true;
        btnInstantUpgrade = PriceButton.Build(buttons, ButtonKind.Chalk, "Right now", eCurrency.HC,
            nameof(OnBtnInstantUpgrade), 0, 84, 24);
        foreach (var b in (PriceButton[])[btnUpgrade, btnInstantUpgrade]) PriceGuard.Watch(b.Button).IsAskedFor = true;
    }

    private static Heap LayOutHeap(Node card, float x, (float X, int Row)[] places, bool withGain)
    {
        var root = card.Group("Heap").At(x, 0);
        // X is spread by 1.42 and moved left by half an icon, so that it means the coin's middle;
        // each row lies 42 higher. (34, 1) comes to about 15 across and 80 down.
        var icons = places.Select(p => root.Icon("coin", 66).At(p.X * 1.42f - 33, 122 - 42 * p.Row)).ToArray();
        var row = root.Row(14, Pivot.Center).At(0, 226);
        var value = row.Number("", 62);
        Label? gain = null;
        if (withGain) gain = row.Tag("", null, Palette.Blue, 36).Content().Heading("", 19);
        var level = root.Text("", 19, Face.Bold, Palette.Slate).Aligned(TextAlign.Center, 300).At(-150, 268);
        return new Heap(root, icons, value, level, gain);
    }

    protected override void Wake()
    {
        base.Wake();
        // Both purchases look up Track at each call, so one pair serves whichever track is shown.
        // Without a track the price is 0 and the action answers false.
        upgrade = Sells(eCurrency.SC1, "Upgrade", () => Track?.GetUpgradeCoinsReq() ?? 0, Start, eCloseToPanel.PanelUpgrades);
        instant = Sells(eCurrency.HC, "InstantUpgrade", () => Track?.GetUpgradeFinishCost() ?? 0, () => Track?.FinishUpgrade() == true,
            eCloseToPanel.PanelUpgrades);
    }

    public override void PopulateUI()
    {
        // Without a track or the coaches the page keeps what it last showed.
        if (Track is not { } u || CoachesManager.Get() is not { } coaches) return;
        lblTitle.textLoc = Loc(u.name);
        lblInfo.textLoc = Loc(u.GetValueDetails());
        foreach (var icon in now.Icons.Concat(next.Icons)) icon.Name = "icon/" + UIUpgradesItem.IconOf(u);
        Show(now, u.GetValue(), u.GetLevel());
        // At the highest level this heap is only hidden; the lines below still fill it.
        next.Root.SetActive(!u.IsAtMaxLevel());
        // A value of 100 with a gain of 50 shows 150 here and "+50" in the tag.
        Show(next, u.GetValue() + u.GetUpgradeValueGain(), u.GetLevel() + 1);
        next.Gain!.textLoc = "+" + CurrencyBar.Written(u.GetUpgradeValueGain());

        goOffer.SetActive(u.IsUpgradeAvailable());
        lblTime.textLoc = UtilExt.ConvertSecondsToReadableTime(u.GetUpgadeTime(), bShortStrings: true);
        goXPGain.SetActive(u.GetUpgradeXPGain() > 0);
        lblXPGain.textLoc = Util.FormatUI(Loc("upgExperience"), LocNum(u.GetUpgradeXPGain()));
        // The first coach without work is shown; if all are busy, the first face stands in,
        // dimmed.
        var free = coaches.Coaches.FirstOrDefault(static c => !c.IsBusy);
        face.Show(free is null ? 0 : coaches.IndexOf(free));
        face.Alpha = free is null ? 0.38f : 1;
        lblCoach.textLoc = Loc(free is null ? "upgCoachesBusy" : "upgCoachFree");
        btnUpgrade.Show(u.GetUpgradeCoinsReq(), u);
        btnInstantUpgrade.Show(u.GetUpgradeFinishCost(), u);

        // Within PopulateUI this hides the inherited Show(string), so the calls above fill a heap
        // and do not open the page again.
        static void Show(Heap heap, float value, int level)
        {
            heap.Value.textLoc = CurrencyBar.Written(value);
            heap.Level.textLoc = Util.FormatUI(Loc("LevelN"), LocNum(level));
        }
    }

    private bool Start()
    {
        // A missing track counts as a refusal too, and the sound is kept for an upgrade that did
        // start.
        if (Track?.StartUpgrade() != true) return false;
        SoundList.PlaySoundVariation("UpgradeStart");
        return true;
    }

    /// <summary>Nobody pays before a coach is there to do the work.</summary>
    private bool HasCoach()
    {
        // A missing manager compares as false and so leads to the busy panel as well.
        if (CoachesManager.Get()?.TotalCoachesAvailable() > 0) return true;
        screen.ShowPanelAllCoachesBusy(uKey);
        return false;
    }

    private void OnBtnUpgrade()
    {
        // A chest named by the button goes first: the player is led there, and neither coach nor
        // purchase is asked.
        if (btnUpgrade.Chest is { } chest) screen.LeadTo(chest);
        else if (HasCoach()) upgrade.Buy();
    }

    private void OnBtnInstantUpgrade()
    {
        if (btnInstantUpgrade.Chest is { } chest) screen.LeadTo(chest);
        else if (HasCoach()) AskForInstant();
    }

    private void AskForInstant()
    {
        int price = instant.Price();
        // With 5 diamonds against a price of 20 there is nothing to confirm yet, so Buy is called
        // without the question.
        if (Prefs.Has(PrefDontAsk) || CommodityService.GetHCBalance() < price)
        {
            instant.Buy();
            return;
        }
        DialogService.Get().ShowMessge(Loc("Instant Upgrade"),
            Util.FormatUI(Loc("mstInstantUpgrade"), CurrencyBar.Written(price)),
            MessageBoxType.YesNoCancel, null, null, bDontShowAgainEnabled: true, bYesPays: true, callback: answer =>
        {
            if (DialogService.Get().MessageDialogIsDontShowAgainSelected()) Prefs.SetText(PrefDontAsk, "true");
            // The answer comes later, when the page may have been left; nothing is bought from a
            // page that is no longer shown.
            if (answer == MessageResponse.Yes && Node.ActiveInTree) instant.Buy();
        });
    }
}
