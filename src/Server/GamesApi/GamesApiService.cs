using System.Net.Mail;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>
/// The older game API. It gives each player an id, and sends the lines of settings.properties in the data folder to all of them:
/// "property.KEY" overrides game data, "gift.NAME" is a gift for all players.
/// </summary>
public sealed class GamesApiService(GameHost host) : IService
{
    private readonly PlayerIdsTable _players = new(host.Database);
    private readonly NewsletterTable _newsletter = new(host.Database);
    private readonly string _settingsFile = Path.Combine(host.Options.DataFolder, "settings.properties");
    private readonly string _pricePointsFile = Path.Combine(host.Options.DataFolder, "pricepoints.txt");

    public IEnumerable<Route> Routes =>
    [
        Route.ForAnyone("/time.html", _ => Results.Text("")),
        Route.ForAnyone("/v2/playstore/userprops.php", GetSettings),
        Route.ForAnyone("/v2/playstore/api.php", HandleAction),
        Route.ForAnyone("/remoteconfig", GetRemoteConfig),
    ];

    private object GetSettings(Request request)
    {
        var (id, key) = (request.GetNumber("userId", min: -1, max: long.MaxValue), request.GetText("userKey"));
        if (!_players.Exists(id, key))
            (id, key) = _players.Add();
        _newsletter.SetAccount(id, GetAccount(request));
        return Results.Text($"userId = {id}\nuserKey = {key}\ntime = {request.Now.ToUnixTimeSeconds()}\n{ReadLines()}");
    }

    private object HandleAction(Request request)
    {
        var (id, key) = (request.GetNumber("userId", min: -1, max: long.MaxValue), request.GetText("userKey"));
        switch (request.GetText("action"))
        {
            case "account_delete":
                _players.Delete(id, key);
                return Results.Text("ok");
            case "getallpricepoints":
                return ReadIfExists(_pricePointsFile) is { } list ? Results.Text(list) : Results.NotFound();
            case "redeemcode_extended":
                return Results.Text("There is no such code");
            case "register" when !_players.Exists(id, key):
                return Results.Text("There is no such player");
            case "register" when !MailAddress.TryCreate(request.GetText("email"), out _):
                return Results.Text("Invalid email address");
            case "register":
                _newsletter.Set(id, request.GetText("email"), GetAccount(request));
                return Results.Text("SUCCESS");
            default:
                throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "There is no such action");
        }
    }

    // The lines of settings.properties in the form that the game's remote configuration reads.
    private object GetRemoteConfig(Request request) =>
        ReadLines().Split('\n').Select(line => line.Split('=', 2, StringSplitOptions.TrimEntries)).Where(parts => parts.Length == 2)
            .DistinctBy(parts => parts[0]).ToDictionary(parts => parts[0], parts => parts[1]);

    // The account that is signed in to the game; empty if there is none.
    private static string GetAccount(Request request) => request.GetOptionalText("tavrin_userId");

    private string ReadLines() => ReadIfExists(_settingsFile) ?? "";

    private static string? ReadIfExists(string path) => File.Exists(path) ? File.ReadAllText(path) : null;
}
