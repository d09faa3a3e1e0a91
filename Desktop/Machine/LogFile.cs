namespace DuridaRuvir;

/// <summary>
/// Keeps the program's log beside its data: this file and the one before, each of limited size. What goes wrong in every frame is counted
/// after a few times, or it would push its own cause out of both.
/// </summary>
internal sealed class LogFile(string folder) : IDisposable
{
    private const long Largest = 1 << 20;

    private readonly Lock _gate = new();
    private readonly string _path = Path.Combine(folder, "log.txt");
    private StreamWriter? _writer;
    private bool _refused;
    private readonly Dictionary<ulong, int> _times = [];

    public void Write(string message, LogKind kind)
    {
        lock (_gate)
        {
            if (_refused) return;
            int times = kind == LogKind.Info ? 1 : Count(message);
            if (times > 10 && Math.Log10(times) % 1 != 0) return;
            if (times > 10) message = string.Create(CultureInfo.InvariantCulture, $"({times} times) {message}");
            try
            {
                if (_writer is { BaseStream.Length: > Largest })
                {
                    _writer.Dispose();
                    _writer = null;
                    File.Move(_path, Path.Combine(folder, "log-before.txt"), overwrite: true);
                }
                _writer ??= Open();
                _writer.WriteLine(string.Create(CultureInfo.InvariantCulture,
                    $"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss.fff} {kind}: {message}"));
            }
            catch (Exception e) when (SafeFile.IsRefusal(e))
            {
                // The player is told of a full disk elsewhere; the game goes on without a log.
                _refused = true;
            }
        }
    }

    /// <summary>How often this was said. Numbers in it don't matter: "lost at 12.3 m" is "lost at 12.4 m".</summary>
    private int Count(string message)
    {
        ulong hash = 14695981039346656037;
        foreach (char c in message)
            if (!char.IsAsciiDigit(c)) hash = (hash ^ c) * 1099511628211;
        if (_times.Count > 1000) _times.Clear();
        return _times[hash] = _times.GetValueOrDefault(hash) + 1;
    }

    private StreamWriter Open()
    {
        SafeFile.MakeFolder(folder);
        return new StreamWriter(new FileStream(_path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete))
        {
            AutoFlush = true
        };
    }

    public void Dispose()
    {
        lock (_gate)
        {
            try { _writer?.Dispose(); } catch (IOException) { /* nobody is left to tell */ }
            (_writer, _refused) = (null, true);
        }
    }
}
