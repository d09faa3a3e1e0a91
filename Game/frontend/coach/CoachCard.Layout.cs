/*
 * Lays out the coach's card and switches it between its two states, waiting and earned. Layout
 * builds the nodes once; Open keeps the instance and calls Fill for each showing, and Update calls
 * ShowReward when the ring is full. The waiting group and the button share one place, so just one
 * of them may be active.
 */
namespace DuridaRuvir;

public sealed partial class CoachCard
{
    /// <summary>
    /// Words is the left edge of the text column, to the right of the face.
    /// </summary>
    private const float Width = 760, Height = 300, Words = 232;

    private Picture face = null!;
    private Label lblTitle = null!, lblText = null!, lblPromise = null!, lblAhead = null!;
    private ProgressRing ring = null!;
    private Node waiting = null!;
    private Button btnGoOn = null!, btnClose = null!;
    private Sprite icoPromise = null!;

    [Template("Prefabs/CoachCard")]
    private static Node Layout()
    {
        var root = new Node("CoachCard");
        var (c, at) = Kit.Screen<CoachCard>(root, "CoachCard", CanvasOrder.Advert, popUp: true);
        (c.canvas, c.tsWindow) = (root.Need<UICamera>(), c.Node.Need<ScreenMotion>());
        var card = at.PopUp(Width, Height, close: nameof(OnBtnX));
        c.btnClose = card.Find("Close")!.Need<Button>();
        // A key that is still tapped from play must find nothing to press.
        c.btnClose.SkipFocus = true;
        c.face = card.CoachFace(0, 168).At(32, 40);
        card.Text("Coach's tip", 18, Face.Bold, Palette.Slate).At(Words, 40);
        // Texts stay empty here, since Fill sets them for each card. The title has 760 - 232 - 80
        // = 448 to itself and shrinks when it is longer.
        c.lblTitle = card.Title("", 32).At(Words, 64);
        (c.lblTitle.Overflow, c.lblTitle.Width) = (Overflow.Shrink, Width - Words - 80);
        c.lblText = card.Text("", 20, Face.SemiBold, Palette.Ink, Width - Words - 40).At(Words, 116);

        c.waiting = card.Group("Waiting").At(Words, 214);
        c.ring = c.waiting.ProgressRing(52, 8).At(0, 4);
        c.lblAhead = c.waiting.Heading("", 22, Palette.Slate).At(70, 18);

        c.btnGoOn = card.Main("", null, nameof(OnBtnGoOn), 0, 60, 28).Named("GoOn").At(Words, 214);
        // It gives what it shows, and takes nothing.
        c.btnGoOn.Node.Need<ButtonFace>().OnlyNamesPrice = true;
        c.lblPromise = c.btnGoOn.Content().Heading("", 28);
        c.icoPromise = c.btnGoOn.Content().Icon("play", 30);
        return root;
    }

    /// <summary>
    /// The card is reused, so everything that the last showing changed must be set back here. It
    /// reads canLeaveEarly, which Open therefore assigns beforehand.
    /// </summary>
    private void Fill(HouseCards.Card card, AdPromise promise)
    {
        face.Show(0);
        lblTitle.textLoc = Loc(card.Key);
        lblText.textLoc = Loc(card.Key + "Text");
        lblPromise.textLoc = lblAhead.textLoc = promise.Words;
        icoPromise.Node.SetActive(promise.Icon.Length > 0);
        // Without an icon the old name stays, unseen, because the node is off.
        if (promise.Icon.Length > 0) icoPromise.Name = "icon/" + promise.Icon;
        ring.Value = 0;
        waiting.SetActive(true);
        btnGoOn.Node.SetActive(false);
        btnClose.Node.SetActive(canLeaveEarly);
    }

    /// <summary>
    /// Runs once per showing, after the reward has been reported, so the button only has to close
    /// the card. It takes the focus, which the close button is kept from.
    /// </summary>
    private void ShowReward()
    {
        waiting.SetActive(false);
        btnGoOn.Node.SetActive(true);
        btnGoOn.Node.Pop();
        btnGoOn.TakeFocus();
        SoundList.PlaySoundVariation("svTipShow");
    }
}
