using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <param name="Text">The text in the language of the pack.</param>
public sealed record AssetManifestTextMetadata(string Text, TextStyleType TextStyleType)
{
    public static AssetManifestTextMetadata ParseFromJson(MiniJsonDictionary json)
    {
        if (!json.TryGetValue<string>("Text", out var text))
            throw new InvalidDataException("Unable to get value for 'Text'");
        var style = TextStyleType.None;
        if (json.TryGetValue("TextStyleType", out string? name) && !json.TryGetEnum("TextStyleType", out style))
        {
            Log.Error($"Unable to parse value for 'TextStyleType' to 'TextStyleType': {name}");
            style = TextStyleType.None;
        }
        return new AssetManifestTextMetadata(text, style);
    }
}
