namespace DuridaRuvir;

public sealed partial class UIAchievementsNotifier
{
    private const string PrefabPath = "Prefabs/Corvanta/Achievements/NotifierUIRoot";
    // Right of a shoot-out's score, left of a menu's balances, and above its big word, also while it dips.
    private const float Left = 468, LeftInMenu = 300, Width = 400, Height = 112, CrestScale = 0.78f, WordsAt = 160;

    private Node place = null!, banner = null!;
    private Tween tpSlider = null!;
    private Crest crest = null!;
    private Label lblTitle = null!;

    [Template(PrefabPath)]
    private static Node Layout()
    {
        var root = new Node("NotifierUIRoot");
        // It takes no clicks: whoever plays on presses through it.
        root.Add<UICamera>(c => (c.Order, c.Enabled) = (CanvasOrder.Banner, false));
        var n = root.Add<UIAchievementsNotifier>();
        n.place = root.Add("Canvas").At(-640, -360).Corner(Pivot.Top).Group("Place");
        n.banner = n.place.Group("Banner");
        n.tpSlider = n.banner.Add(new TweenPosition { From = new Vector3(0, Height, 0), Ease = Ease.OutCubic });
        // What dips must not open a gap above.
        n.banner.Fill(Width, Height + 14, Palette.Plate, 14).At(0, -14);
        n.crest = Crest.Build(n.banner, onDark: true).At(20, 3);
        n.crest.Node.LocalScale = Vector3.One * CrestScale;
        n.crest.Landed = n.OnStarLanded;
        var words = n.banner.Column(7, Pivot.Left, name: "Words").At(WordsAt, Height / 2);
        words.Text("Achievement", 17, Face.Bold, Palette.Fog).MakeRoom();
        n.lblTitle = words.Heading("", 28, Palette.Chalk);
        (n.lblTitle.Overflow, n.lblTitle.Width) = (Overflow.Shrink, Width - WordsAt - 20);
        n.lblTitle.MakeRoom(40);
        n.banner.WillMove();
        n.banner.SetActive(false);
        return root;
    }
}
