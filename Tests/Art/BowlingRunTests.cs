/*
 * Samples the bowler's clip every half frame on an instantiated figure and holds four worst values
 * against limits: slide of a planted foot, depth below the ground, height of the lower foot and
 * jump of a limb's end. One array keeps the preceding sample for feet and ends alike, so each loop
 * measures first and stores afterwards. The limits are tested once at the end, and the message
 * gives all four values.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The bowler's run as it is played on his joints.</summary>
public class BowlingRunTests
{
    [Fact]
    public void A_foot_that_is_down_stays_there_and_no_limb_jumps() => Fresh.Run(static () =>
    {
        var man = Resources.Instantiate("Characters/bowler", Scenes.Persistent.Add("Players"))!;
        var figure = man.Need<Animation>();
        var run = Resources.Load<Clip>("Animations/Bowler@RightArm")!;
        Assert.Equal((BowlingRun.Length / 30, false), (run.Length, run.Loop));
        int[] feet = [Joint.FootL, Joint.FootR], ends = [Joint.HandL, Joint.HandR, Joint.Head, Joint.ShinL, Joint.ShinR];
        var before = new Vector3[Joint.Count];
        float slid = 0, jumped = 0, sunk = 0, flew = 0;
        for (float f = 0; f <= BowlingRun.Length; f += 0.5f)
        {
            figure.Sample(run, f / 30);
            Vector3 Ball(int foot) => figure.Joints[foot].TransformPoint(Metres.ToUnits(0, -0.1f, 0.13f));
            foreach (int foot in feet)
            {
                var at = Ball(foot);
                sunk = MathF.Max(sunk, -at.Y);
                // Planted means below 0.02 in this sample and the one before. At f = 0 the array
                // still holds zeros, which would pass for a planted foot.
                if (f > 0 && at.Y < 0.02f && before[foot].Y < 0.02f) slid = MathF.Max(slid, Vector3.Distance(at, before[foot]));
                before[foot] = at;
            }
            // Only the last long step leaves the ground by more than a run does.
            if (f is < 49 or > 57) flew = MathF.Max(flew, MathF.Min(before[Joint.FootL].Y, before[Joint.FootR].Y));
            foreach (int end in ends)
            {
                var at = figure.Joints[end].Position;
                if (f > 0) jumped = MathF.Max(jumped, Vector3.Distance(at, before[end]));
                before[end] = at;
            }
        }
        string found = $"slid {slid:0.000}, sunk {sunk:0.000}, flew {flew:0.000}, jumped {jumped:0.000}";
        Assert.True(slid < 0.04f && sunk < 0.03f && flew < 0.12f && jumped < 0.45f, found);
        man.DestroyNow();
    });
}
