/*
 * Mixes the crowd's sound frame by frame and compares its loudness while idle, during the arrow,
 * in the hush before the kick and after the result. Listen comes first, so that the sounds exist
 * before the scene plays them.
 */
using DuridaRuvir;

namespace Tests;

public partial class SoundTests
{
    [Fact]
    public void The_crowd_swells_holds_its_breath_for_the_kick_and_comes_back() => Fresh.Run(() =>
    {
        Listen();
        Scenes.Load("SoundList");
        Fresh.Steps(1);
        SoundList.PlayCrowdBG();

        var frame = new float[2 * Audio.SampleRate / 60];
        double Loudness(double after, double seconds)
        {
            double sum = 0;
            for (int i = 0; i < (after + seconds) * 60; i++)
            {
                // Game and mixer advance together. The frames before "after" are mixed but not
                // summed, which leaves the fades out.
                Fresh.Steps(1);
                Audio.Mix(frame);
                if (i >= after * 60) foreach (float x in frame) sum += x * x;
            }
            // Mean square of the samples in decibels: 12 dB more is about 16 times the power.
            return 10 * Math.Log10(sum / frame.Length / 60 / seconds);
        }

        double idle = Loudness(after: 1.5, 2);
        CrowdMix.ArrowStarts();
        double arrow = Loudness(3, 2);
        CrowdMix.ArrowStops();
        CrowdMix.KickIn(1);
        double hush = Loudness(0.75, 0.5);
        CrowdMix.Result();
        double result = Loudness(5.5, 2);
        string heard = FormattableString.Invariant($"idle {idle:0.0}, arrow {arrow:0.0}, hush {hush:0.0}, result {result:0.0} dB");
        Assert.True(Math.Abs(arrow - idle - 12) < 3 && Math.Abs(hush - idle + 21) < 3 && Math.Abs(result - idle) < 4, heard);
    }, Data.Value);
}
