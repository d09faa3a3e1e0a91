/*
 * Stands in for the device, with values that a test can set before the code under test reads them.
 * Only tracking has a course of its own: it is allowed until the question is asked, and from then
 * on WillAllowTracking decides, which is false unless set.
 */
using DuridaRuvir;

namespace Tests;

internal sealed class TestDevice : IDevice
{
    public string Id => "test";
    public string Model { get; set; } = "ModelA 7";
    public string OperatingSystem { get; set; } = "Some OS 11.2";
    public int MemoryMegabytes { get; set; } = 2048;
    public double UptimeSeconds => Time.Uptime;
    public string Locale { get; set; } = "en-US";
    public bool HasNetwork { get; set; } = true;
    public int RefreshRate { get; set; } = 60;
    public float DotsPerInch { get; set; } = 420.5f;
    public int MaxTextureSize { get; set; }
    public int GraphicsMemoryMegabytes { get; set; }
    public bool AsksAboutTracking { get; set; }
    public bool AllowsTracking { get; private set; } = true;
    /// <summary>What the player tells the system.</summary>
    public bool WillAllowTracking { get; set; }
    public int TimesAsked { get; private set; }
    public void AskAboutTracking(Action answered)
    {
        (AllowsTracking, TimesAsked) = (WillAllowTracking, TimesAsked + 1);
        // Posted only after the state has changed, so whoever is called back reads the new answer.
        MainThread.Post(answered);
    }
    public string GraphicsName => "Some GPU 640";
}
