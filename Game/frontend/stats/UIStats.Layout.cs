/*
 * Builds the statistics screen once and hands its parts to the fields that the other half of the
 * class works with. The four pages are laid over the same area, and ShowMode there switches on one
 * at a time. Button handlers are given by name, so renaming a handler has to go through nameof
 * here.
 */
namespace DuridaRuvir;

public sealed partial class UIStats
{
    private ModeTabs tabs = null!;
    private Label lblName = null!, lblNever = null!;
    private PlayerPhoto texPic = null!;
    private Button btnShareFB = null!;
    private StatsTotal total = null!;
    private UIStatsPenaltyStrike uiPenaltyStrike = null!;
    private UIStatsPenaltySave uiPenaltySave = null!;
    private UIStatsPenaltyShootout uiPenaltyShootout = null!;
    /// <summary>The page without its tabs.</summary>
    private StatsPicture captureRegionBC = null!;

    [Scene("Stats")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIStats>("Stats");
        at.Dim().Node.Add<EmptyStand>();
        at.Header("Statistics", nameof(OnBtnClose));
        s.captureRegionBC = StatsPicture.Build(at, 1100);
        var who = at.Row(14, Pivot.TopRight, "Who").At(1240, 28);
        s.texPic = PlayerPhoto.Build(who, 52);
        s.lblName = who.Heading("", 20);
        (s.lblName.Overflow, s.lblName.Width) = (Overflow.Shrink, 200);
        s.btnShareFB = who.Side("Share", "share", nameof(OnBtnShareFB), 52);
        s.btnShareFB.LastToFocus = true;

        s.tabs = ModeTabs.Build(at, nameof(OnChkGM), common: "Total").At(40, 100);
        s.total = StatsTotal.Build(at, nameof(OnBtnWagonWheel));
        // Both run pages come from one generic builder and differ in their type and in the key for
        // the words beside the large number.
        s.uiPenaltyStrike = UIStatsPenaltyRun.Build<UIStatsPenaltyStrike>(at, "statsGoalsFrom");
        s.uiPenaltySave = UIStatsPenaltyRun.Build<UIStatsPenaltySave>(at, "statsSavesFrom");
        s.uiPenaltyShootout = UIStatsPenaltyShootout.Build(at);
        s.lblNever = at.Heading("statsNever", 26).Aligned(TextAlign.Center, 1000).At(140, 380);
    }
}
