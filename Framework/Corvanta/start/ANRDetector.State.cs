using System.Text;
using System.Text.RegularExpressions;

namespace DuridaRuvir;

// What the game was doing when it stopped. The main thread and whoever logs leave it here, so that a watchdog need not ask anybody.
public sealed partial class ANRDetector
{
    private sealed record State(BaseScreen[] Screens, int Mode, string Text);

    private static readonly long started = Environment.TickCount64;
    private static volatile State state = new([], 0, "Screens: \nMode: ");

    private static readonly string?[] lines = new string?[50];
    private static uint lineCount;

    /// <summary>Takes no memory while nothing has changed.</summary>
    private static void KeepState()
    {
        int mode = GlobalsBase.GetGameMode();
        if (mode == state.Mode && BaseScreen.AreActive(state.Screens)) return;
        var screens = BaseScreen.GetActive();
        var name = GlobalsBase.gameModeVals.Contains(mode) ? GlobalsBase.GetGameModeName(mode) : "";
        var names = string.Join(", ", screens.Select(static s => s.screenName));
        state = new(screens, mode, Util.Format("Screens: {0}\nMode: {1}", names, name));
    }

    /// <summary>On any thread, without a lock: two that come together may change places.</summary>
    internal static void Remember(string line, LogKind kind)
    {
        uint at = Interlocked.Increment(ref lineCount) - 1;
        Volatile.Write(ref lines[at % lines.Length], kind == LogKind.Info ? line : $"{kind}: {line}");
    }

    internal static string DescribeState()
    {
        var log = new StringBuilder();
        uint count = Volatile.Read(ref lineCount);
        for (uint i = count - Math.Min(count, (uint)lines.Length); i < count; i++)
            if (Volatile.Read(ref lines[i % lines.Length]) is { } line) log.Append(line).Append('\n');
        return Util.Format("{0}\nSeconds since the start: {1}\n\n{2}", state.Text, (Environment.TickCount64 - started) / 1000,
            WithoutPlayer(log.ToString()));
    }

    // ---- the report may be read by others

    [GeneratedRegex(@"[\w.+-]+@[\w-]+(\.[\w-]+)+|eyJ[\w.-]+|(?=[\w-]*\d)[\w-]{32,}")]
    private static partial Regex MailOrSecret();

    /// <summary>Names, folders, addresses and secrets of the player become "~".</summary>
    internal static string WithoutPlayer(string text)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
        if (home.Length > 1) text = text.Replace(home, "~", StringComparison.OrdinalIgnoreCase);
        foreach (var name in (string[])[Environment.UserName, PlayerProgressService.playerName ?? ""])
            if (name.Length > 0) text = Regex.Replace(text, $@"(?<!\w){Regex.Escape(name)}(?!\w)", "~", RegexOptions.IgnoreCase);
        return MailOrSecret().Replace(text, "~");
    }
}
