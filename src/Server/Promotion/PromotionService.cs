using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Harborside.Server;

/// <summary>
/// Tells games of other games, as far as the folder <c>Promotion</c> beside the database knows any: <c>rules.json</c> says what may be shown,
/// the pictures lie beside it. How often they were seen is kept in the table <c>promotion</c>.
/// </summary>
public sealed class PromotionService : IService
{
    private const int LongestReport = 20_000;

    private readonly Database _database;
    private readonly string _folder;

    public PromotionService(GameHost host)
    {
        (_database, _folder) = (host.Database, Path.Combine(host.Options.DataFolder, "Promotion"));
        _database.Upgrade(
            "promotion",
            "CREATE TABLE promotion (received INTEGER NOT NULL, kind TEXT NOT NULL, id INTEGER NOT NULL, views INTEGER NOT NULL, clicks INTEGER NOT NULL)");
    }

    public IEnumerable<Route> Routes => [Route.ForAnyone("/promotion/", Tell)];

    private object Tell(Request request)
    {
        if (request.Path != "")
            return GetPicture(request.Path);
        var answer = ReadRules();
        if (request.GetText("command") == "report")
        {
            Keep(request);
            answer["status"] = "OK";
        }
        return answer;
    }

    private Answer GetPicture(string name)
    {
        var path = Path.Combine(_folder, Path.GetFileName(name));
        return Path.GetExtension(name) is ".png" or ".jpg" && File.Exists(path)
            ? new Answer(200, name.EndsWith(".png", StringComparison.Ordinal) ? "image/png" : "image/jpeg", File.ReadAllBytes(path))
            : Answer.NotFound;
    }

    private JsonObject ReadRules()
    {
        var path = Path.Combine(_folder, "rules.json");
        return File.Exists(path) ? new JsonObject { ["version"] = "0.1", ["rules"] = JsonNode.Parse(File.ReadAllText(path)) } : [];
    }

    private void Keep(Request request)
    {
        try
        {
            var report = JsonNode.Parse(request.GetText("data", LongestReport))!;
            _database.Change(() =>
            {
                foreach (var kind in (string[])["ads", "campaigns"])
                {
                    foreach (var entry in report[kind]?.AsArray() ?? [])
                    {
                        _database.Write(
                            "INSERT INTO promotion VALUES ($1, $2, $3, $4, $5)",
                            request.Now.ToUnixTimeSeconds(), kind, Read(entry!, "id"), Read(entry!, "views"), Read(entry!, "clicks"));
                    }
                }
            });
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or FormatException or OverflowException)
        {
            throw new Refusal(TavrinAPIResponseCode.BadRequest, "data makes no sense");
        }

        static long Read(JsonNode entry, string key) =>
            entry[key] is { } value ? long.Parse(value.GetValue<string>(), CultureInfo.InvariantCulture) : 0;
    }
}
