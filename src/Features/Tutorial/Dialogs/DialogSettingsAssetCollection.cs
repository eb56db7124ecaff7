namespace Harborside.Game.Tutorial;

/// <summary>All dialogs of the game.</summary>
public static class DialogSettingsAssetCollection
{
    private static readonly Dictionary<DialogType, DialogSettingsAsset> Dialogs = [];

    public static DialogSettingsAsset? GetAsset(DialogType type) => Dialogs.GetValueOrDefault(type);
}
