/*
 * Plays the same number of balls with each kind of batsman and returns 1 if a check failed or an
 * exception was counted, otherwise 0. Run waits until the nets have set their Pitch, then lets a
 * NetsRobot play and hands its balls to Judge. A FieldTally hears of each hit through Struck and
 * adds a check of the fielding. Frame rates take turns by a ball's place in the list, and Judge
 * counts on that order.
 */
namespace DuridaRuvir;

/// <summary>Many balls in the nets, and what the bat makes of them.</summary>
internal static class NetsBench
{
    /// <summary>With a slow one that somebody has to fetch from far out, on frames that each step of it waits for.</summary>
    private const double Longest = 18;

    private static (string Name, Func<double> Frame)[] Displays => NetsRobot.Displays;

    [Bench("nets", "1000 balls in the nets for each of three batsmen, at six frame rates; 'nets 100' plays fewer")]
    private static int Run(string[] args)
    {
        int each = KickBench.Number(args, 0, 1000), wrong = 0;
        KickBench.Start(1);
        Scenes.Persistent.Add("Nets").Add<Nets>();
        while (Nets.Pitch is null) Host.Frame();
        foreach (var who in Enum.GetValues<NetsBatsman>())
        {
            var field = new FieldTally();
            var robot = new NetsRobot(who) { Struck = field.Add };
            InPlay.Practice.ShowField(true);
            var balls = new List<NetsRobot.Ball>(each);
            // The first one has begun without him.
            robot.Play(Displays[0].Frame);
            while (balls.Count < each && robot.Play(Displays[balls.Count % Displays.Length].Frame) is { } ball) balls.Add(ball);
            // Play gives null for a ball that does not end, which leaves the list short; Judge
            // fails it for that.
            wrong += Judge(who, balls, each);
            // He is meant to meet nothing, so there is no fielding to judge, and Max below needs
            // at least one ball taken.
            if (who == NetsBatsman.TooEarly) continue;
            // Wrong is a ball taken more than 5 units beyond the man's reach, or a catch no higher
            // than the ball's radius, where it lies on the ground.
            var far = robot.Taken.Where(static t => t.Gap > 5 + t.Reach || t.Caught && t.Height <= Globals.inst.ballRad).ToArray();
            Console.WriteLine($"  {robot.Taken.Count} taken, the farthest {robot.Taken.Max(static t => t.Gap):0.0} units from the man");
            // Print stands first so that its table appears even when far is not empty.
            if (field.Print() && far.Length == 0) continue;
            Console.WriteLine($"  not as the map says: {far.Length}");
            wrong++;
        }
        Console.WriteLine($"{KickBench.ExceptionCount} exceptions");
        return wrong + KickBench.ExceptionCount > 0 ? 1 : 0;
    }

    private static int Judge(NetsBatsman who, List<NetsRobot.Ball> balls, int each)
    {
        var strokes = balls.Where(static b => b.Stroke).ToArray();
        var met = strokes.Where(static b => b.Met).ToArray();
        var lofted = met.Where(static b => b.Lofted).ToArray();
        float meets = Share(met.Length, strokes.Length), aimed = Share(met.Count(static b => b.Off <= 10), met.Length),
            high = Share(lofted.Count(static b => b.Top > Fielding.PLAYER_VREACH_JUMP), lofted.Length);
        double longest = balls.Count > 0 ? balls.Max(static b => b.Seconds) : 0;
        Console.WriteLine($"{who}: {balls.Count} balls, the longest {longest:0.0} s; {strokes.Length} strokes, {meets:0.0} % meet; "
            + $"{aimed:0.0} % within 10 degrees; {high:0.0} % of {lofted.Length} lofted ones over a jump");
        for (int d = 0; d < 8; d++)
            if (met.Where(b => b.Direction == d).ToArray() is { Length: > 0 } some)
                Console.WriteLine($"  direction {d}: {some.Length} met, off by {some.Average(static b => b.Off):0.0}, at most "
                    + $"{some.Max(static b => b.Off):0.0} degrees");
        // The index is taken from the whole list, before strokes are picked out: with six
        // displays, balls 1, 7 and 13 all belong to display 1.
        string rates = string.Join(", ", Displays.Select((d, at) =>
        {
            var there = balls.Where((b, i) => b.Stroke && i % Displays.Length == at).ToArray();
            return $"{d.Name}: {there.Count(static b => b.Met)} of {there.Length}";
        }));
        Console.WriteLine($"  met by frames a second: {rates}");
        // TooEarly must meet none and the others must meet every stroke; aim and height bind
        // OnTheMark alone.
        bool good = balls.Count == each && longest <= Longest && strokes.Length > 0
            && (who == NetsBatsman.TooEarly ? met.Length == 0
                : met.Length == strokes.Length && (who == NetsBatsman.Computer || aimed >= 95 && high >= 95));
        if (!good) Console.WriteLine("  not good enough");
        return good ? 0 : 1;
    }

    /// <summary>
    /// Nothing out of nothing is 0, so OnTheMark without a lofted hit falls short of the 95 asked
    /// for.
    /// </summary>
    private static float Share(int part, int whole) => whole == 0 ? 0 : 100f * part / whole;
}
