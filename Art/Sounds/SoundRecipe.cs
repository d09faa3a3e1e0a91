namespace DuridaRuvir;

/// <summary>A sound as the table describes it; the table also explains each key.</summary>
internal sealed class SoundRecipe
{
    public readonly string Name;
    public readonly int Variations, Channels, Seed, Step;
    /// <summary>Of so many samples one is kept, where a sound has no treble.</summary>
    public readonly int Thin;
    /// <summary>Seconds, and how far a crowd bed laps over its own end.</summary>
    public readonly double Seconds, Lap;
    public readonly double Gain, Fade, Vary, Swing;
    public readonly double[] Tune;
    /// <summary>Level, seconds to -60 dB, dullness; null where the stadium does not answer.</summary>
    public readonly (float Level, double Seconds, float Dull)? Room;
    public readonly VoiceRecipe[] Layers;
    private readonly Json _chords;

    public bool IsMusic => Step > 0;
    /// <summary>Goes on without an end: music, or a bed that the next one fades into.</summary>
    public bool IsEndless => IsMusic || Lap > 0;
    public int SampleRate => Synth.SampleRate / Thin;
    public int Samples => ((int)Math.Round(Seconds * Synth.SampleRate) + Thin - 1) / Thin;

    private SoundRecipe(string name, Json s, Json voices, Json chords)
    {
        double Or(string key, double otherwise) => s.Has(key) ? s[key].AsDouble : otherwise;
        Name = name;
        _chords = chords;
        Variations = (int)Or("n", 1);
        Channels = (int)Or("ch", 1);
        Thin = (int)Or("thin", 1);
        Seed = s["seed"].AsInt;
        Step = s["step"].AsInt;
        Seconds = Or("len", 16.0 * Step * s["bars"].AsInt / Synth.SampleRate);
        (Lap, Gain, Fade, Vary, Swing) =
            (s["lap"].AsDouble, s["gain"].AsDouble, s["fade"].AsDouble, s["vary"].AsDouble, s["swing"].AsDouble);
        Tune = s.Has("tune") ? [.. s["tune"].Items.Select(static t => t.AsDouble)] : [0];
        if (s["room"] is { IsArray: true } r) Room = (r[0].AsFloat, r[1].AsDouble, r[2].AsFloat);
        Layers = [.. s["layers"].Items.Select(layer => new VoiceRecipe(layer, voices))];
    }

    /// <summary>The notes of a chord or a single note, as frequencies.</summary>
    public double[] Notes(string name) => [.. (_chords.Has(name) ? _chords[name].AsText : name).Split('+').Select(Frequency)];

    public bool IsChord(string name) => _chords.Has(name);

    /// <summary>"A4" is 440 Hz.</summary>
    private static double Frequency(string note) =>
        440 * Math.Pow(2, (Array.IndexOf(NoteNames, note[..^1]) + 12 * (note[^1] - '0') - 57) / 12.0);

    private static readonly string[] NoteNames = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

    /// <summary>The whole table, in its order.</summary>
    public static SoundRecipe[] ReadAll()
    {
        using var stream = typeof(SoundRecipe).Assembly.GetManifestResourceStream("sounds")!;
        using var text = new StreamReader(stream);
        var book = Json.Parse(text.ReadToEnd()) ?? throw new FormatException("the table of sounds cannot be read");
        return [.. book["sounds"].Keys.Select(name => new SoundRecipe(name, book["sounds"][name], book["voices"], book["chords"]))];
    }
}
