using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Harborside.Server;

/// <summary>Leads each request to its route, after everything that all requests must pass, and turns what comes out into an answer.</summary>
internal sealed class Router(GameHost host)
{
    private const string Bearer = "Bearer ";
    private const int LargeBody = 64 << 10;

    private static readonly JsonSerializerOptions Json = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly Dictionary<string, Route> _routes = host.Services.SelectMany(service => service.Routes)
        .ToDictionary(route => route.Path, StringComparer.Ordinal);

    // So that many large requests at once can't fill the memory.
    private readonly SemaphoreSlim _largeBodies = new(16);

    public async Task HandleAsync(HttpContext context)
    {
        var now = GetTime(context);
        context.Response.Headers.Date = now.ToString("r", CultureInfo.InvariantCulture);
        var answer = await AnswerAsync(context, now);
        context.Response.StatusCode = answer.Status;
        context.Response.ContentType = answer.ContentType;
        context.Response.ContentLength = answer.Body.Length;
        if (!HttpMethods.IsHead(context.Request.Method))
            await context.Response.Body.WriteAsync(answer.Body, context.RequestAborted);
    }

    private async Task<Answer> AnswerAsync(HttpContext context, DateTimeOffset now)
    {
        try
        {
            if (Find(context.Request.Path.Value ?? "") is not { } found)
                return Answer.NotFound;
            var (route, below) = found;
            var userId = CheckAccess(route.Access, context.Request, now);
            if (route.TakesBytes)
            {
                return Handle(route, new Request(context, FormCollection.Empty, below, userId, now)
                {
                    Bytes = await ReadBytesAsync(context, route.LongestBody),
                });
            }
            if (route.LongestBody <= LargeBody)
                return Handle(route, new Request(context, await ReadFormAsync(context, route.LongestBody), below, userId, now));
            await _largeBodies.WaitAsync(context.RequestAborted);
            try
            {
                return Handle(route, new Request(context, await ReadFormAsync(context, route.LongestBody), below, userId, now));
            }
            finally
            {
                _largeBodies.Release();
            }
        }
        catch (Refusal refusal) when (refusal.Code is TavrinAPIResponseCode.BadRequest)
        {
            return new Answer(400, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes(refusal.Message));
        }
        catch (Refusal refusal)
        {
            return new Answer(418, "application/json", JsonSerializer.SerializeToUtf8Bytes(new TavrinErrorResponse(refusal.Code, refusal.Message)));
        }
        catch (Exception exception) when (exception is BadHttpRequestException or InvalidDataException)
        {
            var status = exception is BadHttpRequestException { StatusCode: var code } ? code : 400;
            return new Answer(status, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes("The request makes no sense"));
        }
        catch (Exception exception) when (!context.RequestAborted.IsCancellationRequested)
        {
            host.Report(exception);
            return new Answer(500, "text/plain", default);
        }
    }

    private Answer Handle(Route route, Request request)
    {
        try
        {
            var answer = route.Handle(request);
            return answer as Answer ?? Answer.Json(JsonSerializer.SerializeToUtf8Bytes(answer, answer.GetType(), Json));
        }
        catch (Exception exception) when (exception is not Refusal && request.UserId != "" && !host.Get<AccountService>().Exists(request.UserId))
        {
            // The player deleted his account while this was on its way.
            throw new Refusal(TavrinAPIResponseCode.Unauthorized, "This session has ended");
        }
    }

    // The longest path that the request lies on or below.
    private (Route Route, string Below)? Find(string path)
    {
        if (_routes.TryGetValue(path, out var route))
            return (route, "");
        for (var slash = path.LastIndexOf('/'); slash >= 0; slash = slash == 0 ? -1 : path.LastIndexOf('/', slash - 1))
        {
            if (_routes.TryGetValue(path[..(slash + 1)], out route))
                return (route, path[(slash + 1)..]);
        }
        return null;
    }

    private string CheckAccess(Access access, HttpRequest request, DateTimeOffset now)
    {
        var authorization = request.Headers.Authorization.ToString();
        switch (access)
        {
            case Access.Player when authorization.StartsWith(Bearer, StringComparison.Ordinal):
                return host.Get<AccountService>().FindUser(authorization[Bearer.Length..], now)
                    ?? throw new Refusal(TavrinAPIResponseCode.Unauthorized, "This session has ended");

            // Pages in a browser can send forms to any address, but not this header.
            case Access.Game when request.Headers.ContainsKey("AuthAPIKey"):
            case Access.Anyone:
                return "";
            default:
                throw new Refusal(TavrinAPIResponseCode.Unauthorized, "Nobody is signed in");
        }
    }

    private static async Task<IFormCollection> ReadFormAsync(HttpContext context, int longestBody)
    {
        if (!context.Request.HasFormContentType)
            return FormCollection.Empty;
        context.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = longestBody;
        var options = new FormOptions { ValueLengthLimit = longestBody, ValueCountLimit = 200, KeyLengthLimit = 200, BufferBody = false };
        return await new FormFeature(context.Request, options).ReadFormAsync(context.RequestAborted);
    }

    private static async Task<byte[]> ReadBytesAsync(HttpContext context, int longestBody)
    {
        context.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = longestBody;
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body, context.RequestAborted);
        return body.ToArray();
    }

    private DateTimeOffset GetTime(HttpContext context) =>
        host.Options.IsInsideGame && context.Request.GetTypedHeaders().Date is { } date ? date : host.Clock.GetUtcNow();
}
