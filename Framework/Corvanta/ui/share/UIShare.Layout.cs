/*
 * Lays out the share screen and fits it to the picture at hand. Layout builds every piece once;
 * PopulateUI then runs at each Show, chooses between the game's own picture and the one given to
 * SetData, and passes the resulting size to Frame. Frame moves everything that hangs on the
 * picture's edges, so a size change has to go through it.
 */
namespace DuridaRuvir;

public sealed partial class UIShare
{
    private const float Width = 976, Height = 549, Left = 152, Top = 28, Arm = 62, Thick = 8;
    /// <summary>The corners stand so far outside what they frame.</summary>
    private const float Gap = 1;

    /// <summary>What stands between the corners.</summary>
    private Box frame = null!;
    private Picture texBkgFull = null!, texBkgPartial = null!;
    private Label lblMsg = null!, lblVersion = null!;
    private Button btnChangeBkg = null!, btnShareFB = null!, btnInvite = null!;
    private Node version = null!, ways = null!;
    private readonly List<(Node Node, bool Right, bool Foot)> corners = [];

    [Scene("ShareScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIShare>("ShareScreen");
        var ground = at.Dim();
        // A paused match shines through, and its buttons must not answer.
        ground.TakesClicks = true;
        ground.Node.Add<EmptyStand>();
        at.Back(nameof(OnBtnBack));
        var sent = at.Group("Sent");
        s.frame = sent.Fill(Width, Height, Palette.Ink, 0, "Picture").At(Left, Top).Need<Box>();
        s.texBkgFull = s.frame.Node.Photo(Width, Height);
        s.texBkgPartial = s.frame.Node.Photo(Width, Height);
        s.version = s.frame.Node.Row(0, Pivot.BottomRight, "Version");
        s.lblVersion = s.version.Tag("", null, Palette.Plate).Content().Heading("", 17);
        s.lblMsg = s.frame.Node.Word("", 60, width: Width - 120).Named("Message");
        s.lblMsg.Pivot = Pivot.Center;
        foreach (var (right, foot) in ((bool, bool)[])[(false, false), (true, false), (false, true), (true, true)])
            s.corners.Add((Corner(sent, right, foot), right, foot));

        var ways = s.ways = at.Row(18, name: "Foot").At(Left, 612);
        // Room is worked out afresh from where the row stands, as Frame shifts it. At the full
        // width it is 976, or 716 while the button for the next picture takes its 260.
        ways.Add<Squeeze>(q => q.Room = () => Left + Width - ways.LocalPosition.X - (s.btnChangeBkg.Node.ActiveSelf ? 260 : 0));
        ways.Main("Share", "share", nameof(OnBtnShareNative), h: 76, size: 22);
        s.btnShareFB = ways.Button(ButtonKind.Chalk, "Post for friends", "friends", nameof(OnBtnShareFB), h: 76);
        s.btnInvite = ways.Button(ButtonKind.Plate, "LBInviteFBFriends", "mail", nameof(OnBtnInvite), h: 76);
        s.btnChangeBkg = at.Row(0, Pivot.TopRight, "Next").At(Left + Width, 612)
            .Button(ButtonKind.Plate, "Next picture", "refresh", nameof(OnBtnChangBkg), h: 76);
    }

    /// <summary>
    /// The node's origin is the outer corner of the angle, and both bars run inwards from it; right
    /// and foot shift them by their own size to the other side.
    /// </summary>
    private static Node Corner(Node at, bool right, bool foot) => at.Add("Corner", n =>
    {
        n.Fill(Arm, Thick, Palette.Chalk, 4).At(right ? -Arm : 0, foot ? -Thick : 0);
        n.Fill(Thick, Arm, Palette.Chalk, 4).At(right ? -Thick : 0, foot ? -Arm : 0);
    });

    private void PopulateUI()
    {
        // A texture that is null or already destroyed counts as none, and the game's own picture
        // is used.
        bool own = !texToShare.Exists();
        texBkgFull.Node.SetActive(own);
        texBkgPartial.Node.SetActive(!own);
        btnChangeBkg.Node.SetActive(own);
        btnShareFB.Node.SetActive(FacebookService.CanPost);
        // A challenge is for somebody who is here already.
        btnInvite.Node.SetActive(own && FacebookService.CanInvite && fbIDsToTag.Count == 0);
        texBkgPartial.Texture = texToShare;
        // The own picture always fills the frame; a given one keeps its proportions.
        var (w, h) = own ? (Width, Height) : Fitting(texToShare!.Width, texToShare.Height);
        Frame(w, h);
        lblVersion.Raw("v" + Util.GetVersion());
        lblMsg.Node.SetActive(bOverlayMsg && msg.Length > 0);
        lblMsg.Raw(msg);
        if (own) LoadBackground();
    }

    /// <summary>As large as it fits, and never larger than it is.</summary>
    public static (float Width, float Height) Fitting(float width, float height)
    {
        // Limits the width first, then the height. 1952 x 1098 becomes 976 x 549; 600 x 1200
        // passes the width but is too high, so it becomes 274.5 x 549; 800 x 400 stays as it is.
        float w = Math.Min(Width, width), h = w * height / width;
        return h > Height ? (w * Height / h, Height) : (w, h);
    }

    private void Frame(float w, float h)
    {
        // Centres the picture in the full area: one 600 wide starts at 152 + 188 = 340.
        float x = Left + (Width - w) / 2, y = Top + (Height - h) / 2;
        frame.At(x, y);
        // The buttons start under the picture's left edge and keep their height on the screen.
        ways.LocalPosition = ways.LocalPosition with { X = x };
        (frame.Width, frame.Height, texBkgPartial.Width, texBkgPartial.Height) = (w, h, w, h);
        // Corners stand outside by bar and gap, 9 units: for the full picture at x 143 and 1137, y
        // 19 and 586.
        foreach (var (node, right, foot) in corners)
            node.At(right ? x + w + Thick + Gap : x - Thick - Gap, foot ? y + h + Thick + Gap : y - Thick - Gap);
        // Another page's figures reach further down than a picture's own motif.
        float margin = texToShare.Exists() ? 8 : 20;
        version.At(w - margin, h - margin);
        lblMsg.At(w / 2, h - 112);
    }
}
