/*
 * Builds the review screen and keeps in fields the nodes, labels and buttons that the other
 * methods of DRSScreen work with. Decision, counts and offers stand on the left, the card with the
 * two photos and the buttons that step through the poses on the right. Labels start empty or at 0
 * and get their values in UpdateUI; the pictures are filled by UpdateCharCameraRects.
 */
namespace DuridaRuvir;

public sealed partial class DRSScreen
{
    private const float PhotoWidth = 256, PhotoHeight = 420;

    private Node goPlayer = null!, goUmpire = null!;
    private Picture picPlayer = null!, picUmpire = null!;
    private Label lblCost = null!, lblDecision = null!, lblReviewsTaken = null!, lblReviewsInFavour = null!, lblReviewsLostUmpCall = null!;
    private Box sDecision = null!;
    private Button btnReview = null!, btnRules = null!, btnOut = null!;
    private EffectiveUsageCount effUsageCountUI = null!;

    [Scene("DRSScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<DRSScreen>("DRSScreen");
        (s.goPlayer, s.goUmpire) = (PosePhoto.Stage(scene, "review"), PosePhoto.Stage(scene, "umpire"));
        Ground(at);
        at.Word("Umpire's decision", 64, width: 620).At(40, 56);
        s.sDecision = at.Fill(300, 84, Palette.Flame, 12, "Decision").At(40, 150).Need<Box>();
        s.lblDecision = s.sDecision.Node.Number("", 48, Palette.Ink).Aligned(TextAlign.Center, 280).At(10, 18);
        var counts = at.Column(18, name: "Counts").At(40, 282);
        s.lblReviewsTaken = Count("Reviews taken");
        s.lblReviewsInFavour = Count("Won");
        s.lblReviewsLostUmpCall = Count("Lost on umpire's call");
        var offer = at.Row(18, name: "Offers").At(40, 472);
        s.btnReview = offer.Offer(ButtonKind.Chalk, "diamond", "", "Review", nameof(OnBtnReview)).Named("Review");
        // Offer makes the price label itself, so it is looked up by its node name. Without a node
        // called Amount this would fail while the screen is built.
        s.lblCost = s.btnReview.Node.FindDeep("Amount")!.Need<Label>();
        s.btnRules = offer.Side("Rules", "info", nameof(OnBtnDrsRules), h: 92);
        s.effUsageCountUI = EffectiveUsageCount.Build(at).At(42, 606);

        // Two photos of 256 by 420 and a margin of 16 all round make 544 by 452. The second photo
        // starts at 16 + 256 = 272, right against the first.
        var card = at.Card(2 * PhotoWidth + 32, PhotoHeight + 32, 10).At(656, 134);
        s.picPlayer = card.Photo(PhotoWidth, PhotoHeight).At(16, 16);
        s.picUmpire = card.Photo(PhotoWidth, PhotoHeight).At(16 + PhotoWidth, 16);
        at.Previous(nameof(OnBtnPrev)).At(862, 608);
        at.Square("next", nameof(OnBtnNext)).Named("Next").At(934, 608);
        s.btnOut = at.Close(nameof(OnBtnClose));

        // Returns just the number, since the words beside it do not change.
        Label Count(string what)
        {
            var row = counts.Row(14, Pivot.TopLeft, what);
            var number = row.Number("0", 34, Palette.Sun);
            row.Text(what, 22, Face.Bold);
            return number;
        }
    }
}
