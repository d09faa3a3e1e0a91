namespace DuridaRuvir;

// The controls of both sides, and who listens to them.
public sealed partial class Nets
{
    private static void AddDisplays(Node pitch)
    {
        var batting = Globals.battingController = pitch.Add("BattingController").Add<BattingController>();
        batting.battingHUD = pitch.Add("BattingHUD").Add<BattingHUD>();
        batting.battingHUD.observer = batting;
        var bowling = InPlay.Bowling;
        bowling.bowlingHUD = pitch.Add("BowlingHUD").Add<BowlingHUD>();
        bowling.bowlingHUD.observer = bowling;
        pitch.Add("TimingHint").Add<TimingHint>();
    }
}
