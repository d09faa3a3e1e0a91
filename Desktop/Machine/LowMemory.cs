namespace DuridaRuvir;

/// <summary>
/// Looks at the machine's memory whenever the runtime has cleared all of the program's,
/// and says so when nearly none is left: a desktop warns nobody.
/// </summary>
internal sealed class LowMemory
{
    private LowMemory() { }

    public static void Watch() => _ = new LowMemory();

    // Nobody holds it, so each clearing comes by here; a new one waits for the next.
    ~LowMemory()
    {
        if (Environment.HasShutdownStarted) return;
        var memory = GC.GetGCMemoryInfo(GCKind.Any);
        if (memory.HighMemoryLoadThresholdBytes > 0 && memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes)
            Platform.MemoryIsLow();
        GC.ReRegisterForFinalize(this);
    }
}
