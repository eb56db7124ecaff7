using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>How an event shows one of its currencies.</summary>
public sealed record RemoteCurrencySprites(
    CurrencyType CurrencyType, Sprite DefaultSprite, Sprite SpecialSprite, ILocalizedString? NameSingular, ILocalizedString? NamePlural)
{
    /// <param name="withLocalizations">Whether the pack also names it.</param>
    public static bool TryCreateFromLoadedAsset(
        CurrencyType type,
        LoadedAsset loadedAsset,
        bool withLocalizations,
        [NotNullWhen(true)] out RemoteCurrencySprites? sprites,
        [NotNullWhen(false)] out string? error)
    {
        sprites = null;
        if (!loadedAsset.TryGetImage($"{type}_Default", out var normal, out error)
            || !loadedAsset.TryGetImage($"{type}_Special", out var special, out error))
            return false;
        ILocalizedString? singular = null, plural = null;
        if (withLocalizations
            && (!loadedAsset.TryGetText($"{type}Singular", out singular, out _, out error)
                || !loadedAsset.TryGetText($"{type}Plural", out plural, out _, out error)))
            return false;
        sprites = new RemoteCurrencySprites(type, normal, special, singular, plural);
        return true;
    }

    public ILocalizedString? GetLocalization(bool isPlural) => isPlural ? NamePlural : NameSingular;
}
