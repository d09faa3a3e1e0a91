namespace DuridaRuvir;

public sealed partial class Nets
{
    private static void AddBowler(Node pitch)
    {
        var bowler = Resources.Instantiate("Characters/bowler", pitch) ?? pitch.Add("bowler");
        bowler.LocalPosition = new Vector3(2.4f, 0, 48);
        Globals.bowler = bowler.Add<Bowler>();
        Globals.bowlingController = pitch.Add("BowlingController").Add<BowlingController>();
        Globals.bowler.observer = Globals.bowlingController;
    }
}
