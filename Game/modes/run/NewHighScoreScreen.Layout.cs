/*
 * Builds the record screen: the beaten best and friends on the left, the photo card with the score
 * on the right, and arrows to change the pose. Text and pictures are filled in by Show and its
 * helpers. The card lands first; only then do the flash, the strike through the old best and the
 * counting score begin.
 */
namespace DuridaRuvir;

public sealed partial class NewHighScoreScreen
{
    private Node striker = null!, keeper = null!, goYouJustBeat = null!;
    private Label lblHighScore = null!, lblPointsScored = null!, lblYouJustBeat = null!, lblFirst = null!, lblOldBest = null!,
        lblAhead = null!, lblOn = null!;
    private StrikeOut crossed = null!;
    private Box card = null!, flash = null!;
    private Confetti paper = null!;
    private Picture photo = null!, texFriendPic = null!;

    [Scene("NewHighScore")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<NewHighScoreScreen>("NewHighScore");
        // Both stages are built inactive. TakePhoto picks one by the player's role, and
        // PosePhoto.Take switches it off again after the picture.
        s.striker = Stage("photo");
        s.keeper = Stage("photoKeeper");
        at.Dim();
        s.paper = at.Add("Paper").At(640, 360).Add<Confetti>(c => c.ClickThrough = true);
        at.Word("New high score", 108, width: 660).At(40, 56).LineHeight = 0.94f;

        s.LayOutBeaten(at);
        s.goYouJustBeat = at.Row(20, name: "Friends").At(40, 470);
        s.texFriendPic = s.goYouJustBeat.Photo(92, 92, radius: 12);
        s.lblYouJustBeat = s.goYouJustBeat.Text("", 24, Face.Bold, width: 420);
        var foot = at.Row(18, name: "Foot").At(40, 608);
        var on = foot.Main("Continue", null, nameof(OnBtnClose), h: 72, size: 24);
        // Kept because Show rewrites the button's text, to "Next run" when closing restarts the
        // game.
        s.lblOn = on.Node.GetBelow<Label>()!;
        on.Content().Icon("next", 26);
        // A player who taps on after the last kick would never see the record.
        PriceGuard.WatchFree(on);
        foot.Button(ButtonKind.Chalk, "Share picture", "share", nameof(OnBtnShareFB), h: 72);

        var card = s.card = at.Card(440, 640, 10).At(736, 40).Need<Box>();
        s.photo = card.Node.Photo(PhotoWidth, PhotoHeight, radius: 6).At(16, 16);
        // Covers the photo exactly and stays clear until the card has landed.
        s.flash = card.Node.Fill(PhotoWidth, PhotoHeight, Color.Clear, 6, "Flash").At(16, 16).Need<Box>();
        var score = card.Node.Row(18, Pivot.Left, "Score").At(26, 566);
        s.lblHighScore = score.Number("", 92, tracking: -0.05f);
        s.lblPointsScored = score.Heading("", 24);
        (s.lblPointsScored.Overflow, s.lblPointsScored.Width, s.lblPointsScored.LineHeight) = (Overflow.Wrap, 110, 1.15f);

        at.Previous(nameof(OnBtnPrev)).At(672, 260);
        at.Square("next", nameof(OnBtnNext)).Named("Next").At(1188, 260);

        Node Stage(string name)
        {
            var n = PosePhoto.Stage(scene, name);
            // Nothing falls before the face.
            n.Find("Paper")!.LocalPosition -= new Vector3(0, 0, 16);
            return n;
        }
    }

    /// <summary>The best until now, crossed out, and by how much it fell.</summary>
    private void LayOutBeaten(Node at)
    {
        const float size = 104;
        lblFirst = at.Text("nhsFirst", 28, Face.Bold, width: 600).At(40, 336);
        // ShowBeaten switches this row through the parent of lblOldBest, so that label must stay
        // its direct child. The row and lblFirst never show together: one needs an old best above
        // 0, the other a best of exactly 0.
        var row = at.Row(40, Pivot.Left, "Beaten").At(40, 366);
        row.Add<Squeeze>(static q => q.Room = static () => 600);
        lblOldBest = row.Number("", size, Palette.Fog, tracking: -0.05f);
        // The line is 104 / 12, about 8.7, thick. It starts disabled, and Show enables it when the
        // card lands.
        crossed = lblOldBest.Node.Add<StrikeOut>(static l =>
            (l.Thickness, l.Beyond, l.Ink, l.Seconds, l.Enabled) = (size / 12, 12, Palette.Flame, Kit.LandSecs, false));
        lblAhead = row.Number("", size, Palette.Sun, tracking: -0.05f);
    }
}
