/*
 * Checks the audio mixer by the samples it puts out. The tests build clips of a known tone or a
 * constant level, hang them on sources in the persistent scene, and measure loudness, wave count
 * or the largest step in what Hear pulls from the mixer. Fresh.Steps runs the game's frames while
 * Hear only mixes, so a test can move one without the other.
 */
using DuridaRuvir;

namespace Tests;

public class AudioTests
{
    private static AudioClip Tone(float hertz, float seconds = 1, int rate = 48000)
    {
        var s = new short[(int)(rate * seconds)];
        for (int i = 0; i < s.Length; i++) s[i] = (short)(20000 * MathF.Sin(2 * MathF.PI * hertz * i / rate));
        return new AudioClip { Name = "tone", Length = seconds, SampleRate = rate, Samples = s };
    }

    private static AudioSource Source(AudioClip clip, bool loop = false) =>
        Scenes.Persistent.Add("Sound").Add<AudioSource>(a => (a.Clip, a.Loop) = (clip, loop));

    /// <summary>
    /// The buffer holds two floats per sample frame, left and right in turn, so a block of 960
    /// floats is 480 frames. The last block is cut to what is left.
    /// </summary>
    private static float[] Hear(float seconds)
    {
        var mix = new float[(int)(seconds * Audio.SampleRate) * 2];
        for (int i = 0; i < mix.Length; i += 960) Audio.Mix(mix.AsSpan(i, Math.Min(960, mix.Length - i)));
        return mix;
    }

    private static float Loudest(float[] mix) => mix.Max(MathF.Abs);
    /// <summary>
    /// Counts the steps from below zero to zero or above in the first channel, one per wave: a
    /// second of 440 Hz gives about 440.
    /// </summary>
    private static int Waves(float[] mix) => Enumerable.Range(1, mix.Length / 2 - 1).Count(i => mix[2 * i - 2] < 0 && mix[2 * i] >= 0);
    private static float Roughest(float[] mix) => Enumerable.Range(1, mix.Length / 2 - 1).Max(i => MathF.Abs(mix[2 * i] - mix[2 * i - 2]));

    [Fact]
    public void Pitch_and_rate_change_the_tone_and_nothing_clicks() => Fresh.Run(() =>
    {
        var a = Source(Tone(440, rate: 22050), loop: true);
        a.Play();
        Assert.InRange(Waves(Hear(1)), 438, 441);
        a.Pitch = 1.5f;
        // 440 Hz at pitch 1.5 is 660 waves a second.
        Assert.InRange(Waves(Hear(1)), 657, 662);
        a.Pitch = 1;
        // One step of the tone itself is 0.035; a cut in it would be up to 0.6.
        float rough = Roughest(Hear(0.5f));
        a.Volume = 0.3f;
        // The first tenth of a second after each change may hold a fade and is checked for jumps
        // only; the level is measured in the tenth after it.
        rough = Math.Max(rough, Roughest(Hear(0.1f)));
        Assert.Equal(0.3f * 20000 / 32768, Loudest(Hear(0.1f)), 0.01f);
        a.Pause();
        rough = Math.Max(rough, Roughest(Hear(0.1f)));
        Assert.Equal(0, Loudest(Hear(0.1f)));
        a.Resume();
        rough = Math.Max(rough, Roughest(Hear(0.1f)));
        a.Position = 0.377f;
        rough = Math.Max(rough, Roughest(Hear(0.1f)));
        a.Stop();
        rough = Math.Max(rough, Roughest(Hear(0.1f)));
        Assert.InRange(rough, 0.01f, 0.06f);
        Assert.Equal(0, Loudest(Hear(0.1f)));
    });

    [Fact]
    public void A_sound_ends_by_the_game_s_clock_even_where_nobody_listens() => Fresh.Run(() =>
    {
        var a = Source(Tone(440, 0.5f));
        a.Play();
        Fresh.Steps(15);
        Assert.True(a.IsPlaying);
        Assert.Equal(0.25f, a.Position, 0.01f);
        a.Pause();
        Fresh.Steps(60);
        a.Resume();
        // The 60 paused frames do not count: 15 + 10 frames are 0.42 s of the 0.5 s clip, and 6
        // more make 0.52 s.
        Fresh.Steps(10);
        Assert.True(a.IsPlaying);
        Fresh.Steps(6);
        Assert.False(a.IsPlaying);
        // A device that comes now does not play what is long over.
        Fresh.Steps(20);

        var late = new AudioClip { Name = "late", Length = 1 };
        var b = Source(late);
        b.Play();
        // A clip without samples plays as silence, and is heard as soon as they are there.
        Assert.Equal(0, Loudest(Hear(0.2f)));
        late.Samples = Tone(440).Samples;
        Assert.True(Loudest(Hear(0.2f)) > 0.5f);
    });

    [Fact]
    public void The_quietest_of_too_many_effects_gives_way_and_music_stays() => Fresh.Run(() =>
    {
        var music = Source(Tone(100), loop: true);
        (music.IsMusic, music.Volume) = (true, 0.1f);
        music.Play();
        var quiet = Source(Tone(0), loop: true);
        // A constant 16384 is 0.5, at volume 0.02 a mean of 0.01. The music's whole waves average
        // to zero, so the mean shows this source alone.
        quiet.Clip!.Samples!.AsSpan().Fill(16384);
        quiet.Volume = 0.02f;
        quiet.Play();
        for (int i = 0; i < Audio.MostEffects - 1; i++) Source(Tone(0), loop: true).Play();
        Hear(0.1f);
        float both = Hear(0.1f).Average();
        // One more than MostEffects. The others hold only zeros, yet the source with the low
        // volume gives way, so the samples do not decide.
        Source(Tone(0), loop: true).Play();
        Hear(0.1f);
        var mix = Hear(0.1f);
        Assert.Equal(0.01f, both, 0.001f);
        Assert.Equal(0, mix.Average(), 0.001f);
        Assert.Equal(0.1f * 20000 / 32768, Loudest(mix), 0.005f);
    });
}
