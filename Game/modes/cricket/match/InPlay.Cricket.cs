namespace DuridaRuvir;

// The men and controls of a delivery for each other: where one of them is, all are.
public static partial class InPlay
{
    public static Batsman Batsman => Globals.batsman ?? throw Missing("batsman");
    public static Bowler Bowler => Globals.bowler ?? throw Missing("bowler");
    public static BattingController Batting => Globals.battingController ?? throw Missing("batting side");
    public static BowlingController Bowling => Globals.bowlingController ?? throw Missing("bowling side");
    public static Fielding Fielding => Globals.fielding ?? throw Missing("fielding side");
    public static Practice Practice => Globals.practice ?? throw Missing("practice");
    public static TimingHint TimingHint => TimingHint.inst ?? throw Missing("timing hint");
}
