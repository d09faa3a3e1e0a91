namespace DuridaRuvir;

/// <summary>
/// Every sound of the game, made from recipes. A clip is found by path and has its length at once; its samples come once somebody listens.
/// <code>
/// Resources.Load&lt;AudioClip[]&gt;("sound/BallKick")    all variations of a sound
/// Resources.Load&lt;AudioClip&gt;("sound/BallKick-2")    one of them, counted from 1
/// </code>
/// </summary>
public static partial class SoundArt
{
    private static readonly Lazy<(SoundRecipe Recipe, int Variation, AudioClip Clip)[]> Table = new(static () =>
    [
        .. from s in SoundRecipe.ReadAll()
           from k in Enumerable.Range(0, s.Variations)
           select (s, k, new AudioClip { Name = $"{s.Name}-{k + 1}", SampleRate = s.SampleRate, Channels = s.Channels,
               Length = (float)s.Samples / s.SampleRate }),
    ]);

    private static readonly Lazy<Dictionary<string, AudioClip[]>> Sounds = new(static () =>
    {
        var sounds = Table.Value.GroupBy(static t => t.Recipe.Name)
            .ToDictionary(static g => g.Key, static g => g.Select(static t => t.Clip).ToArray());
        // Some sounds are known by a second name, or as one of a group: "svCrowdMisc.horn", "svCrowdMisc.drum"...
        foreach (var group in sounds.Where(static s => s.Key.Contains('.')).GroupBy(static s => s.Key.Split('.')[0]).ToArray())
            sounds[group.Key] = [.. group.SelectMany(static s => s.Value)];
        sounds["svError"] = sounds["Error"];
        return sounds;
    });

    /// <summary>The names that follow "sound/"; also <c>Resources.Load&lt;string[]&gt;("sound/")</c>.</summary>
    public static IEnumerable<string> Names => Sounds.Value.Keys;

    public static void MakeAhead() => _ = Sounds.Value;

    public static void Register()
    {
        Audio.Listening = static () => Begin();
        Resources.Provide<string[]>(static path => path == "sound/" ? [.. Names] : null);
        Resources.Provide<AudioClip[]>(static path =>
            path.StartsWith("sound/", StringComparison.Ordinal) ? Sounds.Value.GetValueOrDefault(path[6..]) : null);
        Resources.Provide<AudioClip>(static path =>
        {
            int dash = path.LastIndexOf('-');
            return dash > 6 && path.StartsWith("sound/", StringComparison.Ordinal)
                && Sounds.Value.TryGetValue(path[6..dash], out var clips)
                && int.TryParse(path.AsSpan(dash + 1), NumberStyles.None, CultureInfo.InvariantCulture, out int n)
                && n >= 1 && n <= clips.Length ? clips[n - 1] : null;
        });
    }
}
