using DuridaRuvir;

namespace Tests;

public partial class SoundTests
{
    [Fact]
    public void The_crowd_swells_holds_its_breath_for_the_kick_and_comes_back() => Fresh.Run(() =>
    {
        Listen();
        var source = Scenes.Persistent.Add("crowd").Add<AudioSource>();
        source.Clip = Resources.Load<AudioClip>("sound/svCrowdBGLoops-1");
        source.Loop = true;
        source.Play();

        var heard = new float[Audio.SampleRate]; // half a second
        double Loudness(double after)
        {
            for (double t = 0; t < after; t += 0.5) Audio.Mix(heard);
            double sum = 0;
            for (int i = 0; i < 4; i++)
            {
                Audio.Mix(heard);
                foreach (float x in heard) sum += x * x;
            }
            return 10 * Math.Log10(sum / heard.Length / 4);
        }

        double idle = Loudness(1);
        CrowdMix.ArrowStarts();
        double arrow = Loudness(3);
        CrowdMix.ArrowStops();
        CrowdMix.KickIn(1);
        double hush = Loudness(1);
        CrowdMix.Result();
        double result = Loudness(6);
        // 0.35 to 1 are 9 dB, to 0.03 they are 21; the murmur itself wanders by one or two.
        Assert.InRange(arrow - idle, 7, 11);
        Assert.InRange(hush - idle, -24, -18.5);
        Assert.InRange(result - idle, -2, 2);
    }, Data.Value);
}
