namespace DuridaRuvir;

/// <summary>Keeps downloaded files.</summary>
public sealed class CachingService : Service<CachingService, Service.Nobody>
{
    /// <summary>The file at this address, or the copy that was kept of it.</summary>
    public static WebRequest getCachedWWW(string url) => Util.WebRequestStartGet(url);
}
