/*
 * Poses the batsman by sampling his clips at chosen times, without stepping the world, and
 * measures where joints and bats are. One test walks through whole strokes and keeps the worst
 * deviation of each kind; the other compares the speed of a spot on the blade with a known one.
 * Both get their nodes from Batsman and their clips from Clip, which throws when one is missing.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The batsman's strokes as they are played on his joints.</summary>
public class StrokeTests
{
    private const float Frame = 1 / 30f;

    [Fact]
    public void Hands_stay_on_the_handle_feet_on_the_ground_and_the_seen_bat_is_the_one_that_is_met() => Fresh.Run(() =>
    {
        var (batsman, man, bat, blade) = Batsman();
        var palm = Metres.ToUnits(0, -0.07f, 0);
        // By index: the hand's distance from the handle, the gap between the two bats, the bat's
        // change of scale, the lower foot's height.
        var worst = new (float Much, string Where)[4];
        string[] names = [.. Strokes.All.Keys, "Idle_TapLiftBat", "Idle_Loop", "Idle_HitPretend"];
        foreach (var name in names)
        {
            var clip = Clip("Hitter@" + name);
            Assert.Equal(name, clip.Name);
            // Three samples a frame, so that poses between the keys are tested too.
            for (float t = 0; t <= clip.Length; t += Frame / 3)
            {
                // Man and bat are separate animations; both must stand at the same t before
                // anything is measured.
                man.Sample(clip, t);
                blade.Need<Animation>().Sample(Clip("MotionClips/d_Bat-" + name), t);
                var seen = bat.LocalToWorld;
                // How far up the bat the palm is. Off the stretch from 0.55 to 0.85 it counts as
                // 1, which breaks the limit of 0.1; on it, the distance to the bat's axis counts.
                float along = Vector3.Dot(HandR() - bat.Position, bat.Forward);
                Keep(0, along is > 0.55f and < 0.85f ? Vector3.Distance(HandR(), bat.Position + along * bat.Forward) : 1);
                Keep(1, Vector3.Distance(bat.TransformPoint(new(0, 0, -0.5f)), blade.Find("Blade")!.TransformPoint(new(0, 0, -0.5f))));
                // The third row of the matrix is the bat's own Z axis in the world, of length 1 as
                // long as nothing scales it.
                Keep(2, MathF.Abs(new Vector3(seen.M31, seen.M32, seen.M33).Length() - 1));
                // One foot may step.
                Keep(3, MathF.Abs(MathF.Min(High(Joint.FootL), High(Joint.FootR))));

                float High(int foot) => man.Joints[foot].TransformPoint(Metres.ToUnits(0, -0.1f, 0.13f)).Y;
                Vector3 HandR() => man.Joints[Joint.HandR].TransformPoint(palm);
                void Keep(int what, float much) { if (much > worst[what].Much) worst[what] = (much, $"{name} at frame {t * 30:0.0}"); }
            }
        }
        Assert.True(worst[0].Much < 0.1f && worst[1].Much < 0.05f && worst[2].Much < 1e-3f && worst[3].Much < 0.04f,
            $"lower hand off the handle, the two bats apart, bat grown, foot off the ground: {string.Join("; ", worst)}");
        batsman.DestroyNow();
    });

    [Theory]
    [InlineData("OffDrive_Low", 33), InlineData("Pull_High", 33), InlineData("SquareDrive_Mid_Aerial", 42), InlineData("Block_Low", -6)]
    public void The_best_spot_moves_where_the_face_looks(string name, float speed) => Fresh.Run(() =>
    {
        var (_, _, _, motion) = Batsman();
        var blade = motion.Find("Blade")!;
        var clip = Clip("MotionClips/d_Bat-" + name);
        Vector3 Spot(float t)
        {
            motion.Need<Animation>().Sample(clip, t);
            return blade.TransformPoint(new Vector3(0, 0, -0.27f));
        }
        // Velocity at frame 7, from the places one millisecond before and after it.
        var moved = (Spot(7 * Frame + 0.001f) - Spot(7 * Frame - 0.001f)) / 0.002f;
        // Puts the blade back to frame 7 itself, since its direction is read next and the last
        // sample left it a millisecond early.
        _ = Spot(7 * Frame);
        // Five per cent either way, 1.65 for a speed of 33. The absolute value keeps the tolerance
        // positive for -6.
        Assert.Equal(speed, Vector3.Dot(moved, -blade.Right), 0.05f * MathF.Abs(speed));
    });

    private static (Node, Animation Man, Node Bat, Node Motion) Batsman()
    {
        var n = Resources.Instantiate("Characters/batsman", Scenes.Persistent.Add("Players"))!;
        return (n, n.Find("Man")!.Need<Animation>(), n.FindDeep("d_Bat")!, n.Find("BatMotion")!);
    }

    private static Clip Clip(string path) =>
        Resources.Load<Clip>("Animations/Batsman/" + path) ?? throw new InvalidOperationException(path);
}
