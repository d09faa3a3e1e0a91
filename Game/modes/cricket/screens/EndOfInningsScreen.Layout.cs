/*
 * Builds the screen shown after an innings: a heading, three lines of text and the buttons, bound
 * by name to their handlers. The texts stay empty until UpdateUI writes them, and it also hides
 * the buttons for stats and for taking a ball back when they lead nowhere.
 */
namespace DuridaRuvir;

public sealed partial class EndOfInningsScreen
{
    private Button btnContinue = null!, btnStats = null!, btnUndoDelivery = null!;
    private Label lblVS = null!, lblCountry1Scored = null!, lblCountry2Needs = null!;

    [Scene("EndOfInningsScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<EndOfInningsScreen>("EndOfInningsScreen");
        Ground(at);
        at.Word("End of innings", 92, width: 640).At(40, 64);
        s.lblVS = at.Text("", 24, Face.Bold, Palette.Fog).At(40, 196);
        s.lblCountry1Scored = Line("Scored", 44, 252);
        s.lblCountry2Needs = Line("Needs", 44, 322);
        s.lblCountry2Needs.Color = Palette.Sun;
        s.btnUndoDelivery = at.Button(ButtonKind.Chalk, "Take it back", "undo", nameof(OnBtnUndoDelivery), h: 72).At(40, 440);
        var ways = at.Row(18, name: "Ways").At(40, 592);
        s.btnContinue = ways.Main("Continue", null, nameof(OnBtnContinue), h: 72, size: 24);
        s.btnContinue.Content().Icon("next", 26);
        s.btnStats = ways.Side("Match stats", "stats", nameof(OnBtnStats), h: 72);

        Label Line(string name, float size, float y)
        {
            // These sentences hold a country's name and a number, so their length varies; Shrink
            // fits a long one into 660.
            var line = at.Heading("", size).Named(name).At(40, y);
            (line.Overflow, line.Width) = (Overflow.Shrink, 660);
            return line;
        }
    }
}
