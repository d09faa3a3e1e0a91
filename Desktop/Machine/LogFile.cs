namespace DuridaRuvir;

/// <summary>Keeps the program's log beside its data: this file and the one before, each of limited size.</summary>
internal sealed class LogFile(string folder) : IDisposable
{
    private const long Largest = 1 << 20;

    private readonly Lock _gate = new();
    private readonly string _path = Path.Combine(folder, "log.txt");
    private StreamWriter? _writer;
    private bool _refused;

    public void Write(string message, LogKind kind)
    {
        lock (_gate)
        {
            if (_refused) return;
            try
            {
                if (_writer is { BaseStream.Length: > Largest })
                {
                    _writer.Dispose();
                    _writer = null;
                    File.Move(_path, Path.Combine(folder, "log-before.txt"), overwrite: true);
                }
                _writer ??= Open();
                _writer.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss.fff} {kind}: {message}"));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The player is told of a full disk elsewhere; the game goes on without a log.
                _refused = true;
            }
        }
    }

    private StreamWriter Open()
    {
        Directory.CreateDirectory(folder);
        return new StreamWriter(new FileStream(_path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete)) { AutoFlush = true };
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
