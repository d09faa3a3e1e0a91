namespace DuridaRuvir;

public enum LogKind { Info, Warning, Error, Exception }

/// <summary>The program's log. The one callback gets every message with its kind and stack, on the thread that logs.</summary>
public static class Log
{
    /// <summary>(message, stack, kind). What it throws is dropped.</summary>
    public static Action<string, string, LogKind>? Received { get; set; }

    /// <summary>Where lines go besides <see cref="Received"/>; the desktop writes them to its log file.</summary>
    public static Action<string, LogKind>? Sink { get; set; }

    public static void Info(string message) => Write(message, "", LogKind.Info);
    public static void Warning(string message) => Write(message, "", LogKind.Warning);
    public static void Error(string message) => Write(message, "", LogKind.Error);
    public static void Exception(Exception e) => Write($"{e.GetType().Name}: {e.Message}", e.StackTrace ?? "", LogKind.Exception);

    private static readonly ThreadLocal<bool> Telling = new();

    private static void Write(string message, string stack, LogKind kind)
    {
        try { Sink?.Invoke(stack.Length == 0 ? message : message + "\n" + stack, kind); }
        catch
        {
            /* a full disk must not stop the game */
        }
        // What the callback itself logs would come back to it without end.
        if (Telling.Value) return;
        Telling.Value = true;
        try { Received?.Invoke(message, stack, kind); }
        catch { /* the callback must never fail the logger */ }
        finally { Telling.Value = false; }
    }
}
