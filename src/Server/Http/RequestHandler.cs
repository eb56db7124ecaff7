using System.Globalization;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace Harborside.Server;

/// <summary>Reads each request, checks who has sent it, and calls its route. Exceptions become error responses.</summary>
internal sealed class RequestHandler(GameHost host)
{
    /// <summary>The name of the route value with the rest of the path, for routes that end with a slash.</summary>
    public const string Subpath = "subpath";

    private const string Bearer = "Bearer ";

    /// <summary>Keeps letters of all languages. By default, each letter that isn't English takes six bytes.</summary>
    public static readonly JsonSerializerOptions Json = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public async Task HandleAsync(HttpContext context, Route route)
    {
        var now = host.Options.IsEmbedded && context.Request.GetTypedHeaders().Date is { } date ? date : host.Options.Clock.GetUtcNow();
        context.Response.Headers.Date = now.ToString("r", CultureInfo.InvariantCulture);
        IResult response;
        try
        {
            response = await CreateResponseAsync(context, route, now);
        }
        catch (RequestRefusedException refusal)
        {
            response = refusal.Code is TavrinAPIResponseCode.BadRequest
                ? Results.Text(refusal.Message, statusCode: 400)
                : Results.Json(new TavrinErrorResponse(refusal.Code, refusal.Message), Json, statusCode: 418);
        }
        catch (Exception exception)
        {
            host.Options.Report(exception);
            response = Results.StatusCode(500);
        }
        await response.ExecuteAsync(context);
    }

    private async Task<IResult> CreateResponseAsync(HttpContext context, Route route, DateTimeOffset now)
    {
        // Browsers add this header to the requests of web pages, which could otherwise reach the server inside the game.
        if (context.Request.Headers.ContainsKey("Origin"))
            return Results.NotFound();

        // Strangers are refused before they can send a large body. The account can be deleted while the body arrives, so the transaction checks it again.
        if (route.Access is not Access.Anyone)
            FindUser(context.Request, route.Access, now);
        var request = await ReadAsync(context.Request) with { Now = now, Path = context.GetRouteValue(Subpath) as string ?? "" };
        var response = route.Access is Access.Anyone
            ? route.Handle(request)
            : host.Database.Change(() => route.Handle(request with { UserId = FindUser(context.Request, route.Access, now) }));
        if (response is TavrinBaseAPIResponse { ResponseCode: TavrinAPIResponseCode.Unknown } success)
            response = success with { ResponseCode = TavrinAPIResponseCode.OK };
        return response as IResult ?? Results.Json(response, Json);
    }

    private static async Task<Request> ReadAsync(HttpRequest request)
    {
        try
        {
            if (request.HasFormContentType)
                return new Request(await request.ReadFormAsync());
            using var body = new MemoryStream();
            await request.Body.CopyToAsync(body);
            return new Request(FormCollection.Empty) { Bytes = body.ToArray() };
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException)
        {
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, exception.Message);
        }
    }

    private string FindUser(HttpRequest request, Access access, DateTimeOffset now)
    {
        var authorization = request.Headers.Authorization.ToString();
        var accounts = host.Get<AccountService>();
        if (!authorization.StartsWith(Bearer, StringComparison.Ordinal) || accounts.Sessions.FindUser(authorization[Bearer.Length..], now) is not { } userId)
            throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "This session has ended");
        return access is Access.Player || accounts.GetAccount(userId).IsAdministrator
            ? userId
            : throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "Only administrators may do this");
    }
}
