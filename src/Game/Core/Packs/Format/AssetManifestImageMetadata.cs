using System.Numerics;

namespace Harborside.Game.Core;

/// <summary>
/// Where an image is used. Images in the game have their pivot at the bottom and the same resolution as its other pictures. Those in the
/// interface have their pivot in the centre.
/// </summary>
public enum SpriteUsage
{
    UI = 0,
    Game = 1,
}

/// <param name="ImagePath">The path of the file, in the archive and in the folder of the pack.</param>
/// <param name="Border">The widths of the edges that shouldn't be stretched with the image.</param>
/// <param name="Columns">Greater than 1 if the image is a sheet of several pictures.</param>
public sealed record AssetManifestImageMetadata(string ImagePath, Insets Border, int Columns, int Rows, SpriteUsage Usage)
{
    private const long MaxSprites = 1024;

    public static AssetManifestImageMetadata ParseFromJson(MiniJsonDictionary json)
    {
        if (!json.TryGetValue<string>("ImagePath", out var path))
            throw new InvalidDataException("Unable to get value for 'ImagePath'");
        var border = json.TryGetNestedDictionary("Sliced", out var sliced)
            ? new Insets(
                Left: GetWidth(sliced, "Left"), Right: GetWidth(sliced, "Right"), Top: GetWidth(sliced, "Top"), Bottom: GetWidth(sliced, "Bottom"))
            : default;
        var (columns, rows) = json.TryGetNestedDictionary("SpriteSheet", out var sheet)
            ? (GetNumber(sheet, "Columns", minimum: 1), GetNumber(sheet, "Rows", minimum: 1))
            : (1, 1);
        var usage = json.GetValue("Usage", 0) == (int)SpriteUsage.Game ? SpriteUsage.Game : SpriteUsage.UI;
        return new AssetManifestImageMetadata(path, border, columns, rows, usage);
    }

    /// <summary>The pictures of the image, from the lowest row to the highest.</summary>
    /// <param name="bytes">The content of the file.</param>
    /// <param name="pixelsLeft">How many more pixels the images of the pack may have.</param>
    /// <exception cref="InvalidDataException">The bytes aren't a picture, or it is too large.</exception>
    public Sprite[] LoadImages(byte[] bytes, ref long pixelsLeft)
    {
        if ((long)Columns * Rows > MaxSprites)
            throw new InvalidDataException($"'{ImagePath}' has more than {MaxSprites} pictures");
        var texture = Texture.FromEncoded(bytes, mostPixels: pixelsLeft)
            ?? throw new InvalidDataException($"'{ImagePath}' is not a picture, or too large");
        pixelsLeft -= (long)texture.Width * texture.Height;
        var (width, height) = (texture.Width / (float)Columns, texture.Height / (float)Rows);
        var sprites = new Sprite[Columns * Rows];
        for (var index = 0; index < sprites.Length; index++)
        {
            sprites[index] = new Sprite(texture, new Rect(index % Columns * width, index / Columns * height, width, height))
            {
                Pivot = new Vector2(0.5f, Usage is SpriteUsage.Game ? 0 : 0.5f),
                PixelsPerUnit = Usage is SpriteUsage.Game ? 2 : 1,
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
