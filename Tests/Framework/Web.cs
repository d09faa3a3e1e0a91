using System.Text;
using DuridaRuvir;

namespace Tests;

/// <summary>Other people's servers: each address answers with its text or its bytes. What it does not know is a 404.</summary>
internal sealed class Web : IHttp
{
    public readonly Dictionary<string, byte[]> Files = [];
    public readonly List<string> Asked = [];

    public string this[string address] { set => Files[address] = Encoding.UTF8.GetBytes(value); }

    public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
        Action<HttpAnswer> answer)
    {
        Asked.Add(method == "GET" ? address : method + " " + address);
        bool there = Files.TryGetValue(address, out var file);
        var size = new Dictionary<string, string> { ["Content-Length"] = (file?.Length ?? 0).ToString(CultureInfo.InvariantCulture) };
        MainThread.Post(() => answer(new(there ? 200 : 404, method == "HEAD" ? [] : file ?? [], size, null)));
    }
}
