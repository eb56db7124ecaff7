using System.Collections.Concurrent;
using System.Net.Mail;
using System.Text.Json;

namespace Harborside.Server;

/// <summary>
/// The older game API. It gives each player an id, and sends the lines of settings.properties in the data folder to all of them:
/// "property.KEY" overrides game data, "gift.NAME" is a gift for all players.
/// </summary>
public sealed class GamesApiService(GameHost host) : IService
{
    private const int MaxNewPlayersPerAddress = 100;

    // Counts towards the upload quota of the network that requests a new id, because ids are never deleted automatically. The default quota
    // allows about 10,000 a month.
    private const long BytesPerPlayer = 50 << 10;

    private readonly PlayerIdsTable _players = new(host.Database);
    private readonly NewsletterTable _newsletter = new(host.Database);
    private readonly AttemptsTable _attempts = new(host.Database);
    private readonly UploadQuotaTable _uploadQuota = new(host);
    private readonly ConcurrentDictionary<string, Exception> _unreadable = [];
    private readonly string _settingsFile = Path.Combine(host.Options.DataFolder, "settings.properties");
    private readonly string _pricePointsFile = Path.Combine(host.Options.DataFolder, "pricepoints.txt");

    public IEnumerable<Route> Routes =>
    [
        Route.ForAnyone("/time.html", _ => Response.Text("")),
        Route.ForAnyone("/v2/playstore/userprops.php", GetSettings),
        Route.ForAnyone("/v2/playstore/api.php", HandleAction),
        Route.ForAnyone("/remoteconfig", GetRemoteConfig),
    ];

    private object GetSettings(Request request)
    {
        var (id, key) = (request.GetNumber("userId", min: -1, max: long.MaxValue), request.GetText("userKey"));
        if (!_players.Exists(id, key))
        {
            _attempts.Count("new player", request.Caller.Groups, MaxNewPlayersPerAddress, request.Now);
            (id, key) = host.Database.Change(() =>
            {
                _uploadQuota.Add(request.Caller, BytesPerPlayer, request.Now, "players ");
                return _players.Add(request.Now);
            });
        }
        _newsletter.SetAccount(id, GetAccount(request));
        return Response.Text($"userId = {id}\nuserKey = {key}\ntime = {request.Now.ToUnixTimeSeconds()}\n{ReadLines()}");
    }

    private object HandleAction(Request request)
    {
        var (id, key) = (request.GetNumber("userId", min: -1, max: long.MaxValue), request.GetText("userKey"));
        switch (request.GetText("action"))
        {
            case "account_delete":
                _players.Delete(id, key);
                return Response.Text("ok");
            case "getallpricepoints":
                return TryRead(_pricePointsFile) is { } list ? Response.Text(list) : Response.NotFound;
            case "redeemcode_extended":
                return Response.Text("There is no such code");
            case "register" when !_players.Exists(id, key):
                return Response.Text("There is no such player");
            case "register" when !MailAddress.TryCreate(request.GetText("email"), out _):
                return Response.Text("Invalid email address");
            case "register":
                _newsletter.Set(id, request.GetText("email"), GetAccount(request));
                return Response.Text("SUCCESS");
            default:
                throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "There is no such action");
        }
    }

    // The lines of settings.properties in the form that the game's remote configuration reads.
    private object GetRemoteConfig(Request request) => Response.Json(JsonSerializer.SerializeToUtf8Bytes(
        ReadLines().Split('\n').Select(line => line.Split('=', 2, StringSplitOptions.TrimEntries)).Where(parts => parts.Length == 2)
            .DistinctBy(parts => parts[0]).ToDictionary(parts => parts[0], parts => parts[1])));

    // The account that is signed in to the game; empty if there is none.
    private static string GetAccount(Request request) => request.GetOptionalText("tavrin_userId");

    private string ReadLines() => TryRead(_settingsFile) ?? "";

    // A file that can't be read counts as missing, because the games also need the other lines of the response. The first time it is reported.
    private string? TryRead(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllText(path) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (_unreadable.TryAdd(path, exception))
                host.Options.Report(exception);
            return null;
        }
    }
}
