/*
 * Builds sample pages once and then shows one at a time. Layout makes a node for each page, lets
 * that page's method fill it, hides it and adds it to the component's list. FirstFrame opens the
 * first page and Update turns to another on a digit key, both through Turn, which keeps the index
 * of the shown page. The page methods are static and only add widgets to the node they are given,
 * so they share no state. Two helpers cross pages: Wallet serves Menu and Shop, and Dialog builds
 * on Offers.
 */
namespace DuridaRuvir;

/// <summary>
/// Every piece of the kit on a few pages, laid out like the screens it was made for: <c>--scene KitGallery</c>. Arrows of the pages bar,
/// or the keys 1 to 9, turn them.
/// </summary>
public sealed partial class KitGallery : Component
{
    /// <summary>
    /// In the order of Layout's table, so the index here is also the key's digit less one.
    /// </summary>
    private readonly List<Node> pages = [];
    /// <summary>
    /// Index of the page that is showing, which Turn needs in order to hide it. Before the first
    /// Turn it is 0 though every page is still hidden.
    /// </summary>
    private int page;

    [Scene("KitGallery")]
    private static void Layout(Scene scene)
    {
        var (gallery, at) = scene.Screen<KitGallery>("KitGallery");
        // The order of this table decides the keys: Menu is 1, States is 7. A new page needs only
        // its method and an entry here.
        foreach (var (name, build) in new (string, Action<Node>)[] { ("Menu", Menu), ("Offers", Offers), ("Settings", Settings),
            ("Shop", Shop), ("Dialog", Dialog), ("Play", Play), ("States", States) })
        {
            var page = at.Group(name);
            page.Gradient(true, (0, Color.Rgb(0x12185C)), (1, Palette.Ink));
            build(page);
            // Runs after build, as it finds only the words that build has made.
            foreach (var words in page.GetAllBelow<UILocalize>(true)) words.Enabled = false; // samples, no keys
            page.SetActive(false);
            gallery.pages.Add(page);
        }
    }

    protected override void FirstFrame() => Turn(0);

    protected override void Update()
    {
        // Asks for as many digits as there are pages, so seven pages listen to 1 to 7. If two are
        // pressed in one frame, both turn and the higher one stays.
        for (int i = 0; i < pages.Count; i++)
            if (Input.Pressed(Key.D1 + i)) Turn(i);
    }

    private void Turn(int page)
    {
        // The field still holds the old page here and takes the new index on the next line. Hiding
        // comes first, so turning to the page already shown leaves it visible; the other way round
        // it would vanish. An index outside the list throws.
        pages[this.page].SetActive(false);
        pages[this.page = page].SetActive(true);
    }

    /// <summary>
    /// Does nothing on purpose of the samples: it gives the widgets a handler to name, and a press
    /// changes no value on the page.
    /// </summary>
    private void OnPress() { }

    /// <summary>
    /// Returns the row so that a page can add to it, as Menu does with its shop button; Shop
    /// ignores the result.
    /// </summary>
    private static Node Wallet(Node at, bool plus = false)
    {
        var row = at.Row(10, Pivot.TopRight, "Wallet").At(1240, 28);
        foreach (var (currency, amount, full) in new[] { ("stamina", "18", 0.36f), ("diamond", "245", 0.49f), ("coin", "3 180", 0.64f) })
        {
            // Only the stamina plate gets the handler, and only when plus is set, as Menu does.
            var plate = row.Currency(currency, plus && currency == "stamina" ? nameof(OnPress) : "");
            plate.Amount.Text = amount;
            plate.Full = full;
        }
        return row;
    }

    private static void Menu(Node at)
    {
        at.Flag("FI", 42).At(40, 36);
        at.Heading("Level 12", 18).At(94, 34);
        at.Bar(132, 6, Palette.Chalk).At(94, 60).Value = 0.64f;
        var wallet = Wallet(at, plus: true);
        // Goes into the row that Wallet returned, after the three plates, so it needs no position
        // of its own.
        wallet.Button(ButtonKind.Chalk, "Shop", "shop", nameof(OnPress), h: 44, size: 18, iconSize: 22, padLeft: 16, padRight: 16)
            .Badge("2");
        // Rows are 104 apart, and y is the top from which both parts are set: for Strike the word
        // lands at 134 and the buttons at 146.
        foreach (var (word, y) in new[] { ("Strike", 128f), ("Save", 232f), ("Shoot-out", 336f) })
        {
            at.Word(word, 76).At(40, y + 6);
            at.Turbo(nameof(OnPress)).At(512, y + 18);
            at.Relax(nameof(OnPress)).At(668, y + 18);
        }
        var again = at.Button(ButtonKind.Sun, "Play again", "play", nameof(OnPress), h: 72, size: 24, iconSize: 32, gap: 14, padRight: 28)
            .At(40, 468);
        again.FirstFocus = true;
        // Adds a line and a second text to the button's own content, beside the label and icon it
        // was made with.
        again.Content().Line(2, 32, Palette.Ink.WithAlpha(0.22f));
        again.Content().Text("Strike Turbo", 20, Face.Bold);
        var foot = at.Row(12).At(40, 624);
        foot.Nav("Upgrades", "upgrade", nameof(OnPress)).Badge("2");
        foot.Nav("Achievements", "medal", nameof(OnPress)).Badge("3");
        foot.Nav("Leaderboards", "podium", nameof(OnPress));
        foot.Nav("Statistics", "stats", nameof(OnPress));
        foot.Square("info", nameof(OnPress), 60);
        foot.Square("share", nameof(OnPress), 60);
        foot.Square("settings", nameof(OnPress), 60).Badge("1");
    }

    private static void Offers(Node at)
    {
        at.Text("Goals scored", 20, color: Palette.Fog).At(40, 52);
        at.Number("27", 128, tracking: -0.05f).At(40, 76);
        var earned = at.Column(10).At(220, 101);
        foreach (var (icon, text) in new[] { ("coin", "180 earned"), ("diamond", "4 earned") })
        {
            var row = earned.Row(9);
            row.Icon(icon, 28);
            row.Heading(text, 22);
        }
        at.Text("Just a few goals away", 20).At(40, 226);
        var tiles = at.Row(12).At(40, 267);
        tiles.Milestone("30", "coin", "50");
        tiles.Milestone("35", "diamond", "2");
        tiles.Milestone("40", "coin", "80");
        at.Word("Keep playing?", 52).At(40, 372);
        var offers = at.Row(18).At(40, 446);
        offers.Offer(ButtonKind.Sun, "diamond", "20", "Play on", nameof(OnPress), 252).FirstFocus = true;
        offers.Offer(ButtonKind.Chalk, "coin", "400", "Play on", nameof(OnPress));
        offers.Offer(ButtonKind.Chalk, "video", "2", "Watch videos", nameof(OnPress));
        var side = at.Row(12).At(40, 624);
        side.Side("Menu", "home", nameof(OnPress));
        side.Side("Replay", "replay", nameof(OnPress));
        side.Side("Restart", "restart", nameof(OnPress));
        side.Side("Quit run", "exit", nameof(OnPress));
    }

    private static void Settings(Node at)
    {
        at.Header("Settings", nameof(OnPress));
        at.Heading("Play", 21).At(42, 108);
        // The variable holds the column, not the card, so rows stack by themselves. Seven rows in
        // 380 and six in 328 below work out at 52 a row, plus 8 above and below; a further row
        // needs a card 52 taller.
        var play = at.Card(384, 380).At(40, 148).Column(0).At(0, 8);
        play.SwitchRow("Sound", "sound").Checked = true;
        play.SwitchRow("Music", "music");
        play.ChoiceRow("Play speed", "speed", nameof(OnPress)).Text = "Normal";
        play.SwitchRow("Slow motion", "clock").Checked = true;
        play.SwitchRow("Hints", "help").Checked = true;
        play.SwitchRow("Ready button", "tick");
        play.SwitchRow("Notifications", "bell").Checked = true;
        at.Heading("You", 21).At(858, 108);
        var you = at.Card(384, 328).At(856, 148).Column(0).At(0, 8);
        // End gives the node that the flag, icon and number are added to, rather than the row
        // itself.
        var country = you.ListRow("Country", "flag").End();
        country.Flag("FI", 33);
        country.Icon("diamond", 20);
        country.Heading("-100", 18);
        you.ChoiceRow("Language", "lang", nameof(OnPress)).Text = "English";
        you.LinkRow("Sign in", "friends", nameof(OnPress));
        you.SwitchRow("Adverts", "video").Checked = true;
        you.LinkRow("Advert consent", "key", nameof(OnPress));
        you.LinkRow("Reset progress", "bin", nameof(OnPress), red: true);
        // No column here, so each widget has its own position. The x of 448 follows from the
        // neighbours: 40 + 384 + 24, and the same step again gives 856.
        var more = at.Card(384, 328).At(448, 148);
        more.Slider().At(24, 24).Value = 0.6f;
        more.Field("Your name", 336).At(24, 84);
        more.Check("Show in the table").At(24, 156);
        more.Switch().At(24, 204);
    }

    private static void Shop(Node at)
    {
        at.Header("Shop", nameof(OnPress));
        Wallet(at);
        var mine = at.Card(300, 122).At(40, 104);
        mine.Heading("Diamond mine", 18).At(16, 14);
        mine.Icon("diamond", 36).At(16, 54);
        mine.Number("12", 26).At(61, 50);
        mine.Text("Next in 1h 20m", 14, color: Palette.Slate).At(61, 77);
        mine.Small("Collect", null, nameof(OnPress), 88).At(196, 50);
        var wait = at.Card(300, 122).At(40, 243);
        wait.Heading("Free coins", 18).At(16, 14);
        wait.Icon("coin", 36).At(16, 54);
        wait.Number("100", 26).At(61, 50);
        wait.Text("Next in 2h 14m", 14, color: Palette.Slate).At(61, 77);
        wait.Small("Wait", "clock", nameof(OnPress), 96).At(188, 50).Interactable = false;

        // As wide as the four cards beneath it: 4 × 205 plus 3 gaps of 16 is 868. Change the card
        // width or the step of 221 and this must follow.
        var banner = at.Fill(868, 48, Palette.Flame, 10).At(372, 104);
        var words = banner.Row(10, Pivot.Left).At(18, 24);
        words.Icon("offer", 24);
        words.Heading("25% more diamonds", 18);
        float x = 372;
        foreach (var (name, amount, price) in new[] { ("Handful", "125", "€1.99"), ("Pouch", "375", "€4.99"), ("Bag", "875", "€9.99"),
            ("Chest", "2 000", "€11.99") })
        {
            var card = at.Card(205, 226).At(x, 178);
            card.Text(name, 15).Aligned(TextAlign.Center, 177).At(14, 20);
            card.Icon("diamond", 56).At(74, 45);
            card.Number(amount, 32).Aligned(TextAlign.Center, 177).At(14, 114);
            // The name doubles as the key for the special looks: Bag gets the Sun button and a
            // ribbon, Chest a ribbon only. Renaming an entry in the table without these tests
            // loses them.
            card.Small(price, null, nameof(OnPress), 177, name == "Bag" ? ButtonKind.Sun : ButtonKind.Blue, 19).At(14, 161);
            if (name == "Bag") card.Ribbon("Best value", "star", Palette.Sun);
            if (name == "Chest") card.Ribbon("40% off", "offer", Palette.Flame);
            x += 221;
        }
    }

    private static void Dialog(Node at)
    {
        // Fills the same node with the whole Offers page first, so that the pop-up has a real
        // screen behind it. A change to Offers shows here too.
        Offers(at);
        var card = at.PopUp(560, 334, "Quit this run?", nameof(OnPress));
        card.Text("You can still play on for diamonds.\n\nIf you quit now, the run ends at 27 goals.", 20, Face.Medium, Palette.Body, 496)
            .At(32, 77);
        card.Check("Don't show this again").At(32, 186);
        // Two buttons of 239 with 18 between them and 32 at either side fill the card's 560, which
        // puts the second at 289.
        card.Button(ButtonKind.Sun, "Yes", null, nameof(OnPress), 239, 60, 22).At(32, 240);
        card.Button(ButtonKind.Mist, "No", null, nameof(OnPress), 239, 60, 22).At(289, 240).FirstFocus = true;
    }

    private static void Play(Node at)
    {
        var left = at.Corner(Pivot.TopLeft);
        var score = left.Plate(262, 72).At(28, 24).Row(12, Pivot.Left).At(18, 36);
        score.Icon("ball", 30);
        score.Number("27", 50);
        score.Line(2, 36);
        score.Number("29", 26, Palette.Fog);
        score.Text("kicks", 18, Face.Bold, Palette.Fog);
        left.Tag("Turbo", "turbo", Palette.Flame, 32, 16).At(300, 24);
        left.Tag("Level 4", null, Palette.Plate, 32, 16, Palette.Level).At(300, 64);
        // Positions under this corner, such as 920 and 1192, are written in the same page-wide
        // measure as those under the left one, not as small distances from the corner.
        var right = at.Corner(Pivot.TopRight);
        var tiles = right.Row(8).At(920, 24);
        tiles.Milestone("30", "coin", "50");
        tiles.Milestone("35", "diamond", "2");
        tiles.Milestone("40", "coin", "80");
        right.Square("pause", nameof(OnPress), 60, iconSize: 28).At(1192, 24);
        var chance = at.Plate(300, 68).At(490, 138);
        chance.Text("Goal chance", 17, color: Palette.Fog).At(20, 23);
        // Right-aligned, so 282 is where the number ends, 18 short of the plate's 300, and a
        // longer one grows to the left.
        chance.Number("70%", 46).Aligned(TextAlign.Right).At(282, 11);
        at.Corner(Pivot.Bottom).Prompt("Stop on the star").At(640, 685);
    }

    private static void States(Node at)
    {
        float y = 40;
        // Takes the kinds from the enum, so a new kind gets its row without a change here. Each
        // row moves y down by 76, and the button after the loop uses the y that is left over: with
        // six kinds, 40 + 6 × 76 = 496.
        foreach (var kind in Enum.GetValues<ButtonKind>())
        {
            at.Button(kind, kind.ToString(), "ball", nameof(OnPress), 180).At(40, y);
            at.Button(kind, "Off", "lock", nameof(OnPress), 180).At(240, y).Interactable = false;
            y += 76;
        }
        at.Button(ButtonKind.Blue, "A translation that is too long", "globe", nameof(OnPress), 180).At(40, y);

        at.Tabs(780, ("Total", null, nameof(OnPress)), ("Strike Turbo", "turbo", nameof(OnPress)),
            ("Strike Relax", "relax", nameof(OnPress)), ("Save Turbo", "turbo", nameof(OnPress)), ("Shoot-out", "ball", nameof(OnPress)))
            .At(460, 40).Tabs[1].Select();
        // Steps by 204, a card of 180 and a gap of 24: the loop fills 460 and 664, and the
        // disabled card after it takes 868.
        float x = 460;
        foreach (var (kicks, won) in new[] { ("3", true), ("5", false) })
        {
            var card = at.CardButton(180, 236, nameof(OnPress)).At(x, 112).Surface();
            card.Number(kicks, 120, tracking: -0.08f).At(16, 10);
            card.Heading("kicks a side", 18).At(18, 140);
            if (won) card.Mark("tick", 32, Palette.Blue).At(18, 184);
            else card.Bar(144).At(18, 196).Value = 0.45f;
            x += 204;
        }
        at.CardButton(180, 236, nameof(OnPress)).At(x, 112).Interactable = false;
        at.ProgressRing(120, 14).At(1100, 120).Value = 0.48f;
        at.Busy().At(1160, 300);
        at.Flag("FI", 96).At(460, 390).Clickable(nameof(OnPress));
        at.Flag("BR", 96).At(580, 390).Clickable(nameof(OnPress));
        var shout = at.Text("Beat my 31 goals!", 44, Face.Black).At(700, 384);
        (shout.OutlineWidth, shout.OutlineColor) = (6, Palette.Ink);
        shout.Italic = true;

        string[] nations = ["FI", "BR", "JP", "FR", "DE", "AR", "SE", "IT", "ES", "NL"];
        var board = at.Card(384, 180).At(460, 500);
        // The outer lambda builds the parts of a row and knows no player; the one it returns
        // captures those parts and fills them for a given player and index. Whatever differs
        // between players must be set in the inner one. At 45 a row, 180 has room for four.
        var list = board.List<string>(384, 180, rowHeight: 45, cell: static row =>
        {
            var ground = row.Fill(384, 45, Palette.Zebra).Need<Box>();
            var place = row.Number("", 18).At(16, 13);
            var flag = row.Flag("", 30).At(70, 12);
            var name = row.Heading("", 17).At(116, 11);
            return (player, i) =>
            {
                // The space in the test matters: "player 40" matches, "player 140" does not. It is
                // tested before the stripes, or index 39 would be plain Zebra.
                ground.Color = player.EndsWith(" 40") ? Palette.Sun : i % 2 == 0 ? Palette.Chalk : Palette.Zebra;
                place.SetNumber(i + 1);
                (flag.Name, name.Text) = ("flag/" + player[..2], player);
            };
        });
        // Each string starts with a two-letter code, which the cell cuts off with [..2] for the
        // flag. Counting starts at 1, so the first is "BR player 1" and index 39 is "FI player
        // 40", the entry that the cell paints in Sun and that Show gets as stays.
        var players = Enumerable.Range(1, 1000).Select(i => $"{nations[i % nations.Length]} player {i}").ToArray();
        list.Show(players, stays: players[39]);
    }
}
