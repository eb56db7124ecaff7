using System.Net;

namespace Harborside.Game.Tests.Backend;

/// <summary>A proxy that drops some requests, and some responses to requests that the server has handled.</summary>
internal sealed class LossyProxy : IDisposable
{
    private readonly HttpListener _listener = new();
    private readonly HttpClient _server;
    private readonly Random _random;

    public LossyProxy(string server, int seed)
    {
        (_server, _random) = (new HttpClient { BaseAddress = new Uri(server) }, new Random(seed));
        Address = $"http://127.0.0.1:{TestServer.FindPort()}";
        _listener.Prefixes.Add($"{Address}/");
        _listener.Start();
        _ = Task.Run(AcceptAsync);
    }

    public string Address { get; }

    /// <summary>The share of requests that don't reach the server, from 0 to 1.</summary>
    public double LostRequests { get; set; }

    /// <summary>The share of requests whose response doesn't reach the client, from 0 to 1.</summary>
    public double LostAnswers { get; set; }

    /// <summary>The end of a path whose responses never reach the client; null for none.</summary>
    public string? LostPath { get; set; }

    /// <summary>The number of dropped requests and responses.</summary>
    public int Lost { get; private set; }

    public void Dispose()
    {
        _listener.Close();
        _server.Dispose();
    }

    private async Task AcceptAsync()
    {
        while (_listener.IsListening)
        {
            var context = await _listener.GetContextAsync();
            var roll = _random.NextDouble();
            _ = Task.Run(() => ServeAsync(context, roll));
        }
    }

    private async Task ServeAsync(HttpListenerContext context, double roll)
    {
        var body = new MemoryStream();
        await context.Request.InputStream.CopyToAsync(body);
        if (roll >= LostRequests)
        {
            using var request = new HttpRequestMessage(new HttpMethod(context.Request.HttpMethod), context.Request.RawUrl)
            {
                Content = new ByteArrayContent(body.ToArray()),
            };
            foreach (var name in context.Request.Headers.AllKeys.Where(name => name is not ("Host" or "Connection" or "Content-Length")))
            {
                if (!request.Headers.TryAddWithoutValidation(name!, context.Request.Headers[name]))
                    request.Content.Headers.TryAddWithoutValidation(name!, context.Request.Headers[name]);
            }
            using var response = await _server.SendAsync(request);
            if (roll >= LostRequests + LostAnswers && (LostPath == null || !context.Request.RawUrl!.EndsWith(LostPath, StringComparison.Ordinal)))
            {
                context.Response.StatusCode = (int)response.StatusCode;
                context.Response.Headers["Date"] = $"{response.Headers.Date:r}";
                context.Response.Close(await response.Content.ReadAsByteArrayAsync(), willBlock: false);
                return;
            }
        }
        Lost++;

        // Not Abort, which sends an empty response with status 200 and the real date on some systems. Games would take that for the time of the server.
        context.Response.StatusCode = (int)HttpStatusCode.BadGateway;
        context.Response.Close();
    }
}
