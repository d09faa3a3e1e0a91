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
            AudioClip[] kept = [.. clips.Select(static c => c.Clip)];
            if (file is not null) Take(file, clips, kept);
            var missing = clips.Where(static c => c.Clip is { Samples: null, Bring: null }).ToArray();
            if (missing.Length == 0) return;

            // Clicks and kicks, then the menu's music, then the crowd.
            var queue = new ConcurrentQueue<(SoundRecipe Recipe, int Variation, AudioClip Clip)>(missing.OrderBy(static c =>
                c.Recipe.IsMusic ? 1 : c.Recipe.Channels == 2 && c.Recipe.Seconds > 2 ? 2 : 0));
            // The game itself is starting meanwhile and keeps some cores for its own.
            var helpers = new Thread[Math.Clamp(Environment.ProcessorCount * 3 / 4, 1, 8)];
            for (int i = 0; i < helpers.Length; i++)
            {
                helpers[i] = new Thread(() => Work(queue)) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "sounds" };
                helpers[i].Start();
            }
            foreach (var h in helpers) h.Join();
            if (file is null) return;
            foreach (var clip in kept) clip.Fetch();
            SoundCache.Write(file, kept);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    /// <summary>
    /// From the last start. What is short must sound at once; music and the crowd are most of the file, and wait until they are heard.
    /// </summary>
    private static void Take(string file, (SoundRecipe Recipe, int Variation, AudioClip Clip)[] clips, AudioClip[] kept)
    {
        if (SoundCache.Places(file, kept) is not { } places) return;
        for (int i = 0; i < clips.Length; i++)
        {
            var (recipe, variation, clip) = clips[i];
            long place = places[i];
            if (clip.Length < 2) clip.Samples = SoundCache.Read(file, place, clip);
            else clip.Bring = () =>
            {
                if ((clip.Samples = SoundCache.Read(file, place, clip)) is not null) return;
                clip.Samples = Synth.Render(recipe, variation);
                // The next start writes the file afresh.
                File.Delete(file);
            };
        }
    }

    private static void Work(ConcurrentQueue<(SoundRecipe Recipe, int Variation, AudioClip Clip)> queue)
    {
        while (queue.TryDequeue(out var next))
            try { next.Clip.Samples = Synth.Render(next.Recipe, next.Variation); }
            catch (Exception e) { Log.Exception(e); }
    }
}
