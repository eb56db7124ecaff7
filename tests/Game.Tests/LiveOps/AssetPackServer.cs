using System.Text;
using Harborside.Game.Backend;
using Harborside.Server;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>A server for one of our asset packs, to which the test adds pictures. The game uses no other server.</summary>
internal sealed class AssetPackServer : IDisposable
{
    private readonly EventPack _pack;
    private readonly LoopbackServer _server;

    /// <param name="pictures">Lines as in <c>packs.properties</c>, without the name of the pack.</param>
    public AssetPackServer(string key, params string[] pictures)
    {
        var usual = EventFiles.ReadLines("packs.properties")
            .Where(line => line.StartsWith($"{key}.", StringComparison.Ordinal))
            .Select(line => line[(key.Length + 1)..]);
        var parts = new Dictionary<string, string>();
        foreach (var line in usual.Concat(pictures))
            parts[line.Split('=')[0].Trim()] = line.Split('=')[1].Trim();
        (_pack, _server) = (new EventPack(key, parts), new LoopbackServer(Answer));
        ServerAddresses.Current.UseOnly(_server.Address.TrimEnd('/'));
    }

    public void Dispose() => _server.Dispose();

    private async Task Answer(string request, Stream stream)
    {
        var file = request.Split(' ')[1].Split('/')[^1];
        var answer = file switch
        {
            "manifest.json" => Encoding.UTF8.GetBytes($$"""{ "_cdnVersion": 4, "_assets": [{ "_key": "{{_pack.Key}}", "_version": 1 }] }"""),
            _ when file.EndsWith(".zip", StringComparison.Ordinal) => _pack.Zip(file[..^4]),
            _ => [],
        };
        var status = answer.Length > 0 ? "200 OK" : "404 Not Found";
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {answer.Length}\r\nConnection: close\r\n\r\n"));
        await stream.WriteAsync(answer);
    }
}
