namespace DuridaRuvir;

/// <summary>
/// Work on files beside the frames, one after another in the order in which it was asked for: no picture waits for the disk.
/// </summary>
public static class Disk
{
    private static readonly Lock Gate = new();
    private static Task _last = Task.CompletedTask;

    public static void Later(Action work) => _ = Queue(() =>
    {
        work();
        return true;
    });

    /// <summary>The same, and on the main thread something that needs it done. After a failure that gets the default.</summary>
    public static void Later<T>(Func<T> work, Action<T> then) => MainThread.Once(Queue(work), then);

    private static Task<T> Queue<T>(Func<T> work)
    {
        lock (Gate)
        {
            var next = _last.ContinueWith(_ =>
            {
                try { return work(); }
                catch (Exception e)
                {
                    Log.Exception(e);
                    return default!;
                }
            }, CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
            _last = next;
            return next;
        }
    }

    /// <summary>Returns when everything asked for so far is done.</summary>
    public static void Finish()
    {
        Task last;
        lock (Gate) last = _last;
        last.Wait();
    }
}
