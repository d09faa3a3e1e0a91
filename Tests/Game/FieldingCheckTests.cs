/*
 * Checks what Fielding works out for a ball in play: who takes it, how, when, and for how many
 * runs. Stand places the men through the settings and Thrown starts a ball and returns the
 * forecast at once, without stepping the game; DeliveryFlowTests uses both as well. Other tests
 * play whole balls with a robot, measure that the check allocates nothing, and look at how a
 * struck ball is turned towards a gap or a man.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What becomes of a ball that is thrown onto the field.</summary>
public class FieldingCheckTests
{
    /// <param name="Men">Places of some of the seven; nobody else stands out there.</param>
    private sealed record Throw(string Name, Vector2[] Men, Vector3 Velocity, int By, eRunsScoredType Runs, bool Caught = false,
        eDiveType Dive = eDiveType.None, float Wall = -1);

    private static readonly Vector2 Out = new(-60, 60);

    // He runs 11.11 units a second after 0.3 s, reaches 1.2 standing and 4 with a dive.
    private static readonly Throw[] Throws =
    [
        new("rolls straight to him", [Out], new Vector3(-30, 0, 30), 2, eRunsScoredType.None),
        new("falls into his hands", [Out], new Vector3(-30, 49.03f, 30), 2, eRunsScoredType.None, Caught: true),
        new("rolls past everybody", [Out], new Vector3(60, 0, 60), -1, eRunsScoredType.Four),
        new("flies over the rope", [Out], new Vector3(60, 70, 60), -1, eRunsScoredType.Six),
        new("flies over him", [new(0, 60)], new Vector3(0, 60, 95), -1, eRunsScoredType.Six),
        new("as fast as he runs", [new(70, 10)], new Vector3(0, 0, 100 / 9f), 0, eRunsScoredType.None),
        new("far out, from the side", [new(100, 120)], new Vector3(22, 0, 42), 2, eRunsScoredType.One,
            Dive: eDiveType.Right),
        new("back from a wall, slowly", [new(0, 150)], new Vector3(70, 0, 70), 2, eRunsScoredType.Two, Wall: 0.1f),
    ];

    [Fact]
    public void A_thrown_ball_is_taken_by_who_gets_there_or_crosses_the_rope() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var f = InPlay.Fielding;
        // Gathers wrong results, so that one run can show several throws that went astray.
        var wrong = new List<string>();
        foreach (var t in Throws)
        {
            Stand(t.Men);
            f.wallBounceK = t.Wall;
            var s = Thrown(new Vector3(0, 1, 4), t.Velocity);
            if ((s.iFieldedBy, s.runsScored, s.bCaught, s.diveType) != (t.By, t.Runs, t.Caught, t.Dive))
                wrong.Add($"{t.Name}: by {s.iFieldedBy}, {s.runsScored}, caught {s.bCaught}, dive {s.diveType}, "
                    + $"after {s.timeFielded - Time.GameTime:0.00} s");
            // A ball is either fielded or crosses the rope, and the time of the other event stays
            // at Never.
            Assert.Equal(t.By < 0, s.timeFielded == Fielding.Never);
            Assert.Equal(t.By >= 0, s.timeCrossFence == Fielding.Never);
            Assert.Equal(t.Wall > 0, s.bHitWall);
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    });

    [Fact]
    public void With_nobody_out_there_bowler_and_keeper_field_alone() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        Stand();
        // An empty list of places and settings without the key both leave the outfield bare, so
        // the ball that a man at Out would stop goes for four.
        Assert.Equal(-1, Thrown(new Vector3(0, 1, 4), new Vector3(-30, 0, 30)).iFieldedBy);
        InPlay.Fielding.UpdateAppSettings(Json.NewObject());
        Assert.Equal(eRunsScoredType.Four, Thrown(new Vector3(0, 1, 4), new Vector3(-30, 0, 30)).runsScored);
        Assert.Equal(1, Thrown(new Vector3(0, 1, 4), new Vector3(0, 0, -8)).iFieldedBy);

        // The first hundred calls get one-time allocations out of the way. After them the thread's
        // count of allocated bytes must not move at all over another hundred.
        for (int i = 0; i < 100; i++) InPlay.Fielding.Check();
        Fresh.Steps(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) InPlay.Fielding.Check();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    });

    [Fact]
    public void Who_takes_a_ball_on_the_map_is_where_it_lies() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        UserSettings.SlowMo = false;
        InPlay.Practice.ShowField(true);
        Assert.All(InPlay.Fielding.tpUIFielders, static mark => Assert.True(mark.Node.ActiveInTree));
        var robot = new NetsRobot(NetsBatsman.OnTheMark);
        for (int i = 0; i < 40; i++) Assert.NotNull(robot.Play(KickTrial.Displays[i % KickTrial.Displays.Length].Frame));
        // Without enough balls taken, the check of each one below would pass on an almost empty
        // list.
        Assert.True(robot.Taken.Count > 8, $"Only {robot.Taken.Count} taken");
        Assert.All(robot.Taken, static t => Assert.True(t.Gap < t.Reach + 5 && (!t.Caught || t.Height > 0.11f), t.ToString()));
        Assert.Empty(Fresh.TakeErrors());
    });

    [Fact]
    public void A_struck_ball_is_turned_between_two_men_or_to_one_of_them() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var f = InPlay.Fielding;
        var ball = new Vector3(0, 1, 4);
        // Men at 20 degrees to the left and 40 to the right of straight ahead: the gap lies 10 to the right.
        Stand(At(20), At(-40));
        // While replaying, the strength of the help comes from the match's recorded data, where
        // the test can set it.
        InPlay.Match.bIsReplaying = true;
        // Positive angles are to the left. Help of 10 turns the ball 5 degrees, 60 takes it to the
        // middle of the gap at 10 and no farther, and a limit of 15 leaves it alone. Only the
        // direction may change, so the speed is compared too.
        foreach (var (assist, limit, turned) in ((float, float, float)[])[(0, 90, 0), (10, 90, -5), (60, 90, -10), (60, 15, 0)])
        {
            InPlay.Match.rData.btPwGapsVal = assist;
            var way = new Vector3(0, 10, 50);
            f.FindGap(ref way, ball, false, false, limit);
            Assert.Equal(turned, Degrees(way), 0.1);
            Assert.Equal(new Vector3(0, 10, 50).Length(), way.Length(), 0.01);
        }
        InPlay.Match.bIsReplaying = false;

        // A low one to a man near the pitch, never farther than he may turn it, and not to one too far aside.
        f.toFielderVarDeg = 0;
        f.findFielderMaxDegToFielder = 25;
        // For a man at 20 degrees the ball turns by 5 when the player strikes and by 15 otherwise,
        // so it does not go all the way to him. A man at 40 is beyond the 25 allowed, and the ball
        // stays straight.
        foreach (var (man, player, turned) in ((float, bool, float)[])[(20, true, 5), (20, false, 15), (-20, false, -15), (40, false, 0)])
        {
            Stand(At(man));
            // Set again for each case, because Stand feeds new settings into the same Fielding.
            f.findFielderMaxDegToFielder = 25;
            var way = new Vector3(0, 0, 50);
            f.FindFielder(ref way, ball, player);
            Assert.Equal(turned, Degrees(way), 0.1);
        }

        static float Degrees(Vector3 way) => Util.AngleFull(Vector2.UnitY, new Vector2(way.X, way.Z)) / Mathx.Deg2Rad;
        // Measured from the ball at (0, 4) and not from the origin, so the angle to the man is the
        // angle the ball would have to turn.
        static Vector2 At(float degrees) => new Vector2(0, 4) + Util.Rotate(new Vector2(0, 60), degrees * Mathx.Deg2Rad);
    });

    internal static void Stand(params Vector2[] men)
    {
        // The invariant format keeps a point in fractions whatever the computer's language; a
        // decimal comma would split one number into two in the JSON.
        var places = string.Join(",", men.Select(static m => FormattableString.Invariant($"[{m.X}, {m.Y}]")));
        InPlay.Fielding.UpdateAppSettings(Json.Parse($$"""{"FieldingSettings": [[0, [{{places}}]]]}""")!);
    }

    internal static Fielding.Status Thrown(Vector3 from, Vector3 velocity)
    {
        // Whatever the ball before left is cleared first, and Check comes last, since it works
        // from the position and velocity set here.
        InPlay.Fielding.Reset();
        InPlay.Ball.Node.Parent = Globals.transGame;
        InPlay.Ball.Node.Position = from;
        InPlay.Ball.SetVelocity(velocity);
        InPlay.Fielding.Check();
        InPlay.Fielding.GetStatus(out var status);
        return status;
    }
}
