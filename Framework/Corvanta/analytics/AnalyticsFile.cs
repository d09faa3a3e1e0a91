using System.Buffers;

namespace DuridaRuvir;

/// <summary>
/// Where events go: a file in the player's own data folder, one JSON line an event. Writing runs beside the frames. The file is bounded:
/// a full one becomes the old one, and the old one before it goes.
/// </summary>
public static class AnalyticsFile
{
    public const int MaxParams = 25, MaxNameLength = 40, MaxValueLength = 100;
    public const string ParamCurrency = "currency", ParamValue = "value", EventScreenView = "screen_view";
    private const int FullBytes = 1 << 20, MostLettersWaiting = 1 << 20;

    /// <summary>The line of every event, one after another, and in it what is known of the player.</summary>
    private static readonly Json Line = Json.NewObject(), User = Json.NewObject();
    private static readonly Lock Waiting = new(), Writing = new();
    private static ArrayBufferWriter<char> waiting = new(1 << 14), taken = new(1 << 14);
    private static readonly Action Write = WriteWaiting;
    private static bool writerComes;
    private static volatile bool closed;

    public static string FilePath => Path.Combine(Platform.DataFolder, "analytics.jsonl");

    /// <summary>An empty one goes. The others go with every event from then on.</summary>
    public static void SetUserProperty(string name, ReadOnlySpan<char> value)
    {
        if (value.Length > 0) Ledger.To(User).Put(name, value);
        else User.Remove(name);
    }

    public static void SetUserId(string id) => SetUserProperty("id", id);

    /// <summary>Main thread only. It takes no memory: events come in the middle of a match.</summary>
    public static void LogEvent(string name, Json parameters)
    {
        if (Platform.DataFolder.Length == 0) return;
        Span<char> time = stackalloc char[20];
        Time.UtcNow.TryFormat(time, out _, "yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture);
        Ledger.To(Line).Put("time", time);
        Ledger.To(Line).Put("event", name);
        Line["params"] = parameters;
        Line["user"] = User;
        bool comes;
        lock (Waiting)
        {
            if (waiting.WrittenCount >= MostLettersWaiting) return;
            Line.Write(waiting);
            waiting.Write("\n");
            (comes, writerComes) = (writerComes, true);
        }
        if (closed) WriteWaiting();
        else if (!comes) Disk.Later(Write);
    }

    /// <summary>At the end of the program: what waits is written now, and what still comes is written at once.</summary>
    public static void Close()
    {
        closed = true;
        WriteWaiting();
    }

    private static void WriteWaiting()
    {
        lock (Writing)
        {
            lock (Waiting)
            {
                (waiting, taken) = (taken, waiting);
                writerComes = false;
            }
            if (taken.WrittenCount == 0) return;
            try
            {
                if (new FileInfo(FilePath) is { Exists: true, Length: >= FullBytes })
                    File.Move(FilePath, FilePath + ".old", overwrite: true);
                File.AppendAllText(FilePath, taken.WrittenSpan);
            }
            catch (Exception e) when (SafeFile.IsRefusal(e)) { /* a full disk must not trouble the player */ }
            taken.ResetWrittenCount();
        }
    }
}
