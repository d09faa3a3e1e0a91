/*
 * Lays out one page of sample widgets and lets a few of them answer to input. The static Layout
 * builds the whole page and stores three of its widgets in fields of the Gallery component it gets
 * from the scene. The widgets are handed their handlers by name, and OnClick and OnChoice then
 * work on those stored fields. The slider needs no method, as its callback passes the value
 * straight to the bar.
 */
namespace DuridaRuvir;

/// <summary>
/// Every kind of widget on one page, before a small stage with everything that the scene can show: <c>--scene Gallery</c>.
/// </summary>
internal sealed partial class Gallery : Component
{
    /// <summary>
    /// Layout fills these after the component exists, and the handlers use them without a null
    /// check, so their lines in Layout must stay.
    /// </summary>
    private Label clicks = null!, choice = null!;
    private ProgressBar bar = null!;
    private int count;

    [Scene("Gallery")]
    private static void Layout(Scene scene)
    {
        Stage(scene);
        var (g, at) = scene.Screen<Gallery>("Gallery");
        at.ScrimLeft(full: 0.6f, clear: 0.78f);
        at.Word("Gallery", 44).At(40, 24);
        g.clicks = at.Number("0", 32).At(300, 30);
        var money = at.Row(10).At(400, 28);
        money.Currency("stamina", plus: nameof(OnClick)).Amount.SetNumber(18);
        money.Currency("diamond").Amount.SetNumber(245);
        money.Currency("coin").Amount.SetNumber(3180);
        // Has to follow the three Currency calls, since it reaches only plates that already stand
        // below the row.
        foreach (var plate in money.GetAllBelow<CurrencyPlate>(includeInactive: true)) plate.Full = 0.4f;

        var buttons = at.Column(14).At(40, 100);
        buttons.Main("Play", "play", nameof(OnClick), w: 230, h: 72, size: 24);
        var pair = buttons.Row(16);
        pair.Turbo(nameof(OnClick)).Badge("3");
        pair.Relax(nameof(OnClick));
        buttons.Button(ButtonKind.Chalk, "Shop", "shop", nameof(OnClick));
        buttons.Button(ButtonKind.Plate, "Closed", "lock", nameof(OnClick)).Interactable = false;
        var squares = buttons.Row(12);
        foreach (var icon in (ReadOnlySpan<string>)["settings", "info", "share", "pause"]) squares.Square(icon, nameof(OnClick));
        var tags = buttons.Row(8);
        tags.Tag("Turbo", "turbo", Palette.Flame);
        tags.Tag("Level 4", null, Palette.Plate);
        at.Milestone("30", "coin", "50").At(300, 262);

        var card = at.Card(384, 332).At(400, 100);
        var settings = card.Column(0).At(0, 8);
        settings.SwitchRow("Sound", "sound", nameof(OnClick)).Checked = true;
        g.choice = settings.ChoiceRow("Quality", "monitor", nameof(OnChoice)).Value.Raw(Quality.Names[2]);
        card.Check("Tick", nameof(OnClick)).At(18, 124);
        // Gives boxes 1 to 3 at x 130, 210 and 290, all in group 1, with the one marked 2 checked.
        for (int i = 0; i < 3; i++)
        {
            var radio = card.Check($"{i + 1}", nameof(OnClick)).At(130 + i * 80, 124);
            (radio.Group, radio.Checked) = (1, i == 1);
        }
        var slider = card.Slider(344).At(20, 168);
        slider.Value = 0.6f;
        // Reads g.bar when called, so the bar may be made on the next line. It is hooked up after
        // Value is set, so that first value can't reach a bar that is still null.
        slider.Changed = v => g.bar.Value = v;
        g.bar = card.Bar(344).At(20, 220);
        g.bar.Value = 0.6f;
        card.Field("Your name", 344).At(20, 252);

        at.Add("List", static n =>
        {
            // Seven rows of 48 need at least 336, more than the 208 that the clip shows, so there
            // is something to drag.
            n.Add<Panel>(static p => (p.Clip, p.Softness) = (new Rect(0, -208, 384, 208), new Vector2(0, 24)));
            n.Add<DragPanel>();
            var rows = n.Column(4, name: "Rows");
            foreach (var nation in (ReadOnlySpan<string>)["FI", "BR", "JP", "ZA", "IN", "GB", "US"])
            {
                var row = rows.Card(384, 48, 10);
                row.Flag(nation, 36).At(14, 12);
                row.Heading(nation, 18).At(64, 12);
            }
        }).At(400, 452);

        var words = at.Column(4).At(40, 508);
        words.Text("Regular", 18, Face.Regular);
        words.Text("Medium [FFD21E]in two[-] colours", 18, Face.Medium);
        words.Text("Größe, Ελλάδα, Россия", 18, Face.Bold);
        words.Heading("Extra bold 1234567890", 18);
        var outlined = words.Number("Outline", 32, Palette.Sun);
        (outlined.OutlineWidth, outlined.OutlineColor) = (3, Palette.Ink);

        var checks = new Texture(8, 8);
        // Adding the row number i / 8 shifts each row by one: pixel 0 is Sun, while pixel 8, below
        // it, gives 9 and is Blue. Without it there would be stripes.
        for (int i = 0; i < 64; i++)
            BitConverter.TryWriteBytes(checks.Pixels.AsSpan(i * 4), (i + i / 8) % 2 == 0 ? Palette.Sun.Packed : Palette.Blue.Packed);
        at.Photo(72, 72, checks).At(1168, 608);
        var turned = at.Plate(72, 72).At(1070, 620);
        turned.LocalEuler = new Vector3(0, 0, 12);
        at.Busy().At(1110, 110);
        at.Prompt("Stop on the star").At(960, 685);
        // The words of this page are in no language's list and stay as they are.
        foreach (var fixedText in at.GetAllBelow<UILocalize>(includeInactive: true)) fixedText.key = "-";
    }

    private void OnClick() => clicks.SetNumber(++count);

    private void OnChoice()
    {
        // Wraps round at the end: with three names, level 2 goes to 3 % 3 = 0.
        Quality.Level = (Quality.Level + 1) % Quality.Names.Length;
        choice.Text = Quality.Names[Quality.Level];
    }
}
