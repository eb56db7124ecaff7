using System.Numerics;

namespace Harborside.Game.Core;

/// <summary>What an image is for: one in the game stands on its lower edge, one in the interface hangs at its centre.</summary>
public enum SpriteUsage
{
    UI = 0,
    Game = 1,
}

/// <param name="ImagePath">The file, in the archive and below the folder of the pack.</param>
/// <param name="Border">The edges that keep their width when the image is stretched.</param>
/// <param name="Columns">More than one for a sheet of several pictures.</param>
public sealed record AssetManifestImageMetadata(string ImagePath, Insets Border, int Columns, int Rows, SpriteUsage Usage)
{
    private const long MostSprites = 1024;

    public static AssetManifestImageMetadata ParseFromJson(MiniJsonDictionary json)
    {
        if (!json.TryGetValue<string>("ImagePath", out var path))
            throw new InvalidDataException("Unable to get value for 'ImagePath'");
        var border = json.TryGetNestedDictionary("Sliced", out var sliced)
            ? new Insets(GetWidth(sliced, "Left"), GetWidth(sliced, "Bottom"), GetWidth(sliced, "Right"), GetWidth(sliced, "Top"))
            : default;
        var (columns, rows) = json.TryGetNestedDictionary("SpriteSheet", out var sheet)
            ? (GetNumber(sheet, "Columns", minimum: 1), GetNumber(sheet, "Rows", minimum: 1))
            : (1, 1);
        var usage = json.GetValue("Usage", 0) == (int)SpriteUsage.Game ? SpriteUsage.Game : SpriteUsage.UI;
        return new AssetManifestImageMetadata(path, border, columns, rows, usage);
    }

    /// <summary>The pictures of the image, the lowest row first.</summary>
    /// <param name="bytes">The file.</param>
    /// <param name="pixelsLeft">How many pixels the pack may still have.</param>
    /// <exception cref="InvalidDataException">The bytes are no picture, or a larger one.</exception>
    public Sprite[] LoadImages(byte[] bytes, ref long pixelsLeft)
    {
        if ((long)Columns * Rows > MostSprites)
            throw new InvalidDataException($"'{ImagePath}' has more than {MostSprites} pictures");
        var texture = Texture.FromEncoded(bytes, mostPixels: pixelsLeft) ?? throw new InvalidDataException($"'{ImagePath}' is no picture, or too large");
        pixelsLeft -= (long)texture.Width * texture.Height;
        var (width, height) = (texture.Width / (float)Columns, texture.Height / (float)Rows);
        var sprites = new Sprite[Columns * Rows];
        for (var index = 0; index < sprites.Length; index++)
        {
            sprites[index] = new Sprite(texture, new Rect(index % Columns * width, index / Columns * height, width, height))
            {
                Pivot = new Vector2(0.5f, Usage is SpriteUsage.Game ? 0 : 0.5f),
                Border = Border,
            };
        }
        return sprites;
    }

    private static float GetWidth(MiniJsonDictionary sliced, string key) => GetNumber(sliced, key, minimum: 0f);

    private static T GetNumber<T>(MiniJsonDictionary json, string key, T minimum)
        where T : struct, INumber<T>
    {
        if (!json.TryGetValue(key, out T value))
            throw new InvalidDataException($"Missing data for key {key}");
        return value >= minimum ? value : throw new InvalidDataException($"The value for {key} ({value}) should be >= {minimum}");
    }
}
