namespace Harborside.Game.Core;

/// <summary>The versions of all packs that the content server offers.</summary>
internal sealed class RequestableAssetManifest(IReadOnlyDictionary<string, int> versions)
{
    /// <summary>The version of packs that aren't in the server's list.</summary>
    private const int UnknownVersion = -1;

    /// <exception cref="InvalidDataException">The text isn't a valid list of packs.</exception>
    public static RequestableAssetManifest ParseFromJson(string text)
    {
        if (!MiniJsonDictionary.TryParseJson(text, out var json) || !json.TryGetList("_assets", out IReadOnlyList<object?>? entries))
            throw new InvalidDataException($"Failed to parse JSON to RequestableAssetManifest:\n{text}");
        var versions = new Dictionary<string, int>();
        foreach (var entry in entries)
        {
            if (MiniJsonDictionary.TryCastObject(entry, out var pack) && pack.TryGetValue<string>("_key", out var key))
                versions.TryAdd(key, pack.GetValue("_version", 0));
        }
        return new RequestableAssetManifest(versions);
    }

    public int GetVersion(string key) => versions.GetValueOrDefault(key, UnknownVersion);
}
