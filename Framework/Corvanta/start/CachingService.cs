namespace DuridaRuvir;

/// <summary>Keeps downloaded files; nothing is downloaded to keep yet.</summary>
public sealed class CachingService : Service<CachingService, Service.Nobody>
{
}
