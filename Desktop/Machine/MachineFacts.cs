using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>What the game may know of the machine it runs on.</summary>
internal sealed unsafe partial class MachineFacts(GameWindow window, GlDevice graphics) : IDevice
{
    private string? _id;
    private double _networkSeen = double.NegativeInfinity;
    /// <summary>The first look takes a while, and is taken beside the start.</summary>
    private Task<bool> _network = Task.Run(SeesNetwork);

    /// <summary>Made up once and kept with the game's data: it says nothing about the machine or its owner.</summary>
    public string Id
    {
        get
        {
            if (_id is not null) return _id;
            var file = Path.Combine(Platform.DataFolder, "device");
            _id = SafeFile.ReadText(file);
            if (_id is not null) return _id;
            var made = Guid.NewGuid().ToString("N");
            Disk.Later(() => SafeFile.Write(file, made));
            return _id = made;
        }
    }

    public string Model { get; } = ReadModel();
    public string OperatingSystem => RuntimeInformation.OSDescription;
    public int MemoryMegabytes => SDL_GetSystemRAM();
    public string Locale { get; } = ReadLocale();
    public string GraphicsName => graphics.Name;
    public string GraphicsVersion => graphics.Version;
    public string GetAllThreadStackTraces() => ThreadStacks.Read();
    /// <summary>
    /// A card without memory of its own, or one that does not tell, counts with what such cards share: a quarter of the machine's.
    /// </summary>
    public int GraphicsMemoryMegabytes =>
        graphics.IsSoftware ? 0 : graphics.MemoryMegabytes is > 0 and var own ? own : MemoryMegabytes / 4;
    public int MaxTextureSize => graphics.LargestTexture;

    public bool HasNetwork
    {
        get
        {
            double now = UptimeSeconds;
            if (now - _networkSeen >= 5)
            {
                if (double.IsFinite(_networkSeen)) _network = Task.FromResult(SeesNetwork());
                _networkSeen = now;
            }
            return _network.Result;
        }
    }

    private static bool SeesNetwork()
    {
        try { return NetworkInterface.GetIsNetworkAvailable(); } catch (NetworkInformationException) { return false; }
    }

    public int RefreshRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(window.Display);
            return mode is null || mode->refresh_rate < 1 ? 60 : (int)MathF.Round(mode->refresh_rate);
        }
    }

    public float DotsPerInch
    {
        get
        {
            float scale = SDL_GetDisplayContentScale(window.Display);
            return scale > 0 ? 96 * scale : 96;
        }
    }

    /// <summary>The first that the player has chosen for the whole desktop.</summary>
    private static string ReadLocale()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales is null) return "";
        string? language = null, country = null;
        if (count > 0)
            (language, country) = (Marshal.PtrToStringUTF8((nint)locales[0]->language),
                Marshal.PtrToStringUTF8((nint)locales[0]->country));
        SDL_free(locales);
        return string.IsNullOrEmpty(country) ? language ?? "" : language + "-" + country;
    }

    private static string ReadModel()
    {
        try
        {
            if (System.OperatingSystem.IsWindows())
                return Microsoft.Win32.Registry.GetValue(@"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\BIOS", "SystemProductName",
                    null) as string ?? "PC";
            if (System.OperatingSystem.IsLinux()) return File.ReadAllText("/sys/devices/virtual/dmi/id/product_name").Trim();
        }
        catch (Exception e) when (SafeFile.IsRefusal(e) || e is System.Security.SecurityException)
        { /* a machine need not tell */ }
        return System.OperatingSystem.IsMacOS() ? "Mac" : "PC";
    }

    // ---- clocks: one counts the machine's sleep, the other does not

    /// <summary>Seconds that the machine has slept since it started.</summary>
    public double SleptSeconds => UptimeSeconds - AwakeSeconds;

    public double UptimeSeconds =>
        System.OperatingSystem.IsLinux() ? Read(7) : System.OperatingSystem.IsMacOS() ? Read(6) : Environment.TickCount64 / 1000.0;

    private static double AwakeSeconds
    {
        get
        {
            if (System.OperatingSystem.IsLinux()) return Read(1);
            if (System.OperatingSystem.IsMacOS()) return Read(8);
            return QueryUnbiasedInterruptTime(out ulong ticks) ? ticks / 1e7 : Environment.TickCount64 / 1000.0;
        }
    }

    private static double Read(int clock)
    {
        long* time = stackalloc long[2];
        return clock_gettime(clock, time) == 0 ? time[0] + time[1] / 1e9 : Environment.TickCount64 / 1000.0;
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, long* time);

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool QueryUnbiasedInterruptTime(out ulong ticks);
}
