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
            var clips = Table.Value;
            // The short ones first: the lamps are heard while the crowd is still being read.
            AudioClip[] kept = [.. clips.Select(static c => c.Clip).OrderBy(static c => c.Length)];
            if (file is not null) SoundCache.Read(file, kept);
            var missing = clips.Where(static c => c.Clip.Samples is null).ToArray();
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
            if (file is not null) SoundCache.Write(file, kept);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    private static void Work(ConcurrentQueue<(SoundRecipe Recipe, int Variation, AudioClip Clip)> queue)
    {
        while (queue.TryDequeue(out var next))
            try { next.Clip.Samples = Synth.Render(next.Recipe, next.Variation); }
            catch (Exception e) { Log.Exception(e); }
    }
}
