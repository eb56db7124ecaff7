namespace Harborside.Game.Core;

/// <summary>The texts and images of an asset pack, as listed in its "manifest.json". The game finds them by their keys.</summary>
public sealed record AssetManifest(
    IReadOnlyDictionary<string, AssetManifestTextMetadata> Texts, IReadOnlyDictionary<string, AssetManifestImageMetadata> Images)
{
    /// <exception cref="InvalidDataException">The text is invalid. The message describes the first problem.</exception>
    public static AssetManifest ParseFromJson(string text)
    {
        if (!MiniJsonDictionary.TryParseJson(text, out var json))
            throw new InvalidDataException("Cannot parse json to dictionary");
        return new AssetManifest(
            ParseAll(json, "Texts", AssetManifestTextMetadata.ParseFromJson),
            ParseAll(json, "Images", AssetManifestImageMetadata.ParseFromJson));
    }

    private static Dictionary<string, T> ParseAll<T>(MiniJsonDictionary json, string name, Func<MiniJsonDictionary, T> parse)
    {
        if (!json.TryGetNestedDictionary(name, out var members))
            throw new InvalidDataException($"Cannot find '{name}' in AssetManifest json");
        return members.Dictionary.ToDictionary(
            member => member.Key,
            member => MiniJsonDictionary.TryCastObject(member.Value, out var item)
                ? parse(item)
                : throw new InvalidDataException($"Cannot parse object to MiniJsonDictionary: {member.Value?.GetType().Name ?? "null"}"));
    }
}
