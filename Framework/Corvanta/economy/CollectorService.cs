namespace DuridaRuvir;

/// <summary>The currency mines.</summary>
public sealed partial class CollectorService : Service<CollectorService, CollectorService.Observer>
{
    public interface Observer;

    public bool bAppSettingsEnabled;

    public static bool IsEnabled_cached() => m_Instance?.bAppSettingsEnabled ?? false;
    public Collector? GetCollector(string name) => null;
}
