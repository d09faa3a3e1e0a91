/*
 * Builds the scene shared by the screens before a match: header, wallet, a strip of flags to drag,
 * the two flags that meet and three skill bars. The generic LayOut makes the screen of the
 * subclass and hands over to the private one, which fills the fields. The strip stays empty until
 * Show calls AddCountry.
 */
namespace DuridaRuvir;

public abstract partial class MatchUpScreen
{
    private const float FlagWidth = 96;

    private Table uiTableStrip = null!;
    private DragPanel panelCountries = null!;
    private Label lblVs = null!;
    private Sprite flagMe = null!, flagVs = null!;
    private ProgressBar sldSPBat = null!, sldSPBow = null!, sldSPFld = null!;

    protected static void LayOut<T>(Scene scene, string title) where T : MatchUpScreen, new()
    {
        var (s, at) = scene.Screen<T>(typeof(T).Name);
        s.LayOut(at, title);
    }

    private void LayOut(Node at, string title)
    {
        BetweenBallsScreen.Ground(at);
        at.Header(title, nameof(OnBtnBack));
        btnBack = at.Find("Back")!.Need<Button>();
        btnClose = at.Close(nameof(OnBtnClose));
        Wallet.Build(at.Row(10, Pivot.TopRight, "Wallet").At(1168, 32), eCurrency.HC, eCurrency.SC1);

        var strip = at.Scrolling(1200, 76, 8, "Countries", across: true).At(0, 0);
        // The panel belongs to the parent of the strip, so it is the parent that gets its place on
        // the screen.
        panelCountries = strip.Parent!.At(40, 136).Need<DragPanel>();
        uiTableStrip = strip.Row(16, name: "Strip").At(0, 6).Need<Table>();

        flagMe = at.Flag("US", 220).At(270, 258);
        lblVs = at.Heading("", 30).Aligned(TextAlign.Center, 240).At(520, 310);
        flagVs = at.Flag("US", 220).At(790, 258);

        sldSPBat = Skill("Batting", 450, nameof(OnBtnToolTipSkillBat));
        sldSPBow = Skill("Bowling", 520, nameof(OnBtnToolTipSkillBall));
        sldSPFld = Skill("Fielding", 590, nameof(OnBtnToolTipSkillField));

        ProgressBar Skill(string name, float y, string tip)
        {
            at.Heading(name, 22).At(270, y);
            at.Square("info", tip, 44).Named(name + " tip").At(966, y - 8);
            return at.Bar(500, 16, Palette.Sun, Palette.Flame).At(440, y + 6);
        }
    }

    /// <summary>
    /// The name of the node is data: OnChkCountry takes it as the new rival and UpdateUI compares
    /// it with the rival. UpdateUI also relies on finding a Button and a Sprite on the node.
    /// </summary>
    private void AddCountry(string code) =>
        uiTableStrip.Node.Flag(code, FlagWidth).Named(code).Clickable(nameof(OnChkCountry));
}
