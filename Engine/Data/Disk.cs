namespace DuridaRuvir;

/// <summary>
/// Work on files beside the frames, one after another in the order in which it was asked for: no picture waits for the disk.
/// </summary>
public static class Disk
{
    private static readonly object Gate = new();
    private static readonly Queue<Action> Waiting = [];
    private static readonly Worker Beside = new();
    private static bool _working;
    private static long _asked, _done;

    /// <summary>Asking takes no memory, as long as the action is there already: a match may do it in any frame.</summary>
    public static void Later(Action work)
    {
        lock (Gate)
        {
            Waiting.Enqueue(work);
            _asked++;
            if (_working) return;
            _working = true;
        }
        ThreadPool.UnsafeQueueUserWorkItem(Beside, preferLocal: false);
    }

    /// <summary>The same, and on the main thread something that needs it done. After a failure that gets the default.</summary>
    public static void Later<T>(Func<T> work, Action<T> then)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Later(() =>
        {
            T result = default!;
            try { result = work(); } catch (Exception e) { Log.Exception(e); }
            done.SetResult(result);
        });
        MainThread.Once(done.Task, then);
    }

    /// <summary>Returns when everything asked for so far is done.</summary>
    public static void Finish()
    {
        lock (Gate)
            for (long last = _asked; _done < last;) Monitor.Wait(Gate);
    }

    private sealed class Worker : IThreadPoolWorkItem
    {
        public void Execute()
        {
            while (true)
            {
                Action work;
                lock (Gate)
                {
                    _working = Waiting.Count > 0;
                    if (!_working) return;
                    work = Waiting.Dequeue();
                }
                try { work(); } catch (Exception e) { Log.Exception(e); }
                lock (Gate)
                {
                    _done++;
                    Monitor.PulseAll(Gate);
                }
            }
        }
    }
}
