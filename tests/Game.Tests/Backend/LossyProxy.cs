using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;

namespace Harborside.Game.Tests.Backend;

/// <summary>A proxy that drops some requests, and some responses to requests that the server has handled.</summary>
internal sealed class LossyProxy : IDisposable
{
    private readonly WebApplication _proxy;
    private readonly HttpClient _server;
    private readonly Random _random;

    public LossyProxy(string server, int seed)
    {
        (_server, _random) = (new HttpClient { BaseAddress = new Uri(server) }, new Random(seed));
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
        _proxy = builder.Build();
        _proxy.Run(ServeAsync);
        _proxy.StartAsync().Wait();
    }

    public string Address => _proxy.Urls.Single();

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
        _proxy.DisposeAsync().AsTask().Wait();
        _server.Dispose();
    }

    private async Task ServeAsync(HttpContext context)
    {
        double roll;
        lock (_random)
            roll = _random.NextDouble();
        var path = context.Request.GetEncodedPathAndQuery();
        var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body);
        if (roll >= LostRequests)
        {
            using var request = new HttpRequestMessage(new HttpMethod(context.Request.Method), path)
            {
                Content = new ByteArrayContent(body.ToArray()),
            };
            foreach (var (name, values) in context.Request.Headers.Where(header => header.Key is not ("Host" or "Connection" or "Content-Length")))
            {
                if (!request.Headers.TryAddWithoutValidation(name, values.ToArray()))
                    request.Content.Headers.TryAddWithoutValidation(name, values.ToArray());
            }
            using var response = await _server.SendAsync(request);
            if (roll >= LostRequests + LostAnswers && (LostPath == null || !path.EndsWith(LostPath, StringComparison.Ordinal)))
            {
                context.Response.StatusCode = (int)response.StatusCode;
                context.Response.Headers.Date = $"{response.Headers.Date:r}";
                await context.Response.Body.WriteAsync(await response.Content.ReadAsByteArrayAsync());
                return;
            }
        }
        Lost++;
        context.Response.StatusCode = StatusCodes.Status502BadGateway;
    }
}
