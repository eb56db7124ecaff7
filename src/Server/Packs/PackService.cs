using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>Serves the pictures and texts of events, as a ZIP archive for each pack and language.</summary>
public sealed class PackService : IService
{
    private const int ContentVersion = 4;

    public PackService(GameHost _)
    {
    }

    public IEnumerable<Route> Routes => [Route.ForAnyone($"/requestableassets/korv2/v{ContentVersion}/", GetFile)];

    private static object GetFile(Request request) => request.Path.Split('/') switch
    {
        ["manifest.json"] => new Dictionary<string, object>
        {
            ["_cdnVersion"] = ContentVersion,
            ["_assets"] = EventPack.All.Select(pack => new Dictionary<string, object> { ["_key"] = pack.Key, ["_version"] = EventPack.Version }),
        },
        [var key, var file] when EventPack.All.FirstOrDefault(pack => pack.Key == key) is { } pack && file.EndsWith(".zip", StringComparison.Ordinal) =>
            Results.Bytes(pack.Zip(file[..^4]), "application/zip"),
        _ => Results.NotFound(),
    };
}
