/*
 * Poses the keeper and the striker at the frames that the KeeperData and StrikerData tables name
 * and measures against their colliders. Saves must bring a glove to the ball, misses must leave
 * its path free, and the strike must reach the ball at the contact frame. Pose always comes before
 * a measurement, because Gap and the overlap query depend on where the joints stand at that
 * moment.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The keeper's and the striker's tables against the bodies that the ball meets, in the game's own units.</summary>
public class KeeperTests
{
    /// <summary>
    /// In game units, 5 to the metre: 0.55 is 0.11 m, the height of Spot, so the ball rests on the
    /// ground there.
    /// </summary>
    private const float BallRadius = 0.55f, Metre = 5;
    private static readonly Vector3 Spot = Metres.ToWorld(0, 0.11f, 11);

    private static Node Player(string who) => Resources.Instantiate("Characters/" + who, Scenes.Persistent.Add("Players"))!;

    private static void Pose(Node player, string clip, float frame)
    {
        var animation = player.Need<Animation>();
        // The clip is added on first use. Its path is built from the node's name, so the player
        // has to keep the name of his template.
        if (animation[clip] is null) animation.AddClip(Resources.Load<Clip>($"Animations/{player.Name}@{clip}")!);
        // Tables count in frames, 30 a second, while Sample takes seconds.
        animation.Sample(clip, frame / 30);
    }

    private static Json Table(string name) => Json.Parse(Resources.Text("Text/" + name))!;

    /// <summary>Gap between the ball and the nearest of a node's shapes; below 0 inside.</summary>
    private static float Gap(Node part, Vector3 ball) =>
        part.Components.OfType<Collider>().Min(c => (c.ClosestPoint(ball) - ball).Length()) - BallRadius;

    [Fact]
    public void Every_save_ends_with_the_ball_on_a_glove_that_is_where_it_is_seen() => Fresh.Run(() =>
    {
        var keeper = Player("keeper");
        var hands = new[] { keeper.FindDeep("handL")!, keeper.FindDeep("handR")! };
        var seen = new HashSet<int>();
        foreach (var row in Table("KeeperData")["SaveData"].Items)
        {
            var (clip, frame, cell) = (row[0].AsText, row[1].AsFloat, row[2].AsInt);
            Assert.True(seen.Add(cell), $"cell {cell} has two saves");
            Pose(keeper, clip, frame);
            // Cells run nine to a row, and a column is 7.32 * 5 / 9 = 4.07 units wide. Cell 10 is
            // in column 1, so its ball belongs near x = 3 * 4.07 = 12.2.
            var ball = keeper.Find($"SavedBall/{cell}")!.Position;
            // Abs makes a glove too deep in the ball fail like one too far off: 0.4 and -0.4 both
            // exceed the 0.3 units allowed.
            float nearest = hands.Min(h => MathF.Abs(Gap(h, ball)));
            Assert.True(nearest <= 0.06f * Metre, $"{clip}: {nearest / Metre:0.000} m from the gloves");
            // Column 0 is the striker's left, where x is above 0.
            Assert.Equal(4 - cell % 9, (int)MathF.Round(ball.X / (7.32f * Metre / 9)));
        }
        // With doubles refused above, 27 entries mean that no cell of the three rows lacks a save.
        Assert.Equal(27, seen.Count);

        var mesh = keeper.Find("Face")!.Need<MeshRenderer>();
        for (int i = 0; i < mesh.Mesh!.Positions.Length; i++)
        {
            int bone = mesh.Mesh.Bones![i];
            if (bone is not (Joint.HandL or Joint.HandR)) continue;
            // Corners are stored in the space of their joint and have to be moved to the world,
            // where the collider answers.
            var point = mesh.Bones![bone].TransformPoint(mesh.Mesh.Positions[i]);
            var shape = mesh.Bones[bone].Need<BoxCollider>();
            Assert.True((shape.ClosestPoint(point) - point).Length() < 0.075f * Metre,
                $"a corner of the glove is {point - shape.ClosestPoint(point)} beyond its shape");
        }
    });

    [Fact]
    public void A_beaten_keeper_never_touches_the_ball() => Fresh.Run(() =>
    {
        var keeper = Player("keeper");
        int mask = Layers.Mask("Keeper");
        var found = new Collider[4];
        // Counts the misses per cell; at the end each must have at least two.
        var rows = new int[27];
        foreach (var row in Table("KeeperData")["MissData"].Items)
            foreach (var cell in row[2].Items)
            {
                rows[cell.AsInt]++;
                string clip = row[0].AsText;
                float time = row[1].AsFloat / 30;
                var middle = Cells.Middle(cell.AsInt);
                var way = Metres.ToWorld(middle.X, middle.Y, 0) - Spot;
                // Covers the last 40 percent of the flight and 0.1 s beyond it, in steps of 1/120
                // s.
                for (float t = time * 0.6f; t < time + 0.1f; t += 1 / 120f)
                {
                    // The gravity term is 0 at t = 0 and at t = time, so the curved path begins on
                    // the spot and still goes through the middle of the cell.
                    var ball = Spot + way * (t / time) + new Vector3(0, Physics.Gravity / 2 * t * (time - t), 0);
                    Pose(keeper, clip, t * 30);
                    // The message is built on passing steps as well, when found[0] may be null.
                    Assert.True(Physics.Overlap(ball, BallRadius, mask, found) == 0,
                        $"{clip}, cell {cell.AsInt}: touched by {found[0]?.Node.Name} at {t * 30:0.0}");
                }
            }
        Assert.All(rows, static n => Assert.True(n >= 2));
    });

    [Fact]
    public void The_right_boot_meets_the_ball_at_the_contact_frame_and_not_before() => Fresh.Run(() =>
    {
        var striker = Player("striker");
        var row = Table("StrikerData")["StrikeData"][0];
        Assert.Equal(27, row[2].Count);
        float contact = row[1].AsFloat;
        var boot = striker.FindDeep("footR")!;
        Pose(striker, row[0].AsText, contact);
        Assert.InRange(Gap(boot, Spot), -0.05f * Metre, 0.05f * Metre);
        // His right is the striker's right: x below 0 when he looks to the goal.
        Assert.True(boot.Position.X < striker.FindDeep("footL")!.Position.X);
        // Stops a frame short of contact, since within that last frame the boot may already reach
        // the ball.
        for (float f = 0; f < contact - 1; f += 0.5f)
        {
            Pose(striker, row[0].AsText, f);
            Assert.True(Gap(boot, Spot) > 0, $"the ball is touched at frame {f}");
        }
    });
}
