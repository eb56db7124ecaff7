using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The pictures and names that an event uses for one of its currencies.</summary>
/// <param name="AnimatedSprites">The frames that are shown while the currency flies to its counter.</param>
public sealed record RemoteCurrencySprites(
    CurrencyType CurrencyType, Sprite DefaultSprite, Sprite SpecialSprite, IReadOnlyList<Sprite> AnimatedSprites,
    (int Columns, int Rows) SpriteSheetDimensions, ILocalizedString? NameSingular, ILocalizedString? NamePlural)
{
    /// <param name="withLocalizations">Whether the asset also contains names.</param>
    /// <param name="prefix">The prefix of the keys in the asset. By default the name of the currency.</param>
    public static bool TryCreateFromLoadedAsset(
        CurrencyType type,
        LoadedAsset loadedAsset,
        bool withLocalizations,
        [NotNullWhen(true)] out RemoteCurrencySprites? sprites,
        [NotNullWhen(false)] out string? error,
        string? prefix = null)
    {
        sprites = null;
        prefix ??= $"{type}";
        if (!loadedAsset.TryGetImage($"{prefix}_Default", out var normal, out error)
            || !loadedAsset.TryGetImage($"{prefix}_Special", out var special, out error)
            || !loadedAsset.TryGetSpriteSheet($"{prefix}_SpriteSheet", out var frames, out var dimensions, out error))
            return false;
        ILocalizedString? singular = null, plural = null;
        if (withLocalizations
            && (!loadedAsset.TryGetText($"{prefix}Singular", out singular, out _, out error)
                || !loadedAsset.TryGetText($"{prefix}Plural", out plural, out _, out error)))
            return false;
        sprites = new RemoteCurrencySprites(type, normal, special, frames, dimensions, singular, plural);
        return true;
    }

    public ILocalizedString? GetLocalization(long amount) => amount == 1 ? NameSingular : NamePlural;
}
