/*
 * Lays out the winner's screen: the large word in the middle, and below it the player's photo,
 * flag and message beside the button to go on. The word's scale tween is kept in a field because
 * Show restarts it on each visit, while the photo's Shown callback moves the words to suit whether
 * a photo is there.
 */
namespace DuridaRuvir;

public sealed partial class TournamentWinScreen
{
    private const float PhotoSize = 64;

    private PlayerPhoto texPlayerPic = null!;
    private Label lblWinMsg = null!;
    private Sprite flagMe = null!;
    private Tween word = null!;

    [Scene("TournamentWinScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<TournamentWinScreen>("TournamentWinScreen");
        at.ScrimBottom(0.96f, 0.46f);
        // The word comes last, from in front.
        var middle = at.Group("Word").At(640, 520);
        // Centred on the group: 1220 wide and starting at -610, so the scaling grows evenly to
        // both sides.
        var word = middle.Word("Champions", 206, width: 1220).Aligned(TextAlign.Center, 1220).At(-610, -92);
        word.Overflow = Overflow.Shrink;
        // Waits 0.6 s, then shrinks from 1.6 to 1; OutBack runs slightly past the end and settles.
        // The fade below has the same delay, so both start together.
        s.word = middle.Add(new TweenScale
        {
            From = new Vector3(1.6f, 1.6f, 1), To = Vector3.One, Delay = 0.6f, Duration = 0.28f,
            Ease = Ease.OutBack
        });
        middle.Add<Panel>();
        middle.Add(new TweenAlpha { From = 0, To = 1, Delay = 0.6f, Duration = 0.12f, PlayOnWake = true });

        s.texPlayerPic = PlayerPhoto.Build(at, PhotoSize);
        s.texPlayerPic.Node.At(40, 627);
        var words = at.Group("Words").At(0, 0);
        s.flagMe = words.Flag("US", 87).At(40, 626);
        s.lblWinMsg = words.Text("", 24, Face.Bold).At(147, 638);
        (s.lblWinMsg.Overflow, s.lblWinMsg.Width) = (Overflow.Shrink, 780);
        s.texPlayerPic.Shown = there =>
        {
            // With a photo, the words shift by 64 + 16 = 80 and the message narrows from 780 to
            // 700, so its right end stays where it was.
            float beside = there ? PhotoSize + 16 : 0;
            words.At(beside, 0);
            s.lblWinMsg.Width = 780 - beside;
        };
        var on = at.Main("Continue", null, nameof(OnBtnContinue), w: 214, h: 72, size: 24).At(1026, 620);
        on.Content().Icon("next", 26);
    }
}
