/*
 * Builds the screen's fixed parts: tabs, two tickets and the plate beside them. The plate holds
 * two groups, one for the time left and one for the coins earned, which PopulateUI switches on and
 * off separately while it sets the plate's height.
 */
namespace DuridaRuvir;

public sealed partial class DailyChallengeScreen
{
    /// <summary>Of the plate with coins that wait, and with the time alone.</summary>
    private const float PlateHeight = 508, PlateOfTime = 140;

    private readonly List<DailyChallengeItem> items = [];
    private ModeTabs tabs = null!;
    private Node goPlate = null!, goTimeLeft = null!, goCollect = null!;
    private Label lblTimeLeft = null!, lblCollectCoins = null!;
    private Button btnCollect = null!;
    private Sprite sprCoin = null!;

    [Scene("DailyChallengeScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<DailyChallengeScreen>("DailyChallengeScreen");
        at.Dim().Node.Add<EmptyStand>();
        at.Header("Daily challenges", nameof(OnBtnClose));
        Wallet.BuildBelowBar(at.Row(10, Pivot.TopRight, "Wallet").At(1240, 28), eCurrency.HC, eCurrency.SC1);
        s.tabs = ModeTabs.Build(at, nameof(OnChkGM)).At(40, 100);
        // Tickets start at 172 and 436, so the second ends at 680, level with the full plate.
        // PopulateUI fills as many challenges as there are tickets here.
        for (int i = 0; i < 2; i++) s.items.Add(DailyChallengeItem.Build(at).At(40, 172 + i * (DailyChallengeItem.Height + 20)));
        s.LayOutPlate(at);
    }

    private void LayOutPlate(Node at)
    {
        goPlate = at.Plate(368, PlateHeight, 14).At(872, 172);
        goTimeLeft = goPlate.Group("TimeLeft");
        goTimeLeft.Heading("New ones in", 20).At(30, 30);
        lblTimeLeft = goTimeLeft.Number("", 52).At(30, 66);
        (lblTimeLeft.Overflow, lblTimeLeft.Width) = (Overflow.Shrink, 308);
        // Starts at 246, below the 140 of the short plate, so it must be hidden whenever that
        // height is used.
        goCollect = goPlate.Group("Earned");
        goCollect.Heading("Earned so far", 20).At(30, 246);
        sprCoin = goCollect.Icon("coin", 64).At(30, 294);
        lblCollectCoins = goCollect.Number("", 76).At(108, 288);
        btnCollect = goCollect.Main("Collect", null, nameof(OnBtnCollect), 308, 84, 30).At(30, 390);
    }
}
