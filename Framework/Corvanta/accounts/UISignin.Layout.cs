/*
 * Builds the sign-in screen in code and brings it up to date from the services. Layout stores the
 * nodes that change later, and LayOutPass adds the drawn pass beside the accounts. UpdateAllUI
 * asks the network and progress services anew and switches between the accounts with the drawn
 * face, and the busy sign that takes their place during a login. It remembers no state, so it has
 * to run again after a change: on showing, when a login has begun and when one has failed.
 */
namespace DuridaRuvir;

public sealed partial class UISignin
{
    private static readonly Color Photo = Color.Rgb(0xDDE3FC), Figure = Color.Rgb(0xA9B1E6), Cloth = Color.Rgb(0xC5CAF6);

    private Label lblBody = null!;
    private Node goAccounts = null!, goFace = null!, goWaiting = null!;
    private Button btnFB = null!, btnGoogle = null!;
    private Sprite texMyFlag = null!;

    [Scene("SigninScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UISignin>("SigninScreen");
        at.Dim().Node.Add<EmptyStand>();
        at.Back(nameof(OnBtnBack));
        at.Word("Login", 110, width: 640).At(38, 115);
        s.lblBody = at.Text("", 22, width: 640).At(40, 262);
        // Must be set before the two calls of Account, which hang their buttons on it.
        s.goAccounts = at.Column(18, name: "Accounts").At(40, 372);
        s.btnFB = Account("Facebook account", "friends", nameof(OnBtnFB));
        s.btnGoogle = Account("Google account", "play", nameof(OnBtnGoogle));
        s.LayOutPass(at);

        Button Account(string name, string icon, string click)
        {
            var b = s.goAccounts.Button(ButtonKind.Chalk, name, icon, click, 440, 80, 22, iconSize: 30, gap: 16, padLeft: 22, left: true);
            b.Node.Need<ButtonFace>().OnlyNamesPrice = true; // it gives them
            // Show finds this row by its name. It ends at 418, as far from the right edge of the
            // 440 wide button as padLeft is from the left: 22.
            var present = b.Surface().Row(8, Pivot.Right, "Present").At(418, 40);
            present.Heading("", 22);
            present.Icon("diamond", 24);
            return b;
        }
    }

    /// <summary>A pass for the stadium that still has no face.</summary>
    private void LayOutPass(Node at)
    {
        var pass = at.Group("Pass").At(750, 214);
        Ribbon(-24.4f, 115);
        Ribbon(24.4f, 245);
        pass.Fill(48, 40, Cloth, 6, "Clip").At(156, -30);
        var card = pass.Card(360, 446);
        card.Fill(96, 18, Palette.Plate, 9, "Slot").At(132, 18);
        var photo = card.Fill(304, 260, Photo, 8, "Photo").At(28, 60);
        goFace = photo.Group("Face");
        // Head and shoulders share the middle of the photo: 109 + 86 / 2 and 49 + 206 / 2 both
        // give 152, half of 304.
        goFace.Fill(86, 126, Figure, 40, "Head").At(109, 38);
        var shoulders = goFace.Fill(206, 86, Figure, 84, "Shoulders").At(49, 174);
        shoulders.Need<Box>().RoundBottom = false;
        goWaiting = photo.Busy().At(152, 130);
        card.Fill(78, 52, Photo, 6, "Nation").At(28, 348);
        texMyFlag = card.Flag("", 78).At(28, 348);
        card.Fill(208, 20, Color.Rgb(0xC9CFEC), 10, "Name").At(124, 348);
        card.Fill(125, 20, Photo, 10, "Club").At(124, 380);

        void Ribbon(float turn, float x)
        {
            var band = pass.Group("Ribbon").At(x, -140);
            band.LocalEuler = new Vector3(0, 0, -turn);
            // Up to the edge of a high window, too.
            band.Fill(54, 1330, Palette.Blue, 0).At(-27, -1200);
            // Mirrored on the two bands: from -15 to -10 on one, from 10 to 15 on the other.
            band.Fill(5, 1330, Cloth, 0, "Thread").At(turn < 0 ? -15 : 10, -1200);
        }
    }

    private void UpdateAllUI()
    {
        bool waiting = IsWaiting;
        lblBody.textLoc = Loc(waiting ? "msgConfirmInBrowser" : "msgSignInFollows");
        goAccounts.SetActive(!waiting);
        goFace.SetActive(!waiting);
        goWaiting.SetActive(waiting);
        texMyFlag.Name = "flag/" + PlayerProgressService.Get()?.GetCodeForCountrySet();
        Show(btnFB, FacebookService.IsSigninAvailable() && !FacebookService.IsLoggedIn());
        Show(btnGoogle, GoogleService.Get() is { } google && google.IsSigninAvailable() && !google.IsLoggedIn());
        (btnFB.Node.ActiveSelf ? btnFB : btnGoogle).Lead(btnFB, btnGoogle);

        static void Show(Button b, bool isThere)
        {
            b.Node.SetActive(isThere);
            // Both buttons promise the same reward, and once it was received the number is 0 and
            // hides the row.
            int diamonds = PlayerProgressService.Get()?.IsFBLoginRewardReceived() == true ? 0 : FacebookService.GetFBLoginReward();
            var present = b.Surface().Find("Present")!;
            present.SetActive(diamonds > 0);
            // The row may just have been switched off, so the label has to be looked for among
            // inactive nodes too.
            present.GetBelow<Label>(includeInactive: true)!.textLoc = "+" + LocNum(diamonds);
        }
    }
}
