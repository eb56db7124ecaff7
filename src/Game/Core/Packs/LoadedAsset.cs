using System.Diagnostics.CodeAnalysis;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>
/// A pack in memory. When it is replaced or no longer needed, its pictures are disposed and <see cref="IsValid"/> becomes false. So objects
/// that show them should also handle <see cref="AssetRequest.AssetLoadedEvent"/>.
/// </summary>
public sealed class LoadedAsset
{
    private static readonly DebugUtility Debug = new(nameof(LoadedAsset));

    private readonly AssetManifest _manifest;
    private readonly Dictionary<string, Sprite[]> _images;

    internal LoadedAsset(AssetManifest manifest, Dictionary<string, Sprite[]> images)
    {
        _manifest = manifest;
        _images = images;
    }

    public bool IsValid { get; private set; } = true;

    public bool TryGetText(string key, out ILocalizedString text, out TextStyleType style, [NotNullWhen(false)] out string? error)
    {
        var found = _manifest.Texts.GetValueOrDefault(key);
        text = found == null ? Localization.EmptyLocalizedString : Localization.Literal(found.Text);
        style = found?.TextStyleType ?? TextStyleType.None;
        error = found == null ? $"Missing text with key '{key}'" : null;
        return found != null;
    }

    /// <summary>Finds a text, but fails if it doesn't have the expected number of placeholders.</summary>
    public bool TryGetText(
        string key, int expectedPlaceholders, out ILocalizedString text, out TextStyleType style, [NotNullWhen(false)] out string? error) =>
        TryGetText(key, out text, out style, out error)
        && LocalizationUtilities.TryValidateFormatPlaceholders(text, expectedPlaceholders, out error);

    /// <summary>The text. If it is missing, an empty text, and an error is logged.</summary>
    public ILocalizedString GetText(string key, out TextStyleType style)
    {
        if (!TryGetText(key, out var text, out style, out var error))
            Debug.LogError(error);
        return text;
    }

    public bool HasImage(string key) => _images.ContainsKey(key);

    public bool TryGetImage(string key, [NotNullWhen(true)] out Sprite? sprite, [NotNullWhen(false)] out string? error)
    {
        sprite = _images.GetValueOrDefault(key)?[0];
        error = sprite == null ? $"Missing image with key '{key}'" : null;
        return sprite != null;
    }

    public Sprite? GetImage(string key)
    {
        if (!TryGetImage(key, out var sprite, out var error))
            Debug.LogError(error);
        return sprite;
    }

    /// <summary>All pictures of an image, from the lowest row to the highest.</summary>
    public bool TryGetSpriteSheet(
        string key,
        [NotNullWhen(true)] out IReadOnlyList<Sprite>? sprites,
        out (int Columns, int Rows) size,
        [NotNullWhen(false)] out string? error)
    {
        sprites = _images.GetValueOrDefault(key);
        size = sprites == null ? (0, 0) : (_manifest.Images[key].Columns, _manifest.Images[key].Rows);
        error = sprites == null ? $"Missing sprite sheet with key '{key}'" : null;
        return sprites != null;
    }

    /// <inheritdoc cref="TryGetSpriteSheet"/>
    public IReadOnlyList<Sprite>? GetSpriteSheet(string key, out (int Columns, int Rows) size)
    {
        if (!TryGetSpriteSheet(key, out var sprites, out size, out var error))
            Debug.LogError(error);
        return sprites;
    }

    internal void Dispose()
    {
        IsValid = false;
        foreach (var sprites in _images.Values)
            sprites[0].Texture.Dispose();
        _images.Clear();
    }
}
