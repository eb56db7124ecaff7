using System.Net;

namespace Harborside.Game.Tests.Backend;

/// <summary>A connection to a server that loses some requests, and some answers to those that have worked.</summary>
internal sealed class LossyProxy : IDisposable
{
    private readonly HttpListener _listener = new();
    private readonly HttpClient _server;
    private readonly Random _random;

    public LossyProxy(string server, int seed)
    {
        (_server, _random) = (new HttpClient { BaseAddress = new Uri(server) }, new Random(seed));
        Address = $"http://127.0.0.1:{FindPort()}";
        _listener.Prefixes.Add($"{Address}/");
        _listener.Start();
        _ = Task.Run(AcceptAsync);
    }

    public string Address { get; }

    public double LostRequests { get; set; }

    public double LostAnswers { get; set; }

    public int Lost { get; private set; }

    public void Dispose()
    {
        _listener.Close();
        _server.Dispose();
    }

    private static int FindPort()
    {
        using var listener = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    private async Task AcceptAsync()
    {
        while (_listener.IsListening)
        {
            var context = await _listener.GetContextAsync();
            var dice = _random.NextDouble();
            _ = Task.Run(() => ServeAsync(context, dice));
        }
    }

    private async Task ServeAsync(HttpListenerContext context, double dice)
    {
        var body = new MemoryStream();
        await context.Request.InputStream.CopyToAsync(body);
        if (dice >= LostRequests)
        {
            using var request = new HttpRequestMessage(new HttpMethod(context.Request.HttpMethod), context.Request.RawUrl) { Content = new ByteArrayContent(body.ToArray()) };
            foreach (var name in context.Request.Headers.AllKeys.Where(name => name is not ("Host" or "Connection" or "Content-Length")))
            {
                if (!request.Headers.TryAddWithoutValidation(name!, context.Request.Headers[name]))
                    request.Content.Headers.TryAddWithoutValidation(name!, context.Request.Headers[name]);
            }
            using var answer = await _server.SendAsync(request);
            if (dice >= LostRequests + LostAnswers)
            {
                context.Response.StatusCode = (int)answer.StatusCode;
                context.Response.Headers["Date"] = $"{answer.Headers.Date:r}";
                context.Response.Close(await answer.Content.ReadAsByteArrayAsync(), willBlock: false);
                return;
            }
        }
        Lost++;
        context.Response.Abort();
    }
}
