/*
 * Builds the message window once, with a piece for everything a message can have, and then fits it
 * to each message. ExpectYes comes first and sets the focus and the guard on yes. Open then sets
 * the texts, and ShowPicture, ShowStage and ShowButtons switch their pieces on or off. LayOut has
 * to come after them, since it stacks only what is active and measures the printed texts.
 */
namespace DuridaRuvir;

public sealed partial class MessageDialog
{
    private const float Width = 560, Left = 32, Inner = Width - 2 * Left, LongestBody = 340, WidestPicture = 390, StageHeight = 164;

    private Node card = null!, buttons = null!, close = null!, text = null!, stage = null!, around = null!;
    private Label m_lblTitle = null!, m_lblBody = null!;
    private CheckBox chkDontShowAgain = null!;
    private Picture photo = null!;
    private NativeAdView nativeAd = null!;
    private PriceGuard yesIsGuarded = null!;
    private Button one = null!, yes = null!, no = null!, facebook = null!, google = null!, apple = null!;

    [Template("Prefabs/MessageDialogUIRoot")]
    private static Node Layout()
    {
        var root = new Node("MessageDialogUIRoot");
        var (d, at) = Kit.Screen<MessageDialog>(root, "MessageDialog", CanvasOrder.Dialog, popUp: true);
        (d.canvas, d.tsWindow) = (root.Need<UICamera>(), d.Node.Need<ScreenMotion>());
        var card = d.card = at.PopUp(Width, 300, close: nameof(OnBtnX));
        card.Need<Box>().TakesClicks = true;
        d.around = at.Add("Around", n => n.Add<Button>(b =>
            (b.Width, b.Height, b.SkipFocus, b.Clicked) = (4000, 4000, true, d.OnBtnX))).At(640, 360);
        // Takes the card's index and so comes before it: the card lies on top, and a click on it
        // does not count as one beside it.
        d.around.SiblingIndex = card.SiblingIndex;
        d.close = card.Find("Close")!;
        // A little less round than the card, whose white would shine through at the corners.
        d.stage = card.Fill(Width, StageHeight, Palette.PlateHigh, 13, "Stage");
        d.stage.SiblingIndex = 0;
        d.stage.Need<Box>().RoundBottom = false;
        d.m_lblTitle = card.Title("").Aligned(TextAlign.Left, Inner - 40);
        var page = card.Scrolling(Inner, LongestBody, name: "Text");
        // The scrolling frame, not the page in it: LayOut moves and clips this one.
        d.text = page.Parent!;
        d.m_lblBody = page.Text("", 20, Face.Medium, Palette.Body, Inner);
        d.m_lblBody.LineHeight = 1.45f;
        d.photo = card.Photo(0, 0);
        d.nativeAd = NativeAdView.LayOut(card, "Dialog", Inner);
        d.chkDontShowAgain = card.Check("Don't show this again");
        var row = d.buttons = card.Row(18, name: "Buttons");
        d.one = Big(ButtonKind.Sun, "msgOK", nameof(OnBtnsOneBtn1));
        d.yes = Big(ButtonKind.Mist, "msgYes", nameof(OnBtnsTwoBtn1));
        d.no = Big(ButtonKind.Mist, "msgNo", nameof(OnBtnsTwoBtn2));
        d.facebook = Big(ButtonKind.Blue, "Facebook Login", nameof(OnBtnsFBBtn1));
        d.google = Big(ButtonKind.Blue, "Google Login", nameof(OnBtnsGoogleBtn1));
        d.apple = Big(ButtonKind.Blue, "Apple Login", nameof(OnBtnsAppleBtn1));
        d.yesIsGuarded = PriceGuard.Watch(d.yes);
        d.one.FirstFocus = true;
        return root;

        // OK stands alone and fills the row of 496. The others get (496 - 18) / 2 = 239, so that
        // two of them and the gap fill it just as well.
        Button Big(ButtonKind kind, string words, string click) =>
            row.Button(kind, words, null, click, words == "msgOK" ? Inner : (Inner - 18) / 2, 60, 22);
    }

    /// <summary>The yellow answer is the one that has the focus: a stray Enter loses nothing.</summary>
    internal void ExpectYes(bool expected, bool pays, bool waits)
    {
        (expected ? yes : no).Lead(yes, no);
        (yesIsGuarded.Enabled, yesIsGuarded.IsFree) = (pays || waits, !pays);
    }

    private void ShowPicture(Texture? picture, int height)
    {
        photo.Node.SetActive(picture is not null);
        photo.Texture = picture;
        if (picture is null) return;
        // The width is capped and the height follows from it, so the shape is kept. An 800 x 400
        // picture asked for at height 300 would be 600 wide: it becomes 390 x 195.
        float aspect = (float)picture.Width / picture.Height;
        photo.Width = Math.Min(WidestPicture, (int)(aspect * height));
        photo.Height = (int)(photo.Width / aspect);
    }

    private void ShowStage(Action<Node>? above)
    {
        stage.SetActive(above is not null);
        close.Need<Sprite>().Color = above is null ? Palette.Slate : Palette.Fog;
        close.At(Width - 28 - (above is null ? 24 : 12), above is null ? 30 : 12);
        // The window is used again for the next message, so the last one's piece has to go, also
        // when this one brings none.
        stage.Find("Piece")?.DestroyNow();
        above?.Invoke(stage.Group("Piece").At(Width / 2, StageHeight / 2));
    }

    private void ShowButtons()
    {
        // OKCancel gets no second button: its cancel is the close button, which CanCancel switches
        // on below.
        one.Node.SetActive(m_MBT is MessageBoxType.OK or MessageBoxType.OKCancel);
        bool ask = m_MBT is MessageBoxType.YesNo or MessageBoxType.YesNoCancel;
        yes.Node.SetActive(ask);
        no.Node.SetActive(ask);
        var (fb, go, ap) = m_MBT == MessageBoxType.SocialSignIn ? SignIns() : default;
        facebook.Node.SetActive(fb);
        google.Node.SetActive(go);
        apple.Node.SetActive(ap);
        close.SetActive(CanCancel);
        around.SetActive(IsNotice);
    }

    /// <summary>The network used before, or else those that can be had.</summary>
    private static (bool Facebook, bool Google, bool Apple) SignIns()
    {
        bool wasFacebook = FacebookService.Get()?.WasSignedIn() == true, wasGoogle = GoogleService.Get()?.WasSignedIn() == true;
        // Only one is offered here. If both were used before, Facebook wins.
        if (wasFacebook || wasGoogle) return (wasFacebook, !wasFacebook, false);
        if (AppleService.Get()?.WasSignedIn() == true) return (false, false, true);
        // Google is offered only where Apple is not, so with Facebook there are two buttons at
        // most, as many as the row holds.
        bool apple = AppleService.Get()?.IsSigninAvailable() == true, google = !apple && GoogleService.Get()?.IsSigninAvailable() == true;
        return (FacebookService.IsSigninAvailable() && !AccountQuestions.ShowFBLoginDeprication(), google, apple);
    }

    /// <summary>From top to bottom, each piece below the last one that shows; the card grows with them.</summary>
    private void LayOut()
    {
        float top = 26 + (stage.ActiveSelf ? StageHeight : 0);
        m_lblTitle.At(Left, top);
        // A title of one line still takes 35, so without a stage the body begins at 26 + 35 + 16 =
        // 77. A body longer than 340 scrolls.
        float y = top + Math.Max(35, m_lblTitle.PrintedSize.Y) + 16, body = Math.Min(LongestBody, m_lblBody.PrintedSize.Y);
        text.At(Left, y);
        // A text that goes on fades at its ends, above the first line and at the foot.
        const float Fade = 16;
        text.Need<Panel>().Clip = new Rect(0, -body, Inner, body + Fade);
        text.Need<Panel>().Softness = new Vector2(0, m_lblBody.PrintedSize.Y > body ? Fade : 0);
        text.Need<DragPanel>().ResetPosition();
        y += body;
        if (photo.Node.ActiveSelf) y = Put(photo.Node, (Width - photo.Width) / 2, 20, photo.Height);
        if (chkDontShowAgain.Node.ActiveSelf) y = Put(chkDontShowAgain.Node, Left, 22, 28);
        if (nativeAd.Node.ActiveSelf) y = Put(nativeAd.Node, Left, 20, nativeAd.Node.Need<Box>().Height);
        // No is left out because it shows only together with yes. Types Cancel and None have no
        // button, and the row then takes no height.
        bool any = one.Node.ActiveSelf || yes.Node.ActiveSelf || facebook.Node.ActiveSelf || google.Node.ActiveSelf
            || apple.Node.ActiveSelf;
        buttons.SetActive(any);
        if (any) y = Put(buttons, Left, 26, 60);
        float height = y + 34;
        card.Need<Box>().Height = height;
        // Centred on 1280 x 720, then raised by 17. With a one-line title, a body of 60 and only
        // an OK button, y ends at 77 + 60 + 26 + 60 = 223, the height is 257 and the top 214.5.
        card.At((1280 - Width) / 2, (720 - height) / 2 - 17);

        // Reads the current y and returns the piece's lower edge, which the caller must store for
        // the next piece.
        float Put(Node piece, float x, float gap, float h)
        {
            piece.At(x, y + gap);
            return y + gap + h;
        }
    }
}
