using System.Diagnostics.Tracing;
using System.Text;
using Microsoft.Diagnostics.NETCore.Client;
using Microsoft.Diagnostics.Tracing.Etlx;

namespace DuridaRuvir;

/// <summary>
/// Where every thread is now. The runtime gives no thread the stack of another, but its sampler looks at all of them: it is switched on
/// for a moment, and read by the program itself. Nothing of it is loaded before somebody asks.
/// </summary>
internal static class ThreadStacks
{
    public const string None = "UNAVAILABLE";
    private const string Sampler = "Microsoft-DotNETCore-SampleProfiler";
    private const int SampledMilliseconds = 50, LongestMilliseconds = 15_000;

    private static readonly Lock Gate = new();
    /// <summary>Closed, it lets the runtime go at once; ending the session in order takes seconds.</summary>
    private static Stream? _samples;
    private static volatile bool _ended;

    private static string SamplesPath => Path.Combine(Platform.DataFolder, "stacks.nettrace");
    private static string ReadablePath => Path.Combine(Platform.DataFolder, "stacks.etlx");

    /// <summary>The main thread comes first. <see cref="None"/> where the runtime refuses, or takes too long.</summary>
    public static string Read()
    {
        string? text = null;
        // The sampler itself may never answer, and whoever asks must not wait with it.
        var reader = new Thread(() => text = TryRead()) { IsBackground = true, Name = nameof(ThreadStacks) };
        reader.Start();
        if (!reader.Join(LongestMilliseconds)) LetGo();
        return text is { Length: > 0 } found ? found : None;
    }

    /// <summary>The program ends: the runtime would wait until somebody has read what it still has to say.</summary>
    public static void End()
    {
        _ended = true;
        LetGo();
        RemoveFiles();
    }

    /// <summary>A game that was killed while it hung could not.</summary>
    public static void RemoveFiles()
    {
        foreach (var file in (string[])[SamplesPath, ReadablePath, ReadablePath + ".new"])
            try { File.Delete(file); }
            catch (Exception e)
                when (e is IOException or UnauthorizedAccessException)
            { /* the next start tries again */ }
    }

    private static void LetGo()
    {
        lock (Gate)
        {
            _samples?.Dispose();
            _samples = null;
        }
    }

    private static string? TryRead()
    {
        try
        {
            Sample();
            return Describe();
        }
        catch (Exception) { return null; }
        finally
        {
            LetGo();
            RemoveFiles();
        }
    }

    private static void Sample()
    {
        var session = new DiagnosticsClient(Environment.ProcessId).StartEventPipeSession(
            [new EventPipeProvider(Sampler, EventLevel.Informational)], requestRundown: true);
        lock (Gate) _samples = session.EventStream;
        if (_ended) return;
        using var file = File.Create(SamplesPath);
        new Thread(() => Stop(session)) { IsBackground = true }.Start();
        session.EventStream.CopyTo(file);
    }

    private static void Stop(EventPipeSession session)
    {
        Thread.Sleep(SampledMilliseconds);
        try { session.Stop(); }
        catch (Exception) { /* it has ended by itself */ }
    }

    private static string Describe()
    {
        using var log = new TraceLog(TraceLog.CreateFromEventPipeDataFile(SamplesPath, ReadablePath));
        var stacks = new SortedDictionary<int, string>();
        foreach (var e in log.Events)
            if (e.ProviderName == Sampler) stacks[e.ThreadID] = Describe(e.CallStack());
        // Workers that wait for work all stand in the same place.
        return string.Join("\n", stacks.Where(static s => !s.Value.Contains(nameof(ThreadStacks)))
            .GroupBy(static s => s.Value, static s => s.Key)
            .OrderBy(static s => !IsMain(s.Key))
            .Select(static s => $"{(IsMain(s.Key) ? "main" : "thread")} {string.Join(", ", s)}\n{s.Key}")).TrimEnd();
    }

    private static bool IsMain(string stack) =>
        stack.TrimEnd().Split('\n')[^1] is var first && first.Contains("Program.") && first.Contains("Main");

    /// <summary>The method that runs comes first, who called it below.</summary>
    private static string Describe(TraceCallStack? stack)
    {
        var text = new StringBuilder();
        for (; stack is not null; stack = stack.Caller)
            if (stack.CodeAddress.FullMethodName is { Length: > 0 } method) text.Append("  ").Append(method.Split('(')[0]).Append('\n');
        return text.ToString();
    }
}
