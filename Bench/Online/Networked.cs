namespace DuridaRuvir;

/// <summary>A machine that can reach the network, and tells nothing else of itself.</summary>
internal sealed class Networked : IDevice
{
    public string Id => "bench";
    public string Model => "";
    public string OperatingSystem => "";
    public int MemoryMegabytes => 0;
    public double UptimeSeconds => Time.Uptime;
    public string Locale => "en-US";
    public bool HasNetwork => true;
    public int RefreshRate => 60;
}
