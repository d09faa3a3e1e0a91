using System.Diagnostics.Tracing;
using System.Text;
using Microsoft.Diagnostics.NETCore.Client;
using Microsoft.Diagnostics.Tracing;
using Microsoft.Diagnostics.Tracing.Etlx;
using Microsoft.Diagnostics.Tracing.EventPipe;

namespace DuridaRuvir;

/// <summary>
/// Where every thread stands. The runtime gives no thread the stack of another, but its sampler looks at all of them: it is switched on
/// for a moment, and read by the program itself, without a file. Nothing of it is loaded before somebody asks.
/// </summary>
internal static class ThreadStacks
{
    public const string None = "UNAVAILABLE";
    private const int SampledMilliseconds = 50, LongestMilliseconds = 15_000;

    /// <summary>The main thread comes first. <see cref="None"/> where the runtime refuses, or takes too long.</summary>
    public static string Read()
    {
        string? text = null;
        // The sampler itself may never answer, and the reader must not wait with it.
        var reader = new Thread(() => text = TryRead()) { IsBackground = true, Name = "ThreadStacks" };
        reader.Start();
        return reader.Join(LongestMilliseconds) && text is { Length: > 0 } ? text : None;
    }

    private static string? TryRead()
    {
        try { return Sample(); }
        catch (Exception) { return null; }
    }

    private static string Sample()
    {
        var client = new DiagnosticsClient(Environment.ProcessId);
        using var session = client.StartEventPipeSession(
            [new EventPipeProvider("Microsoft-DotNETCore-SampleProfiler", EventLevel.Informational)], requestRundown: false);
        using var source = TraceLog.CreateFromEventPipeSession(session, TraceLog.EventPipeRundownConfiguration.Enable(client));
        var stacks = new SortedDictionary<int, string>();
        new SampleProfilerTraceEventParser(source).ThreadSample += e => stacks[e.ThreadID] = Describe(e.CallStack());
        new Thread(() => End(session)) { IsBackground = true }.Start();
        source.Process();

        // Workers that wait for work all stand in the same place.
        return string.Join("\n", stacks.Where(static s => !s.Value.Contains(nameof(ThreadStacks)))
            .GroupBy(static s => s.Value, static s => s.Key)
            .OrderBy(static s => !IsMain(s.Key))
            .Select(static s => $"{(IsMain(s.Key) ? "main" : "thread")} {string.Join(", ", s)}\n{s.Key}")).TrimEnd();
    }

    private static void End(EventPipeSession session)
    {
        Thread.Sleep(SampledMilliseconds);
        try { session.Stop(); }
        catch (Exception) { /* it has ended by itself */ }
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
