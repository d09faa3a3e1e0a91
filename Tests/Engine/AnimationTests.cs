/*
 * Tests how Animation plays, loops, blends and samples clips, in frames of 1/60 second. Make
 * builds a clip from keys of time, hip height and angle; Figure gives hips and a knee the looping
 * "wait" and the "jump" that runs once. Their heights do not overlap, 1 to 2 against 5 to 9, so
 * the hips' Y alone tells which clip is seen.
 */
using DuridaRuvir;

namespace Tests;

public class AnimationTests
{
    private static Quaternion Turn(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitX, degrees * Mathx.Deg2Rad);

    /// <summary>
    /// Needs at least one key, in order of time, as the last one sets the length. The second joint
    /// turns against the first.
    /// </summary>
    private static Clip Make(string name, bool loop, params (float Time, float Up, float Degrees)[] keys) => new()
    {
        Name = name, Loop = loop, Length = keys[^1].Time, Times = [.. keys.Select(static k => k.Time)],
        Hips = [.. keys.Select(static k => new Vector3(0, k.Up, 0))],
        Joints = [.. keys.Select(static k => new[] { Turn(k.Degrees), Turn(-k.Degrees) })],
    };

    private static (Animation Player, Node Hips) Figure()
    {
        var root = Scenes.Persistent.Add("Figure");
        var hips = root.Add("Hips");
        var a = root.Add<Animation>();
        a.Joints = [hips, hips.Add("Knee")];
        a.AddClip(Make("wait", true, (0, 1, 0), (0.5f, 2, 40), (1, 1, 0)));
        a.AddClip(Make("jump", false, (0, 5, 0), (0.4f, 9, 80)));
        return (a, hips);
    }

    [Fact]
    public void A_clip_starts_with_its_first_pose_loops_or_holds_its_last() => Fresh.Run(() =>
    {
        var (a, hips) = Figure();
        a.Play("jump");
        Fresh.Steps();
        Assert.Equal(5, hips.LocalPosition.Y, 0.001f);
        Fresh.Steps(12);
        // Twelve frames are 0.2 of 0.4 seconds: halfway from 5 to 9, and 40 of 80 degrees.
        Assert.Equal(7, hips.LocalPosition.Y, 0.01f);
        Assert.Equal(1, Quaternion.Dot(Turn(40), hips.LocalRotation), 0.0001f);
        Fresh.Steps(60);
        Assert.Equal(9, hips.LocalPosition.Y, 0.001f);
        // A clip that holds its last pose still counts as playing.
        Assert.True(a.IsPlaying("jump"));
        a.Play("wait");
        // One frame shows the start, 90 more are 1.5 seconds: the middle of the second round,
        // where the key is 2.
        Fresh.Steps(1 + 90);
        Assert.Equal(2, hips.LocalPosition.Y, 0.01f);
        Assert.False(a.IsPlaying("jump"));
        a.Stop();
        hips.LocalPosition = Vector3.Zero;
        Fresh.Steps();
        Assert.Equal(Vector3.Zero, hips.LocalPosition);
    });

    [Fact]
    public void A_blend_takes_its_time_and_starts_where_it_was_told() => Fresh.Run(() =>
    {
        var (a, hips) = Figure();
        a.Play("wait");
        Fresh.Steps(2);
        a["jump"]!.Time = 0.2f;
        a.CrossFade("jump", 0.1f);
        float last = hips.LocalPosition.Y;
        for (int i = 0; i < 6; i++)
        {
            Fresh.Steps();
            // The fade of 0.1 seconds takes six frames. Each must move the hips, and none may leap
            // the whole way from about 1 to over 7.
            Assert.InRange(hips.LocalPosition.Y - last, 0.1f, 2.5f);
            last = hips.LocalPosition.Y;
        }
        Fresh.Steps();
        // The first frame shows the time that was set, so seven frames advance it by six.
        Assert.Equal(0.2f + 6 / 60f, a["jump"]!.Time, 0.001f);
        Assert.Equal(a.Current, a["jump"]);
        Assert.False(a.IsPlaying("wait"));

        // A pose out of turn shows at once, and what plays comes back with the next frame.
        a.Sample("wait", 0.5f);
        Assert.Equal(2, hips.LocalPosition.Y, 0.001f);
        Fresh.Steps();
        Assert.True(hips.LocalPosition.Y > 7);

        // Started again after a stop it does not remember.
        a.Stop();
        a.CrossFade("jump");
        Fresh.Steps();
        // Height 5 is the first key: the time reached before Stop is not taken up again.
        Assert.Equal(5, hips.LocalPosition.Y, 0.001f);
    });

    [Fact]
    public void Between_keys_runs_a_smooth_curve_through_them_over_the_loop_too()
    {
        var clip = Make("nod", true, (0, 0, 10), (0.1f, 1, 60), (0.5f, -1, -30), (0.7f, 0.5f, 20), (1, 0, 10));
        var joints = new Quaternion[2];
        for (int i = 0; i < clip.Times.Length; i++)
        {
            clip.Sample(clip.Times[i], out var hips, joints);
            Assert.Equal(clip.Hips[i].Y, hips.Y, 0.0001f);
            // A quaternion and its negative are the same rotation, hence the absolute value.
            Assert.Equal(1, MathF.Abs(Quaternion.Dot(clip.Joints[i][0], joints[0])), 0.0001f);
        }
        // Slope over 0.002 seconds around t. At t = 0 it asks for a time below zero, so the loop
        // has to wrap backwards too. Straight lines would fail the limit of 2.5: at the key 0.1
        // the speed would jump from 10 to -5.
        float Speed(float t)
        {
            clip.Sample(t + 0.001f, out var b, joints);
            clip.Sample(t - 0.001f, out var a, joints);
            return (b.Y - a.Y) / 0.002f;
        }
        // The speed never jumps, least of all at a key.
        for (float t = 0; t < 2; t += 0.004f) Assert.InRange(Speed(t + 0.004f) - Speed(t), -2.5f, 2.5f);
    }
}
