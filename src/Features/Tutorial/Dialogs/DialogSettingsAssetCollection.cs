using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>All dialogs of the game.</summary>
public sealed class DialogSettingsAssetCollection : AssetCollection<DialogSettingsAssetCollection, DialogType, DialogSettingsAsset?>
{
    protected override DialogSettingsAsset? FindAsset(DialogType key) => null;
}
