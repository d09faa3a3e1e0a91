namespace DuridaRuvir;

/// <summary>
/// Work on files beside the frames, one after another in the order in which it was asked for: no picture waits for the disk.
/// </summary>
public static class Disk
{
    private static readonly Lock Gate = new();
    private static Task _last = Task.CompletedTask;

    public static void Later(Action work)
    {
        lock (Gate)
            _last = _last.ContinueWith(_ =>
            {
                try { work(); } catch (Exception e) { Log.Exception(e); }
            }, CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
    }

    /// <summary>Returns when everything asked for so far is done.</summary>
    public static void Finish()
    {
        Task last;
        lock (Gate) last = _last;
        last.Wait();
    }
}
