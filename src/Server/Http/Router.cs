using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>Leads each request to its route, after everything that all requests must pass, and turns what comes out into an answer.</summary>
internal sealed class Router(GameHost host)
{
    /// <summary>How much of an answer goes out at once.</summary>
    public const int Piece = 64 << 10;

    public const string Bearer = "Bearer ";

    // The slowest line that still gets a whole file.
    private const int BytesPerSecond = 8 << 10;

    private const int KeptInMemory = 32 << 10;
    private const string FormType = "application/x-www-form-urlencoded";

    private static readonly JsonSerializerOptions Json = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly Dictionary<string, Route> _routes = host.Services.SelectMany(service => service.Routes)
        .ToDictionary(route => route.Path, StringComparer.Ordinal);

    // Inside a game nobody means any harm.
    private readonly bool _isOpen = !host.Options.IsEmbedded;

    // Limits on concurrent large requests and responses, to bound memory.
    private readonly ConcurrencyLimiter _largeBodies = new(atOnce: 16, ofEach: 4), _towns = new(atOnce: 128, ofEach: 8), _files = new(atOnce: 128, ofEach: 8);

    // Limit on large requests that are being received or wait for their turn, to bound the disk space that they take.
    private readonly ConcurrencyLimiter _incoming = new(atOnce: 256, ofEach: 32);

    // Of each network: many games starting at once, then a crowd that plays.
    private readonly TokenBucket _requests = new(atOnce: 500, perSecond: 50);

    // Limit on concurrent requests of one address. Thirty games behind it send up to five at once each. Doorkeeper doesn't limit the
    // connections of a reverse proxy.
    private readonly ConcurrencyLimiter _concurrentRequests = new(atOnce: int.MaxValue, ofEach: 200);

    public async Task HandleAsync(HttpContext context)
    {
        var now = GetTime(context);
        context.Response.Headers.Date = now.ToString("r", CultureInfo.InvariantCulture);
        var response = await AnswerAsync(context, now);
        context.Response.StatusCode = response.Status;
        context.Response.ContentType = response.ContentType;
        context.Response.ContentLength = response.Body.Length;
        if (!HttpMethods.IsHead(context.Request.Method))
            await SendAsync(context, response);
        host.Maintenance.DeleteExpired(now);
    }

    // Whoever doesn't take all of it in time is cut off.
    private async Task SendAsync(HttpContext context, Response response)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        patience.CancelAfter(host.Options.TransferTimeout + response.MoreTime);
        try
        {
            for (var start = 0; start < response.Body.Length; start += Piece)
                await context.Response.Body.WriteAsync(response.Body[start..Math.Min(start + Piece, response.Body.Length)], patience.Token);
        }
        catch (OperationCanceledException)
        {
            context.Abort();
        }
    }

    private async Task<Response> AnswerAsync(HttpContext context, DateTimeOffset now)
    {
        try
        {
            var caller = Caller.Of(context, host.Options.Proxy);
            if (!_requests.TryTake(caller) || _concurrentRequests.TryEnter(caller) is not { } requestPlace)
                return Response.TooManyRequests;
            context.Response.RegisterForDispose(requestPlace);
            if (Find(context.Request.Path.Value ?? "") is not { } found)
                return Response.NotFound;
            var (route, below) = found;
            var userId = CheckAccess(route.Access, context.Request, now);
            if (route.NeedsRoom && _isOpen && !host.Disk.IsPlenty())
                return Response.InsufficientStorage;
            context.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = route.LongestBody;

            // Covers everything until the request is handled: receiving it and waiting in queues.
            using var timeout = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
            timeout.CancelAfter(route.GivesFiles ? host.Options.FilePatience : host.Options.TransferTimeout);
            var limiter = route.Limiter ?? (route.TakesLargeBodies ? _largeBodies : null);
            if (limiter != null && _isOpen)
                await ReceiveAsync(context, route, caller, timeout.Token);
            using var place = limiter == null ? null : await limiter.EnterAsync(caller, timeout.Token);
            var form = route.TakesBytes ? FormCollection.Empty : await ReadFormAsync(context, route.LongestBody, timeout.Token);
            var request = new Request(context, caller, form, below, userId, now)
            {
                Bytes = route.TakesBytes ? await ReadBytesAsync(context, timeout.Token) : [],
            };
            if (route.ReturnsSaves || route.GivesFiles)
                context.Response.RegisterForDispose(await (route.ReturnsSaves ? _towns : _files).EnterAsync(caller.As(userId), timeout.Token));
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
            return new Response(status, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes("The request makes no sense"));
        }
        catch (IOException exception) when (exception.InnerException is OverflowException)
        {
            // A part announces more bytes than there are numbers for.
            return Response.ContentTooLarge;
        }
        catch (OperationCanceledException) when (!context.RequestAborted.IsCancellationRequested)
        {
            return Response.RequestTimeout;
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode == Database.Full)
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
            using var room = route.WorksOnFullDisk ? host.Disk.Open() : null;
            var handled = route.Handle(request);
            var response = handled as Response ?? Response.Json(JsonSerializer.SerializeToUtf8Bytes(handled, handled.GetType(), Json));
            if (route.GivesFiles)
                return response with { MoreTime = TimeSpan.FromSeconds(response.Body.Length / BytesPerSecond) };
            return response.Body.Length <= Response.Largest || route.ReturnsSaves
                ? response
                : throw new InvalidOperationException($"{route.Path} gives {response.Body.Length} bytes: its lists must end somewhere");
        }
        catch (Exception exception) when (exception is not RequestRefusedException && request.UserId != ""
            && !host.Get<AccountService>().Exists(request.UserId))
        {
            // The player deleted his account while this was on its way.
            throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This session has ended");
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
        if (host.IsOutdated && access is not Access.Anyone)
            throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageIncompatibleSystemVersion, "A newer version keeps the accounts");
        var authorization = request.Headers.Authorization.ToString();
        switch (access)
        {
            case Access.Player or Access.Administrator when authorization.StartsWith(Bearer, StringComparison.Ordinal):
                var userId = host.Get<AccountService>().FindUser(authorization[Bearer.Length..], now)
                    ?? throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This session has ended");
                return access is Access.Player || host.Get<AdministrationService>().IsAdministrator(userId)
                    ? userId
                    : throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "Only administrators may do this");

            // Pages in a browser can send forms to any address, but not this header.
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
        var body = new FileBufferingReadStream(context.Request.Body, KeptInMemory, route.LongestBody, () => host.IncomingFolder);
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
