/*
 * Builds the toss screen as three groups of which ShowOnly shows at most one: the call, the choice
 * after a win, and the outcome after a loss with its offers to toss again. The coin is a component
 * on the screen's own node, outside the groups, so it goes on flying while they are all hidden.
 * Buttons are tied to their handlers by method name.
 */
namespace DuridaRuvir;

public sealed partial class TossScreen
{
    private TossCoin coin = null!;
    private Node goHeadsTails = null!, goWon = null!, goLost = null!;
    private Label lblResult = null!, lblContinueDiamondCost = null!;
    private Sprite flagRival = null!;
    private Button btnKick = null!, btnKeep = null!, btnRetryDiamonds = null!, btnRetryVideo = null!;
    private EffectiveUsageCount effUsageCountUI = null!;

    [Scene("Toss")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<TossScreen>("TossScreen");
        s.coin = s.Node.Add<TossCoin>();
        at.ScrimLeft(0.36f, 0.64f);
        s.btnBack = at.Back(nameof(OnBtnBack));

        s.goHeadsTails = at.Group("Call");
        s.goHeadsTails.Word("Heads or tails?", 108, width: 640).At(40, 96);
        var why = s.goHeadsTails.Text("ts_Why", 22, Face.Bold).At(40, 331);
        (why.Overflow, why.Width) = (Overflow.Shrink, 600);
        Choice(s.goHeadsTails, 40, "Heads", "shape/coin-heads", 152, nameof(OnBtnHeads)).FirstFocus = true;
        Choice(s.goHeadsTails, 300, "Tails", "shape/coin-tails", 152, nameof(OnBtnTails));

        s.goWon = at.Group("Won");
        s.goWon.Word("Toss won", 108, width: 640).At(40, 176);
        s.goWon.Text("ts_Won", 24, Face.Bold).At(40, 308);
        Choice(s.goWon, 40, "Kick first", "icon/ball", 120, nameof(OnBtnBat)).FirstFocus = true;
        Choice(s.goWon, 300, "Keep first", "icon/glove", 120, nameof(OnBtnBowl));

        s.goLost = at.Group("Lost");
        s.LayOutLost(s.goLost);
    }

    /// <summary>
    /// Cards are 236 wide, so places at x 40 and 300 leave a gap of 24.
    /// </summary>
    private static Button Choice(Node at, float x, string text, string picture, float size, string click)
    {
        var card = at.CardButton(236, 256, click, text).At(x, 388);
        var face = card.Surface();
        // Centres the picture in a square of 152 that begins 26 below the top: a size of 120 lands
        // at 58, 42 and one of 152 at 42, 26. Only pictures whose path begins with "icon" are
        // coloured in ink; the coins get white.
        face.Art(picture, size, size).At((236 - size) / 2, 26 + (152 - size) / 2).Color =
            picture.StartsWith("icon", StringComparison.Ordinal) ? Palette.Ink : Color.White;
        face.Heading(text, 28).Aligned(TextAlign.Center, 212).At(12, 198);
        return card;
    }

    private void LayOutLost(Node at)
    {
        at.Word("Toss lost", 108, width: 640).At(40, 64);
        flagRival = at.Flag("US", 66).At(40, 196);
        lblResult = at.Text("", 24, Face.Bold).At(124, 202);
        (lblResult.Overflow, lblResult.Width) = (Overflow.Shrink, 560);
        btnKick = at.Main("Kick first", "ball", nameof(OnBtnOK), w: 300).At(40, 300);
        // Lies on the same spot as Kick first; ShowResult shows the one that matches what the
        // rival decided. Both lead to OnBtnOK, as there is nothing left to choose.
        btnKeep = at.Main("Keep first", "glove", nameof(OnBtnOK), w: 300).At(40, 300);
        var again = at.Row(18, name: "Again").At(40, 452);
        btnRetryDiamonds = again.Offer(ButtonKind.Chalk, "diamond", "", "Toss again", nameof(OnBtnRetryDiamonds)).Named("Diamonds");
        // The price label is made by Offer and looked up by its node name, so UpdateUI can write
        // the cost into it.
        lblContinueDiamondCost = btnRetryDiamonds.Node.FindDeep("Amount")!.Need<Label>();
        btnRetryVideo = again.Offer(ButtonKind.Chalk, "video", "", "Toss again", nameof(OnBtnVideo)).Named("Video").AsTip("Toss again");
        lblAdViewsNeeded = btnRetryVideo.Node.FindDeep("Amount")!.Need<Label>();
        effUsageCountUI = EffectiveUsageCount.Build(at).At(42, 582);
    }
}
