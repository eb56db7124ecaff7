using System.Buffers;
using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>Finds the route of each request, checks access and limits, calls the handler, and sends the response. Exceptions become error responses.</summary>
internal sealed class Router(GameHost host)
{
    /// <summary>Responses are sent in chunks of this size, in bytes.</summary>
    public const int ChunkBytes = 64 << 10;

    public const string Bearer = "Bearer ";

    /// <summary>Keeps letters of all languages. By default, each letter that isn't English takes six bytes.</summary>
    public static readonly JsonSerializerOptions Json = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    // The slowest connection that can receive a whole file.
    private const int MinBytesPerSecond = 8 << 10;

    private const int BytesInMemory = 32 << 10;
    private const string FormType = "application/x-www-form-urlencoded";

    // How long clients wait for the response to a request that exceeds their limits.
    private static readonly TimeSpan RefusalDelay = TimeSpan.FromMilliseconds(100);

    private readonly Dictionary<string, Route> _routes = host.Services.SelectMany(service => service.Routes)
        .ToDictionary(route => route.Path, StringComparer.Ordinal);

    // Routes that also handle everything below their path, beginning with the longest.
    private readonly Route[] _folders = [.. host.Services.SelectMany(service => service.Routes)
        .Where(route => route.Path.EndsWith('/')).OrderByDescending(route => route.Path.Length)];

    // An embedded server needs fewer limits, because only its own game sends requests.
    private readonly bool _isStandalone = !host.Options.IsEmbedded;

    // Limits on concurrent large requests and responses, to bound memory.
    private readonly ConcurrencyLimiter _largeBodies = new(atOnce: 16, ofEach: 4);
    private readonly ConcurrencyLimiter _saveResponses = new(atOnce: 128, ofEach: 8), _fileResponses = new(atOnce: 128, ofEach: 8);

    // Limit on large requests that are being received or wait for their turn, to bound the disk space that they take.
    private readonly ConcurrencyLimiter _incoming = new(atOnce: 256, ofEach: 32);

    // Requests of each network: enough for many games that start at once, and then for a school class that plays.
    private readonly TokenBucket _requestRate = new(atOnce: 500, perSecond: 50);

    // Limit on concurrent requests of one address. Thirty games behind it send up to five at once each. ConnectionLimiter doesn't limit the
    // connections of a reverse proxy.
    private readonly ConcurrencyLimiter _concurrentRequests = new(atOnce: int.MaxValue, ofEach: 200);

    // Limit on requests of one household whose handlers run at the same time. Each can take a core or keep others from writing to the database
    // for some milliseconds, so many at once would delay all other players by seconds.
    private readonly ConcurrencyLimiter _runningHandlers = new(atOnce: int.MaxValue, ofEach: 4);

    public async Task HandleAsync(HttpContext context)
    {
        var now = GetTime(context);
        context.Response.Headers.Date = now.ToString("r", CultureInfo.InvariantCulture);
        var response = await CreateResponseAsync(context, now);
        context.Response.StatusCode = response.Status;
        context.Response.ContentType = response.ContentType;
        context.Response.ContentLength = response.Body.Length;
        if (response.Body.Length > 0 && !HttpMethods.IsHead(context.Request.Method))
            await SendAsync(context, response);
        host.Maintenance.DeleteExpired(now);
        host.Maintenance.LimitLog();
    }

    // Closes the connection if the client doesn't receive the whole response in time.
    private async Task SendAsync(HttpContext context, Response response)
    {
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        timeout.CancelAfter(host.Options.TransferTimeout + response.ExtraTime);
        try
        {
            for (var start = 0; start < response.Body.Length; start += ChunkBytes)
                await context.Response.Body.WriteAsync(response.Body[start..Math.Min(start + ChunkBytes, response.Body.Length)], timeout.Token);
        }
        catch (OperationCanceledException)
        {
            context.Abort();
        }
    }

    private async Task<Response> CreateResponseAsync(HttpContext context, DateTimeOffset now)
    {
        try
        {
            var caller = Caller.Of(context, host.Options.Proxy);

            // Callers on the server's own computer have no limits, and a browser there also sends requests of web pages. It adds this header to them.
            if (caller.IsLocal && context.Request.Headers.ContainsKey("Origin"))
                return Response.NotFound;
            if (!_requestRate.TryTake(caller) || _concurrentRequests.TryEnter(caller) is not { } requestPlace)
            {
                // Clients can send requests without waiting for the responses, and hundreds of thousands a second would take all threads. A proxy
                // waits for each response, and other callers need its connections.
                if (!Caller.Normalize(context.Connection.RemoteIpAddress).Equals(host.Options.Proxy))
                    await Task.Delay(RefusalDelay, CancellationToken.None);
                return Response.TooManyRequests;
            }
            context.Response.RegisterForDispose(requestPlace);
            if (Find(context.Request.Path.Value ?? "") is not { } found)
                return Response.NotFound;
            var (route, subpath) = found;
            var userId = CheckAccess(route.Access, context.Request, now);
            if (route.NeedsDiskSpace && _isStandalone && !host.Disk.HasSpaceForLargeRequests())
                return Response.InsufficientStorage;
            context.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = route.MaxBodyBytes;

            // Covers everything until the request is handled: receiving it and waiting in queues.
            using var timeout = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
            timeout.CancelAfter(route.ReturnsFiles ? host.Options.FileTransferTimeout : host.Options.TransferTimeout);
            var limiter = route.Limiter ?? (route.TakesLargeBodies ? _largeBodies : null);
            if (limiter != null && _isStandalone)
                await ReceiveAsync(context, route, caller, timeout.Token);
            using var place = limiter == null ? null : await limiter.EnterAsync(caller, timeout.Token);
            var form = route.TakesBytes ? FormCollection.Empty : await ReadFormAsync(context, route.MaxBodyBytes, timeout.Token);
            var request = new Request(context, caller, form, subpath, userId, now)
            {
                Bytes = route.TakesBytes ? await ReadBytesAsync(context, timeout.Token) : [],
            };
            if (route.ReturnsSaves || route.ReturnsFiles)
                context.Response.RegisterForDispose(
                    await (route.ReturnsSaves ? _saveResponses : _fileResponses).EnterAsync(caller.WithPlayer(userId), timeout.Token));

            // Routes with a limiter of their own have had their turn already.
            using var turn = route.Limiter == null ? await _runningHandlers.EnterAsync(caller, timeout.Token) : null;
            return Handle(route, request);
        }
        catch (RequestRefusedException refusal) when (refusal.Code is TavrinAPIResponseCode.BadRequest)
        {
            return new Response(400, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes(refusal.Message));
        }
        catch (RequestRefusedException refusal)
        {
            return new Response(418, "application/json", JsonSerializer.SerializeToUtf8Bytes(new TavrinErrorResponse(refusal.Code, refusal.Message)));
        }
        catch (Exception exception) when (exception is BadHttpRequestException or InvalidDataException or ConnectionResetException)
        {
            var status = exception is BadHttpRequestException { StatusCode: var code } ? code : 400;
            return new Response(status, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes("The request is invalid"));
        }
        catch (IOException exception) when (exception.InnerException is OverflowException)
        {
            // A chunk of the body declares a size that exceeds the range of a number.
            return Response.ContentTooLarge;
        }
        catch (OperationCanceledException) when (!context.RequestAborted.IsCancellationRequested)
        {
            return Response.RequestTimeout;
        }
        catch (SqliteException exception) when (Database.IsFull(exception))
        {
            return Response.InsufficientStorage;
        }
        catch (Exception exception) when (!context.RequestAborted.IsCancellationRequested)
        {
            host.Report(exception);
            return new Response(500, "text/plain", default);
        }
    }

    private Response Handle(Route route, Request request)
    {
        try
        {
            using var permission = route.WorksOnFullDisk ? host.Disk.AllowWriting() : null;
            using var household = host.Database.Turns.Begin(request.Caller);
            var handled = route.Handle(request);
            var response = handled as Response ?? Response.Json(Serialize(handled));
            if (route.ReturnsFiles)
                return response with { ExtraTime = TimeSpan.FromSeconds(response.Body.Length / MinBytesPerSecond) };
            return response.Body.Length <= Response.MaxBytes || route.ReturnsSaves
                ? response
                : throw new InvalidOperationException($"{route.Path} gives {response.Body.Length} bytes: limit its lists");
        }
        catch (Exception exception) when (exception is not RequestRefusedException && request.UserId != ""
            && !host.Get<AccountService>().Exists(request.UserId))
        {
            // The player has deleted the account while this request was handled.
            throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This session has ended");
        }
    }

    // JsonSerializer.SerializeToUtf8Bytes would keep its buffer for each thread. For responses with saves, that is up to 16 MB.
    private static byte[] Serialize(object response)
    {
        var buffer = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Encoder = Json.Encoder }))
            JsonSerializer.Serialize(writer, response, response.GetType(), Json);
        return buffer.WrittenSpan.ToArray();
    }

    // Finds the route with the longest path that matches, and returns the rest of the request's path. The cost doesn't depend on the number of
    // slashes in that path, because callers without an account could send thousands.
    private (Route Route, string Below)? Find(string path)
    {
        if (_routes.TryGetValue(path, out var route))
            return (route, "");
        return _folders.FirstOrDefault(folder => path.StartsWith(folder.Path, StringComparison.Ordinal)) is { } found
            ? (found, path[found.Path.Length..])
            : null;
    }

    private string CheckAccess(Access access, HttpRequest request, DateTimeOffset now)
    {
        if (host.IsOutdated && access is not Access.Anyone)
            throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageIncompatibleSystemVersion, "A newer game has upgraded the database");
        var authorization = request.Headers.Authorization.ToString();
        switch (access)
        {
            case Access.Player or Access.Administrator when authorization.StartsWith(Bearer, StringComparison.Ordinal):
                var userId = host.Get<AccountService>().FindUser(authorization[Bearer.Length..], now)
                    ?? throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This session has ended");
                return access is Access.Player || host.Get<AdministrationService>().IsAdministrator(userId)
                    ? userId
                    : throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "Only administrators may do this");

            // Only the game sends this header. Web pages of other sites can send forms to this address, but not with this header.
            case Access.Game when request.Headers.ContainsKey("AuthAPIKey"):
            case Access.Anyone:
                return "";
            default:
                throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "Nobody is signed in");
        }
    }

    // Receives the whole body before the request enters the queue of its route, so that slow senders take neither memory nor a turn from
    // others. Large bodies are buffered on the disk.
    private async Task ReceiveAsync(HttpContext context, Route route, Caller caller, CancellationToken end)
    {
        if (route.TakesLargeBodies)
            context.Response.RegisterForDispose(await _incoming.EnterAsync(caller, end));
        var body = new FileBufferingReadStream(context.Request.Body, BytesInMemory, route.MaxBodyBytes, () => host.IncomingFolder);
        context.Response.RegisterForDisposeAsync(body);
        await body.DrainAsync(end);
        body.Position = 0;
        context.Request.Body = body;
    }

    private static async Task<IFormCollection> ReadFormAsync(HttpContext context, int longestBody, CancellationToken end)
    {
        if (context.Request.ContentType?.StartsWith(FormType, StringComparison.OrdinalIgnoreCase) != true)
            return FormCollection.Empty;
        var reader = new FormPipeReader(context.Request.BodyReader) { ValueLengthLimit = longestBody, ValueCountLimit = 200, KeyLengthLimit = 200 };
        return new FormCollection(await reader.ReadFormAsync(end));
    }

    private static async Task<byte[]> ReadBytesAsync(HttpContext context, CancellationToken end)
    {
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body, end);
        return body.ToArray();
    }

    private DateTimeOffset GetTime(HttpContext context) =>
        host.Options.IsEmbedded && context.Request.GetTypedHeaders().Date is { } date ? date : host.Options.Clock.GetUtcNow();
}
