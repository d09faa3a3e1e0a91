namespace DuridaRuvir;

/// <summary>A sound by name: one of its clips is picked each time.</summary>
public sealed class SoundVariation
{
    public string name { get; init; } = "";
    public List<AudioClip?> clips { get; init; } = [];
    public float vol { get; init; } = 1;

    /// <summary>The sound whose clips are called "sound/NAME-1", "sound/NAME-2" and so on; null when there is none.</summary>
    public static SoundVariation? Find(string name, params ReadOnlySpan<string> clipNames)
    {
        var clips = new List<AudioClip?>();
        foreach (var clipName in clipNames.Length > 0 ? clipNames : [name])
            for (int i = 1; Resources.Load<AudioClip>($"sound/{clipName}-{i}") is { } clip; i++) clips.Add(clip);
        return clips.Count > 0 ? new SoundVariation { name = name, clips = clips } : null;
    }

    public AudioClip? GetClip()
    {
        while (clips.Count > 0)
        {
            int i = Rng.Range(0, clips.Count);
            if (clips[i] is { } clip) return clip;
            UtilExt.GA_LogExceptionFormat("SoundVariation {0}, clip null at indx:{1}", false, name, i);
            clips.RemoveAt(i);
        }
        return null;
    }
}
