using System.Collections.Concurrent;
using System.Text;

namespace DuridaRuvir;

/// <summary>
/// Where events go: a file in the player's own data folder, one JSON line an event. Writing runs beside the frames. The file is bounded:
/// a full one becomes the old one, and the old one before it goes.
/// </summary>
public static class AnalyticsFile
{
    public const int MaxParams = 25, MaxNameLength = 40, MaxValueLength = 100;
    public const string ParamCurrency = "currency", ParamValue = "value", EventScreenView = "screen_view";
    private const int FullBytes = 1 << 20, MaxWaiting = 2000;

    private static readonly SortedDictionary<string, string> UserProperties = new(StringComparer.Ordinal);
    private static readonly ConcurrentQueue<string> Waiting = [];
    private static readonly Lock Writing = new();
    private static int _writerRuns;
    private static volatile bool _closed;
    private static string _userId = "";

    public static string FilePath => Path.Combine(Platform.DataFolder, "analytics.jsonl");

    /// <summary>Null clears it. Goes with every event from then on.</summary>
    public static void SetUserProperty(string name, string? value)
    {
        if (value is null) UserProperties.Remove(name);
        else UserProperties[name] = value;
    }

    public static void SetUserId(string id) => _userId = id;

    /// <summary>Main thread only; the parameters are the file's from now on.</summary>
    public static void LogEvent(string name, Json parameters)
    {
        if (Platform.DataFolder.Length == 0 || Waiting.Count >= MaxWaiting) return;
        var line = Json.NewObject();
        line["time"] = Time.UtcNow.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture);
        line["event"] = name;
        line["params"] = parameters;
        var user = Json.NewObject();
        if (_userId.Length > 0) user["id"] = _userId;
        foreach (var (key, value) in UserProperties) user[key] = value;
        line["user"] = user;
        Waiting.Enqueue(line.ToString());
        if (_closed) WriteWaiting();
        else if (Interlocked.Exchange(ref _writerRuns, 1) == 0) Task.Run(WriteWaiting);
    }

    /// <summary>At the end of the program: what waits is written now, and what still comes is written at once.</summary>
    public static void Close()
    {
        _closed = true;
        WriteWaiting();
    }

    private static void WriteWaiting()
    {
        lock (Writing)
        {
            Interlocked.Exchange(ref _writerRuns, 0); // an event that comes from here on starts the next writer
            var text = new StringBuilder();
            while (Waiting.TryDequeue(out var line)) text.Append(line).Append('\n');
            if (text.Length == 0) return;
            try
            {
                if (new FileInfo(FilePath) is { Exists: true, Length: >= FullBytes })
                    File.Move(FilePath, FilePath + ".old", overwrite: true);
                File.AppendAllText(FilePath, text.ToString());
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { /* a full disk must not trouble the player */ }
        }
    }
}
