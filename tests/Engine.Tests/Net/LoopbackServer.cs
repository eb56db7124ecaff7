using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Harborside.Engine.Tests;

/// <summary>A local HTTP server for tests. It passes the text of each request to a function, which writes the response.</summary>
public sealed class LoopbackServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);

    public LoopbackServer(Func<string, Stream, Task> respond)
    {
        _listener.Start();
        Address = $"http://{_listener.LocalEndpoint}/";
        _ = ServeAsync(respond);
    }

    public LoopbackServer(string response)
        : this((_, stream) => stream.WriteAsync(Encoding.UTF8.GetBytes(response)).AsTask())
    {
    }

    public string Address { get; }

    public void Dispose() => _listener.Dispose();

    private async Task ServeAsync(Func<string, Stream, Task> respond)
    {
        while (true)
        {
            using var client = await _listener.AcceptTcpClientAsync();
            await respond(await ReadRequestAsync(client.GetStream()), client.GetStream());
        }
    }

    private static async Task<string> ReadRequestAsync(Stream stream)
    {
        var request = new StringBuilder();
        var buffer = new byte[64 * 1024];
        while (!IsWhole(request.ToString()) && await stream.ReadAsync(buffer) is var count and > 0)
            request.Append(Encoding.UTF8.GetString(buffer, 0, count));
        return request.ToString();
    }

    private static bool IsWhole(string request)
    {
        const string lengthHeader = "Content-Length: ";
        var body = request.IndexOf("\r\n\r\n", StringComparison.Ordinal) + 4;
        var length = request.IndexOf(lengthHeader, StringComparison.Ordinal) + lengthHeader.Length;
        return body >= 4 && (length < lengthHeader.Length || request.Length - body >= int.Parse(request[length..].Split('\r')[0]));
    }
}
