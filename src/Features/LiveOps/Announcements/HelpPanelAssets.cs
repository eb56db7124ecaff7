using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>One step of what there is to do in an event: a picture and a line, which have the same key in its pack.</summary>
public sealed record HelpPanelAssets(Sprite PanelImage, ILocalizedString FooterText)
{
    /// <param name="expectedPlaceholders">How many arguments the line takes; any number if it isn't given.</param>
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
