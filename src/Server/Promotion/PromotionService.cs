using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>
/// Serves advertisements for other games from the folder <c>Promotion</c> in the data folder. Its <c>rules.json</c> says what can be shown,
/// and the pictures are beside it. The table <c>promotion</c> stores how often they were seen and clicked.
/// </summary>
public sealed class PromotionService(GameHost host) : IService
{
    private readonly ReportsTables _reports = new(host.Database);
    private readonly string _folder = Path.Combine(host.Options.DataFolder, "Promotion");

    public IEnumerable<Route> Routes => [Route.ForAnyone("/promotion/", HandleRequest)];

    private object HandleRequest(Request request)
    {
        if (request.Path != "")
            return GetPicture(request.Path);
        var response = ReadRules();
        if (request.GetText("command") == "report")
        {
            Keep(request);
            response["status"] = "OK";
        }
        return response;
    }

    private IResult GetPicture(string name)
    {
        var path = Path.Combine(_folder, Path.GetFileName(name));
        return Path.GetExtension(name) is ".png" or ".jpg" && File.Exists(path)
            ? Results.File(path, name.EndsWith(".png", StringComparison.Ordinal) ? "image/png" : "image/jpeg")
            : Results.NotFound();
    }

    private JsonObject ReadRules()
    {
        var path = Path.Combine(_folder, "rules.json");
        return File.Exists(path) ? new JsonObject { ["version"] = "0.1", ["rules"] = JsonNode.Parse(File.ReadAllText(path)) } : [];
    }

    private void Keep(Request request)
    {
        var report = request.GetJson<Dictionary<string, JsonElement>>("data");
        try
        {
            _reports.Add(request, "promotion",
            [
                .. from kind in (string[])["ads", "campaigns"]
                   where report.ContainsKey(kind)
                   from entry in report[kind].Deserialize<List<Dictionary<string, string?>?>>() ?? []
                   select (object[])[kind, Read(entry, "id"), Read(entry, "views"), Read(entry, "clicks")],
            ]);
        }
        catch (Exception exception) when (exception is JsonException or FormatException or OverflowException)
        {
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "data is invalid");
        }

        static long Read(Dictionary<string, string?>? entry, string key) =>
            (entry ?? throw new FormatException()).TryGetValue(key, out var value) ? long.Parse(value ?? "", CultureInfo.InvariantCulture) : 0;
    }
}
