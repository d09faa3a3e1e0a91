using System.Text;

namespace DuridaRuvir;

/// <summary>
/// Files that survive a kill: temporary file, flush to disk, replace; the generation before is kept and read when the newest is damaged.
/// </summary>
public static class SafeFile
{
    /// <summary>
    /// Told the file and the reason when the disk refuses a write, so that the player can be told. Comes on the thread that wrote.
    /// </summary>
    public static Action<string, string>? Refused { get; set; }

    // Each file ends with a line that holds length and check sum of what stands before it, so that a damaged one is told from a whole one
    // and a person can still read the text in it.
    private const string Mark = "\n#ok ";

    /// <summary>What the game keeps is nobody's business but the player's.</summary>
    public static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>The disk says no: it is full, read-only, or somebody else holds the file.</summary>
    public static bool IsRefusal(Exception e) => e is IOException or UnauthorizedAccessException;

    public static bool Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    private static readonly Lock Gate = new();

    /// <summary>The folder may be one that others can look into.</summary>
    private static FileStreamOptions Private()
    {
        var o = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None, BufferSize = 1 << 16 };
        if (!OperatingSystem.IsWindows()) o.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return o;
    }

    /// <summary>False when the disk refused; the file is then as it was.</summary>
    public static bool Write(string path, ReadOnlySpan<byte> content)
    {
        string? reason;
        lock (Gate) reason = Replace(path, content);
        if (reason is null) return true;
        Log.Warning($"'{path}' could not be written: {reason}");
        Refused?.Invoke(path, reason);
        return false;
    }

    /// <summary>Null when it is done, or why it could not be.</summary>
    private static string? Replace(string path, ReadOnlySpan<byte> content)
    {
        var temporary = path + ".new";
        try
        {
            MakeFolder(Path.GetDirectoryName(Path.GetFullPath(path))!);
            // A kill between two renames left the newest content under its temporary name: it must not be written over.
            if (!File.Exists(path) && Whole(temporary) is not null) Patiently(() => File.Move(temporary, path));
            using (var f = Patiently(() => new FileStream(temporary, Private())))
            {
                f.Write(content);
                f.Write(Encoding.ASCII.GetBytes(Mark + Tail(content)));
                f.Flush(flushToDisk: true);
            }
            // The newest whole generation is never without a name: the old one is kept as a link or copy before it is replaced.
            // A damaged one must not push the last whole one out; it is set aside.
            bool damaged = File.Exists(path) && !IsHeld(path) && Whole(path) is null;
            // Nor may anything push out the one before it if that is damaged too: it may be the longer one.
            if ((damaged || !File.Exists(path)) && IsDamaged(path + ".old")) MoveAside(path, path + ".old");
            var before = damaged ? NameAside(path) : path + ".old";
            Patiently(() =>
            {
                // If another program holds the new file, Windows stops half-way: the old one has its other name by then.
                if (File.Exists(path)) File.Replace(temporary, path, before);
                else File.Move(temporary, path, overwrite: true);
            });
            if (damaged) NoteAside(before);
            return null;
        }
        catch (Exception e) when (IsRefusal(e) || e is System.Security.SecurityException)
        {
            try { File.Delete(temporary); }
            catch (Exception x) when (IsRefusal(x)) { /* the disk is as it was */ }
            return e.Message;
        }
    }

    /// <summary>
    /// On Windows nobody can move a file that another program holds, and virus scanners hold every new one for a moment.
    /// Elsewhere nobody can write into one that is locked.
    /// </summary>
    private static T Patiently<T>(Func<T> step)
    {
        for (long end = Environment.TickCount64 + (long)(Patience * 1000); ; Thread.Sleep(20))
            try
            {
                return step();
            }
            catch (Exception e) when ((OperatingSystem.IsWindows() ? IsRefusal(e) : e.HResult == Locked) && Environment.TickCount64 < end)
            {
                // Once more.
            }
    }

    /// <summary>The number by which Linux and macOS say that another program has locked the file.</summary>
    private static readonly int Locked = OperatingSystem.IsMacOS() ? 35 : 11;

    private static void Patiently(Action step) => Patiently(() =>
    {
        step();
        return true;
    });

    /// <summary>Seconds in which a file that another program holds is asked for again.</summary>
    public const double Patience = 3;

    /// <summary>Another program, a backup mostly, lets nobody read the file at the moment.</summary>
    public static bool IsHeld(string path)
    {
        try
        {
            if (File.Exists(path)) File.OpenHandle(path).Dispose();
            return false;
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException
            or UnauthorizedAccessException)
        { return false; }
        catch (IOException) { return true; }
    }

    /// <summary>
    /// The newest whole content, or null. Waits for a file that is held; who has frames to run asks <see cref="IsHeld"/> first.
    /// </summary>
    public static byte[]? Read(string path, double patience = Patience)
    {
        for (long end = Environment.TickCount64 + (long)(patience * 1000); IsHeld(path) && Environment.TickCount64 < end;)
            Thread.Sleep(20);
        // After a kill between two renames the newest content may still have its temporary name.
        return Whole(path) ?? Whole(path + ".new") ?? Whole(path + ".old");
    }

    public static string? ReadText(string path, double patience = Patience) =>
        Read(path, patience) is { } b ? Encoding.UTF8.GetString(b) : null;

    /// <summary>What is damaged is set aside, as somebody may still want to look into it.</summary>
    public static void Delete(string path)
    {
        SetAside(path);
        foreach (var ending in (ReadOnlySpan<string>)[".new", ".old", ""])
            try { Patiently(() => File.Delete(path + ending)); }
            catch (Exception e) when (IsRefusal(e)) { /* read-only: it stays */ }
    }

    // ---- what nobody can read

    /// <summary>Whoever is killed while writing leaves half a new one: that is no damage.</summary>
    private static readonly string[] Generations = ["", ".old"];
    private static readonly List<string> Aside = [];

    /// <summary>Names of the files set aside since the program started, for whoever tells the player.</summary>
    public static string[] TakeSetAside()
    {
        lock (Aside)
        {
            string[] names = [.. Aside];
            Aside.Clear();
            return names;
        }
    }

    /// <summary>Something was kept, and no generation of it can be read.</summary>
    public static bool IsLost(string path) => Read(path, patience: 0) is null && Generations.Any(ending => IsDamaged(path + ending));

    /// <summary>Gives every damaged generation a name of its own, under which nobody writes over it. Whole ones stay.</summary>
    public static void SetAside(string path)
    {
        foreach (var ending in Generations)
            if (IsDamaged(path + ending)) MoveAside(path, path + ending);
    }

    /// <summary>One that cannot even be opened may be as good as new.</summary>
    private static bool IsDamaged(string file) => Bytes(file) is { } all && Content(all) is null;

    private static string NameAside(string path)
    {
        for (int i = 1; ; i++)
            if ($"{path}.damaged{i}" is var name && !File.Exists(name)) return name;
    }

    private static void MoveAside(string path, string file)
    {
        var name = NameAside(path);
        try { Patiently(() => File.Move(file, name)); }
        catch (Exception e) when (IsRefusal(e)) { return; /* read-only: it stays */ }
        NoteAside(name);
    }

    private static void NoteAside(string name)
    {
        lock (Aside) Aside.Add(Path.GetFileName(name));
    }

    private static string Tail(ReadOnlySpan<byte> content) => $"{content.Length} {Sum(content):x8}\n";

    private static uint Sum(ReadOnlySpan<byte> content)
    {
        uint h = 2166136261;
        foreach (byte b in content) h = (h ^ b) * 16777619;
        return h;
    }

    private static byte[]? Whole(string path) => Bytes(path) is { } all ? Content(all) : null;

    private static byte[]? Bytes(string path)
    {
        try { return File.Exists(path) ? File.ReadAllBytes(path) : null; }
        catch (Exception e) when (IsRefusal(e)) { return null; }
    }

    private static byte[]? Content(byte[] all)
    {
        int at = all.AsSpan().LastIndexOf(Encoding.ASCII.GetBytes(Mark));
        if (at < 0) return null;
        var content = all.AsSpan(0, at);
        return all.AsSpan(at + Mark.Length).SequenceEqual(Encoding.ASCII.GetBytes(Tail(content))) ? content.ToArray() : null;
    }
}
