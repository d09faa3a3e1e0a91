/*
 * Builds the nodes of the upgrades list: the corner with level and coaches, two tile lists of
 * different width, and the stars and skip button of the celebration. PopulateUI shows one of the
 * two lists at a time, and the celebration switches stars and skip button on and off, so both
 * start hidden.
 */
namespace DuridaRuvir;

public sealed partial class UIUpgradesPanelUpgrades
{
    /// <summary>
    /// ListHeight is two rows of tiles and the gap of 16 between them.
    /// </summary>
    private const float CelebrationSecs = 2.2f, StarGap = 0.06f, StarSecs = 0.8f, ListHeight = 2 * UIUpgradesItem.Height + 16;

    private ItemList<string> lstFew = null!, lstMany = null!;
    private readonly List<Picture> faces = [];
    private readonly List<Node> stars = [];
    private Label lblXP = null!;
    private ProgressBar barXP = null!;
    private Sprite icoXP = null!;
    private Node goSkip = null!;
    private Button btnBack = null!, btnPlusCoach = null!;

    protected override void LayOut(Node at)
    {
        at.Dim();
        at.Header("Upgrades", nameof(UIUpgrades.OnBtnBack));
        btnBack = at.Find("Back")!.Need<Button>();
        var corner = at.Row(12, Pivot.TopRight, "Corner").At(1240, 28);
        var level = corner.Fill(160, 52, Palette.Plate, 10, "Level");
        icoXP = level.Icon("star", 24).At(14, 14);
        lblXP = level.Heading("", 18).At(48, 6);
        barXP = level.Bar(96, 6, Palette.Chalk, Palette.TrackDark).At(48, 36);
        corner.Space(6);
        // ShowCoaches hides the faces beyond the number of coaches there are.
        for (int i = 0; i < 4; i++)
        {
            var face = corner.CoachFace(i, 52).Named("Coach");
            face.Node.Add<Button>(b => (b.SkipFocus, b.Message) = (true, nameof(UIUpgrades.OnBtnCoachTip)));
            faces.Add(face);
        }
        btnPlusCoach = corner.Square("plus", nameof(UIUpgrades.OnBtnPlusCoach), kind: ButtonKind.Chalk).Named("btnPlusCoach");
        corner.Space(6);
        Wallet.Build(corner, eCurrency.HC, eCurrency.SC1);

        // Four tiles fill the page two by two; with the mines there are eight, for which only a high window has the room.
        lstFew = Tiles(2);
        lstFew.Grows = true;
        lstMany = Tiles(4);
        nativeAd = NativeAdView.AtFoot(lstFew, "Upgrades", 1200);
        // Both lists share one foot.
        lstMany.Foot = lstFew.Foot;

        // The number of stars also sets the shares of experience: of 10 points each star lands 2.
        // The last starts after 0.24 seconds and lands at 1.04, well within CelebrationSecs.
        for (int i = 0; i < 5; i++) stars.Add(LayOutStar(at));
        // Large enough to catch a press anywhere on the page. Hiding it is the signal to skip, as
        // corCelebrate waits only while it is active.
        goSkip = at.Add("Skip", n => n.Add<Button>(b =>
            (b.Width, b.Height, b.FirstFocus, b.Message) = (4000, 4000, true, nameof(OnBtnSkip)))).At(640, 360);
        goSkip.SetActive(false);

        // White stars with a blue edge are seen over tiles and stadium alike.
        static Node LayOutStar(Node at)
        {
            var star = at.Group("Star");
            star.Icon("star", 52, Palette.Blue).At(-26, -26).OnTop = true;
            star.Icon("star", 38, Palette.Chalk).At(-19, -19).OnTop = true;
            star.SetActive(false);
            return star;
        }

        ItemList<string> Tiles(int columns) => at.List<string>(1200, ListHeight, UIUpgradesItem.Height, cell =>
        {
            // The gaps are taken off first: two columns give tiles of 592, four give 288.
            var tile = UIUpgradesItem.Build(cell, (1200f - 16 * (columns - 1)) / columns);
            return (key, _) => ShowTile(tile, key);
        }, columns: columns, gap: 16, edge: 28).At(40, 116);
    }
}
