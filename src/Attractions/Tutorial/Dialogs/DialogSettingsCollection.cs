namespace Harborside.Game.Tutorial;

/// <summary>All dialogs of the game.</summary>
public static class DialogSettingsCollection
{
    private static readonly Dictionary<DialogType, DialogSettings> Dialogs = [];

    public static DialogSettings? GetAsset(DialogType type) => Dialogs.GetValueOrDefault(type);
}
