using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// One step in the explanation of an event: a picture and a text, which have the same key in the asset pack of the event.
/// </summary>
public sealed record HelpPanelAssets(Sprite PanelImage, ILocalizedString FooterText)
{
    /// <param name="expectedPlaceholders">Number of placeholders that the text must have; null allows any number.</param>
    public static bool TryLoadFromLoadedAsset(
        LoadedAsset loadedAsset,
        string key,
        [NotNullWhen(true)] out HelpPanelAssets? panel,
        [NotNullWhen(false)] out string? error,
        int? expectedPlaceholders = null)
    {
        panel = null;
        if (!loadedAsset.TryGetImage(key, out var image, out error) || !loadedAsset.TryGetText(key, out var text, out _, out error))
            return false;
        if (expectedPlaceholders is { } count && !LocalizationUtilities.TryValidateFormatPlaceholders(text, count, out error))
            return false;
        panel = new HelpPanelAssets(image, text);
        return true;
    }
}
