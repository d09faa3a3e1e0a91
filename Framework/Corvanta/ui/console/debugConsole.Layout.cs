/*
 * Builds the debug console's node tree and hands its parts to the component's private fields. The
 * log lies at the bottom left; the buttons and the filter card hang on the bottom right corner.
 * Clicks on buttons and boxes go to handlers given by name, while the text fields call the console
 * directly.
 */
namespace DuridaRuvir;

public sealed partial class debugConsole
{
    private Node goError = null!, goSettings = null!, transIcon = null!, transBkg = null!;
    private CheckBox chkFilterInclude = null!, chkFilterExclude = null!;
    private TextField inpFilterInclude = null!, inpFilterExclude = null!;
    private Button btnSettings = null!, btnClear = null!;
    private Label lbl = null!;

    [Template("Prefabs/Corvanta/debugConsole")]
    private static Node Layout()
    {
        var root = new Node("debugConsole");
        root.Add<UICamera>(static c => (c.Order, c.InPictures) = (CanvasOrder.Console, false));
        var console = root.Add<debugConsole>();

        // The game is played on below it: only its buttons take clicks.
        var left = root.Add("Anchor - Bottom Left").At(-640, -360).Corner(Pivot.BottomLeft);
        console.transBkg = left.Fill(760, 720, Palette.Ink.WithAlpha(0.72f), name: "SlicedSprite");
        console.transBkg.Need<Box>().ClickThrough = true;
        // The pivot is the bottom left, so the text grows upwards from y = 712, 8 above the lower
        // edge of the 720 high panel.
        console.lbl = left.Add("Label").Add<Label>(static l =>
            (l.Pivot, l.Size, l.Color, l.LineHeight, l.ClickThrough) = (Pivot.BottomLeft, 17, Palette.Chalk, 1.2f, true)).At(12, 712);

        var right = root.Add("Anchor - Bottom Right").At(-640, -360).Corner(Pivot.BottomRight);
        // The three buttons stand 48 apart, 40 of width and 8 of gap; this one ends at 1232 + 40 =
        // 1272, 8 short of the canvas edge.
        var open = right.Square("up", nameof(OnBtnConsole), 40, iconSize: 22).At(1232, 672).Named("btnConsole");
        console.transIcon = open.Content();
        // A radius of 7 on a side of 14 makes a round dot, which juts 4 over the button's corner.
        console.goError = open.Surface().Fill(14, 14, Palette.Flame, 7, "sError").At(-4, -4);
        console.btnSettings = right.Square("settings", nameof(OnBtnSettings), 40, iconSize: 22).At(1184, 672).Named("btnSettings");
        console.btnClear = right.Square("bin", nameof(OnBtnClear), 40, iconSize: 22).At(1136, 672).Named("btnClear");

        // Must exist before Filter is called, which adds its widgets to this card. Its right edge,
        // 832 + 440 = 1272, lines up with the buttons.
        console.goSettings = right.Card(440, 176).At(832, 484);
        (console.chkFilterInclude, console.inpFilterInclude) = Filter(console, "Only", "inpFilterInclude", 20);
        (console.chkFilterExclude, console.inpFilterExclude) = Filter(console, "Without", "inpFilterExclude", 96);
        // Comes after all widgets are built, since the walk finds only what is already in the
        // tree; inactive ones are included.
        foreach (var b in root.GetAllBelow<Button>(includeInactive: true)) b.SkipFocus = true;
        // For developers only, in their language.
        foreach (var words in root.GetAllBelow<UILocalize>(includeInactive: true)) words.Enabled = false;
        return root;
    }

    /// <summary>
    /// Makes one row of the card, at y. Both rows share their handlers and the submitted text is
    /// not passed on, so a handler has to read the widgets themselves.
    /// </summary>
    private static (CheckBox, TextField) Filter(debugConsole console, string name, string input, float y)
    {
        var check = console.goSettings.Check(name, nameof(OnChkFilter)).At(16, y + 14);
        var field = console.goSettings.Field("words, by commas", 272).At(152, y).Named(input);
        (field.MaxLength, field.Submitted) = (2000, _ => console.OnInpSubmitFilter());
        return (check, field);
    }
}
