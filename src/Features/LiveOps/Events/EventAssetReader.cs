using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Reads what an event needs from its asset pack. The first missing or invalid item sets <see cref="Error"/>; if it is set, the values that
/// were read must not be used.
/// </summary>
public sealed class EventAssetReader(LoadedAsset asset)
{
    public string? Error { get; private set; }

    public ILocalizedString Text(string key, int placeholders = 0)
    {
        string? error;
        var isFound = placeholders == 0
            ? asset.TryGetText(key, out var text, out _, out error)
            : asset.TryGetText(key, placeholders, out text, out _, out error);
        Check(isFound, error);
        return text;
    }

    public TextStyleType Style(string key) => asset.TryGetText(key, out _, out var style, out _) ? style : TextStyleType.None;

    public ILocalizedString? OptionalText(string key, int placeholders) =>
        asset.TryGetText(key, out _, out _, out _) ? Text(key, placeholders) : null;

    public Sprite Image(string key)
    {
        Check(asset.TryGetImage(key, out var image, out var error), error);
        return image!;
    }

    public Sprite? OptionalImage(string key) => asset.TryGetImage(key, out var image, out _) ? image : null;

    public HelpPanelAssets Panel(string key, int? placeholders = null)
    {
        Check(HelpPanelAssets.TryLoadFromLoadedAsset(asset, key, out var panel, out var error, placeholders), error);
        return panel!;
    }

    public RemoteCurrencySprites Currency(CurrencyType type, bool withLocalizations = false, string? prefix = null)
    {
        Check(RemoteCurrencySprites.TryCreateFromLoadedAsset(type, asset, withLocalizations, out var sprites, out var error, prefix), error);
        return sprites!;
    }

    private void Check(bool isFound, string? error)
    {
        if (!isFound)
            Error ??= error;
    }
}
