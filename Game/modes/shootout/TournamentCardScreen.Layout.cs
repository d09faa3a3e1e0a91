/*
 * Builds a tournament's card: title, the player's photo and flag against the rival's flag, the
 * match numbers or a mark of completion, the play button, and a dot for each match of the ladder.
 * Layout creates everything once and leaves the changing labels empty. LayOutDots only places the
 * dots; they get their size and colour from ShowDot, which has to be called for each of them.
 */
namespace DuridaRuvir;

public sealed partial class TournamentCardScreen
{
    private Label lblCardTitle = null!, lblGameNum = null!, lblMatchNum = null!, lblProgress = null!;
    private Sprite flagMe = null!, flagVs = null!;
    private PlayerPhoto texPlayerPic = null!;
    private Node goNumbers = null!, goCompleted = null!;
    private readonly List<Box> dots = [];

    [Scene("TournamentCardScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<TournamentCardScreen>("TournamentCardScreen");
        at.ScrimLeft(0.46f, 0.70f);
        at.Gradient(true, (0.76f, Palette.Ink.WithAlpha(0)), (0.83f, Palette.Ink.WithAlpha(0.94f)), (1, Palette.Ink.WithAlpha(0.96f)));
        s.btnBack = at.Back(nameof(OnBtnBack));
        s.btnClose = at.Close(nameof(OnBtnClose));
        s.lblCardTitle = at.Word("", 96, width: 620).At(40, 112);

        var sides = at.Row(16, Pivot.Left, "Sides").At(40, 360);
        s.texPlayerPic = PlayerPhoto.Build(sides, 64);
        s.flagMe = sides.Flag("US", 96);
        sides.Number("versus", 30, Palette.Fog);
        s.flagVs = sides.Flag("US", 96);
        s.goNumbers = sides.Column(4, name: "Numbers");
        s.lblGameNum = s.goNumbers.Heading("", 24);
        s.lblMatchNum = s.goNumbers.Text("", 18, color: Palette.Fog);
        (s.lblMatchNum.Overflow, s.lblMatchNum.Width) = (Overflow.Shrink, 340);
        s.goCompleted = sides.Row(9, name: "Completed");
        s.goCompleted.Mark("tick", 32, Palette.Blue, Palette.Chalk);
        s.goCompleted.Heading("Completed", 24);

        at.Main("Play", "play", nameof(OnBtnPlay), w: 300).At(40, 438);
        s.lblProgress = at.Heading("", 22).At(50, 552);
        s.LayOutDots(at.Group("Dots").At(40, 592));
    }

    /// <summary>Three for each nation, from the foot up; the weakest nation at the left.</summary>
    private void LayOutDots(Node at)
    {
        // Dots are stored in match order, so dots[i] is match i counted from 0. The whole division
        // picks the nation's column and the remainder the height: with three wins each, match 4 is
        // in column 1 at x 60, one step up at y 44.
        for (int i = 0; i < NationLadder.Matches; i++)
            dots.Add(at.Add("Dot").At(20 + i / NationLadder.WinsEach * 40, 72 - i % NationLadder.WinsEach * 28).Add<Box>());
    }

    /// <param name="dot">What is drawn.</param>
    /// <param name="when">Below 0 for a match that is won, 0 for the next.</param>
    private static void ShowDot(Box dot, int when)
    {
        // A won match gets 21, the next one 27 with a border of 4, and later ones 12. Half the
        // size as radius keeps each of them round.
        float size = when < 0 ? 21 : when == 0 ? 27 : 12;
        (dot.Width, dot.Height, dot.Radius) = (size, size, size / 2);
        dot.Color = when < 0 ? Palette.Chalk : when == 0 ? Palette.Sun : Color.Rgb(0x6673DC);
        (dot.Border, dot.BorderColor) = (when == 0 ? 4 : 0, Palette.Ink);
    }
}
