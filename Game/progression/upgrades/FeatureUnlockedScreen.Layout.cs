/*
 * Builds the page that announces a newly opened mine and keeps the parts that depend on which mine
 * it is: their text stays empty, and the coin icon provisional, until Show fills them in.
 */
namespace DuridaRuvir;

public sealed partial class FeatureUnlockedScreen
{
    private Label lblFeature = null!, lblRate = null!;
    private Sprite icon = null!;
    private Node goRate = null!;
    private Confetti confetti = null!;

    [Scene("FeatureUnlockedScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<FeatureUnlockedScreen>("FeatureUnlockedScreen");
        at.ScrimLeft(0.44f, 0.66f);
        s.lblFeature = at.Word("", 96, width: 620).At(40, 104);
        s.lblFeature.LineHeight = 0.94f;
        at.Text("msgMineUnlocked", 24, Face.Bold, width: 460).At(40, 330);
        // The whole plate is kept because Show hides it when the mine has no rate track.
        var plate = s.goRate = at.Plate(250, 76).At(40, 438);
        var row = plate.Row(14, Pivot.Left).At(24, 38);
        s.icon = row.Icon("coin", 34);
        s.lblRate = row.Number("", 38);
        row.Text("upgADay", 18, Face.Bold, Palette.Fog);
        at.Main("Show me", null, nameof(OnBtnOK), w: 300).At(40, 592).Content().Icon("next", 38);
        s.confetti = at.Add("Confetti").At(1000, 420).Add<Confetti>(c => c.ClickThrough = true);
    }
}
