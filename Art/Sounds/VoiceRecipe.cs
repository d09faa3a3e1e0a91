/*
 * Turns the JSON of one sound layer into read-only fields. The constructor does all the work: it
 * lays the layer over the voice it names, if any, then walks the keys and fills the matching field
 * for each. A key that is absent leaves its field at the default, and an unknown one ends the
 * reading with an exception. Last, it derives from the fade times how long the layer can be heard.
 */
namespace DuridaRuvir;

/// <summary>One layer of a sound: what sounds, and when.</summary>
internal sealed class VoiceRecipe
{
    public enum Source { Noise, Modes, Sine, Saw }

    public readonly record struct Mode(double Ratio, float Level, double Seconds);
    public readonly record struct Band(Curve Frequency, double Q, float Level);
    /// <summary>Many people, each in his own time, pitch and place.</summary>
    public sealed record Crowd(int Count, double From, double To, double EveryMin, double EveryMax, double Semitones, double Width,
        Curve? Level);

    public readonly Source Kind;
    public readonly Curve? Frequency, Envelope, LowPass, HighPass;
    public readonly Mode[] Modes = [];
    public readonly Band[] Bands = [];
    public readonly int Count = 1;
    public readonly double Spread, Release = 0.004, FadeSeconds;
    /// <summary>Each: targets a second, depth. Wandering pitch and level of each voice, level of all.</summary>
    public readonly (double Rate, double Depth) Jitter, Tremble, Flutter;
    public readonly (double Rate, double Semitones, float Dip) Vibrato;
    public readonly (double Ratio, double Index, double Seconds) Modulator;

    /// <summary>Seconds after which it has faded by 96 dB.</summary>
    public readonly double Audible;

    public readonly float Level = 1, Send = 1, Pan;
    /// <summary>
    /// Null when "len" is absent, which keeps that apart from a length of 0.
    /// </summary>
    public readonly double? Seconds;
    /// <summary>
    /// A layer that names no hits still has one, at time 0 with pitch 1 and level 1.
    /// </summary>
    public readonly (double At, double Pitch, float Level)[] Hits = [(0, 1, 1)];
    public readonly Crowd? People;
    public readonly string? Play;
    public readonly Dictionary<char, string> Bars = [];

    public VoiceRecipe(Json layer, Json voices)
    {
        var v = layer;
        if (layer.Has("voice"))
        {
            // Cloned because the next line writes into it: otherwise one layer's changes would
            // reach others built on the same voice. A key of the layer replaces the voice's value
            // whole, so "modes" in the layer drops all modes of the voice. Only one step is taken:
            // a "voice" inside the named voice is not followed.
            v = voices[layer["voice"].AsText].Clone();
            foreach (var key in layer.Keys) v[key] = layer[key];
        }
        // Case does not matter, so "sine" gives Sine; a name outside the enum throws.
        Kind = Enum.Parse<Source>(v["src"].AsText, ignoreCase: true);
        foreach (var key in v.Keys)
        {
            var j = v[key];
            switch (key)
            {
                case "f": Frequency = Curve.Read(j); break;
                case "env": Envelope = Curve.Read(j); break;
                case "lp": LowPass = Curve.Read(j); break;
                case "hp": HighPass = Curve.Read(j); break;
                case "modes": Modes = [.. j.Items.Select(static m => new Mode(m[0].AsDouble, m[1].AsFloat, m[2].AsDouble))]; break;
                case "bands": Bands = [.. j.Items.Select(static b => new Band(Curve.Read(b[0]), b[1].AsDouble, b[2].AsFloat))]; break;
                case "n": Count = j.AsInt; break;
                case "spread": Spread = j.AsDouble; break;
                case "rel": Release = j.AsDouble; break;
                case "t60": FadeSeconds = j.AsDouble; break;
                case "jit": Jitter = (j[0].AsDouble, j[1].AsDouble); break;
                case "am": Tremble = (j[0].AsDouble, j[1].AsDouble); break;
                case "flut": Flutter = (j[0].AsDouble, j[1].AsDouble); break;
                case "vib": Vibrato = (j[0].AsDouble, j[1].AsDouble, j[2].AsFloat); break;
                case "fm": Modulator = (j[0].AsDouble, j[1].AsDouble, j[2].AsDouble); break;
                case "g": Level = j.AsFloat; break;
                case "send": Send = j.AsFloat; break;
                case "pan": Pan = j.AsFloat; break;
                case "len": Seconds = j.AsDouble; break;
                case "hits": Hits = [.. j.Items.Select(static h => (h[0].AsDouble, h[1].AsDouble, h[2].AsFloat))]; break;
                case "crowd":
                    People = new Crowd(j["n"].AsInt, j["from"].AsDouble, j["to"].AsDouble, j["every"][0].AsDouble, j["every"][1].AsDouble,
                        j["semi"].AsDouble, j["width"].AsDouble, j.Has("env") ? Curve.Read(j["env"]) : null);
                    break;
                case "play": Play = j.AsText.Replace(" ", ""); break;
                // Only the first character of a key counts, so two keys that begin alike throw as
                // duplicates.
                case "bars": Bars = j.Keys.ToDictionary(static k => k[0], k => j[k].AsText); break;
                // Both are used before the loop; they stand here so that the default does not
                // refuse them.
                case "src" or "voice": break;
                default: throw new FormatException($"no such key of a voice: {key}");
            }
        }
        // A steady fade loses equal dB in equal time, so 1.6 times the time for 60 dB gives 96.
        // "t60" goes before the modes, of which the longest counts: 0.5 and 2 seconds give 3.2.
        // With neither, there is no end.
        Audible = 1.6 * (FadeSeconds > 0 ? FadeSeconds : Modes.Length > 0 ? Modes.Max(static m => m.Seconds) : double.PositiveInfinity);
    }
}
