using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using Xunit.Sdk;

namespace Tests;

/// <summary>
/// Runs a theory once more against stand-ins for the stores that several servers share. They are programs for Node, found below the folder
/// that STORE_SERVERS names; <c>.ci/run</c> installs them.
/// </summary>
public sealed class SharedStoresAttribute : DataAttribute
{
    private static readonly string? Programs = Environment.GetEnvironmentVariable("STORE_SERVERS");

    public SharedStoresAttribute()
    {
        if (string.IsNullOrEmpty(Programs)) Skip = "STORE_SERVERS names no folder with dynalite and s3rver";
    }

    public override IEnumerable<object[]> GetData(MethodInfo testMethod) => [["shared"]];

    internal const string Bucket = "penalty";
    internal static readonly Lazy<string> DynamoDB =
        new(static () => Start("dynalite/cli.js", "--host", "127.0.0.1", "--createTableMs", "0", "--port"));
    internal static readonly Lazy<string> S3 = new(static () =>
        Start("s3rver/bin/s3rver.js", "-s", "-a", "127.0.0.1", "-d", Fresh.Folder(), "--configure-bucket", Bucket, "-p"));

    private static string Start(string program, params string[] words)
    {
        // The second one wants exactly these; the first takes any.
        Environment.SetEnvironmentVariable("AWS_ACCESS_KEY_ID", "S3RVER");
        Environment.SetEnvironmentVariable("AWS_SECRET_ACCESS_KEY", "S3RVER");
        int port;
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            port = ((IPEndPoint)free.LocalEndpoint).Port;
        }
        var node = Process.Start("node", [Path.Combine(Programs!, program), .. words, $"{port}"]);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => node.Kill();
        for (int i = 0; i < 200; i++)
        {
            try
            {
                using var knock = new TcpClient("127.0.0.1", port);
                return $"http://127.0.0.1:{port}";
            }
            catch (SocketException) { Thread.Sleep(100); }
        }
        throw new TimeoutException(program + " does not begin to listen");
    }
}
