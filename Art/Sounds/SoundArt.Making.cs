using System.Collections.Concurrent;

namespace DuridaRuvir;

/// <summary>The samples are made beside the game, the ones needed first at the front, and kept for the next start.</summary>
public static partial class SoundArt
{
    private static readonly Lock Gate = new();
    private static Task? _made;

    /// <summary>
    /// Fills all clips in the background; the task ends when they are complete. Starts by itself with the first <see cref="Audio.Mix"/>;
    /// later calls return the same task.
    /// </summary>
    public static Task Begin()
    {
        lock (Gate)
        {
            string? file = Platform.DataFolder.Length > 0 ? Path.Combine(Platform.DataFolder, "cache", "sounds") : null;
            return _made ??= Task.Factory.StartNew(() => MakeAll(file), TaskCreationOptions.LongRunning);
        }
    }

    private static void MakeAll(string? file)
    {
        try
        {
            var clips = Table.Value.OrderBy(static c => c.Clip.Length).ToArray();
            var cache = file is null ? null : new SoundCache(file, clips.Select(static c => c.Clip));
            if (cache is not null) Take(cache, clips);
            var missing = clips.Where(static c => c.Clip is { Samples: null, Bring: null }).ToArray();
            if (missing.Length == 0) return;

            // Clicks and kicks, then the menu's music, then the crowd.
            var queue = new ConcurrentQueue<(SoundRecipe Recipe, int Variation, AudioClip Clip)>(missing.OrderBy(static c =>
                c.Recipe.IsMusic ? 1 : c.Recipe.Channels == 2 && c.Recipe.Seconds > 2 ? 2 : 0));
            // The game itself is starting meanwhile and keeps some cores for its own.
            var helpers = new Thread[Math.Clamp(Environment.ProcessorCount * 3 / 4, 1, 8)];
            for (int i = 0; i < helpers.Length; i++)
            {
                helpers[i] = new Thread(() => Work(queue, cache))
                {
                    IsBackground = true, Priority = ThreadPriority.BelowNormal,
                    Name = "sounds"
                };
                helpers[i].Start();
            }
            foreach (var h in helpers) h.Join();
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    /// <summary>
    /// From the last start. What is short must sound at once; music and the crowd are most of the file, and wait until they are heard.
    /// </summary>
    private static void Take(SoundCache cache, (SoundRecipe Recipe, int Variation, AudioClip Clip)[] clips)
    {
        foreach (var (recipe, variation, clip) in clips)
            if (clip.Length < 2) clip.Samples = cache.Read(clip);
            else if (cache.Has(clip))
                clip.Bring = () =>
                {
                    if ((clip.Samples = cache.Read(clip)) is null) Make(recipe, variation, clip, cache);
                };
    }

    private static void Make(SoundRecipe recipe, int variation, AudioClip clip, SoundCache? cache)
    {
        var samples = clip.Samples = Synth.Render(recipe, variation);
        cache?.Write(clip, samples);
    }

    private static void Work(ConcurrentQueue<(SoundRecipe Recipe, int Variation, AudioClip Clip)> queue, SoundCache? cache)
    {
        while (queue.TryDequeue(out var next))
            try { Make(next.Recipe, next.Variation, next.Clip, cache); }
            catch (Exception e) { Log.Exception(e); }
    }
}
