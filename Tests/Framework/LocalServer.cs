/*
 * Answers HTTP requests on the loopback address with the byte arrays in Files and notes each path
 * in Asked. Serve takes one request after another, from the constructor until Dispose.
 */
using System.Net;
using System.Net.Sockets;

namespace Tests;

/// <summary>A web server on this machine; what it does not have is a 404.</summary>
internal sealed class LocalServer : IDisposable
{
    private readonly HttpListener listener = new();
    /// <summary>By path, without what follows a "?".</summary>
    public readonly Dictionary<string, byte[]> Files = [];
    /// <summary>
    /// Guarded by the lock on Files too, since Serve may add to it from another thread.
    /// </summary>
    public readonly List<string> Asked = [];
    public string Address { get; }

    public LocalServer()
    {
        // Port 0 makes the system pick a free port, which has to be let go before HttpListener can
        // take it.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Serve();
    }

    private async Task Serve()
    {
        while (true)
        {
            HttpListenerContext call;
            try { call = await listener.GetContextAsync(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { return; }
            // Keys in Files therefore have no leading slash.
            var path = call.Request.Url!.AbsolutePath.TrimStart('/');
            byte[]? file;
            lock (Files)
            {
                Asked.Add(path);
                Files.TryGetValue(path, out file);
            }
            call.Response.StatusCode = file is null ? 404 : 200;
            call.Response.Close(file ?? [], false);
        }
    }

    public int Count(string ending)
    {
        lock (Files) return Asked.Count(a => a.EndsWith(ending, StringComparison.Ordinal));
    }

    /// <summary>
    /// Closing makes the waiting GetContextAsync throw, which ends Serve.
    /// </summary>
    public void Dispose() => listener.Close();
}
