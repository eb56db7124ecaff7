namespace Harborside.Game.Tutorial;

/// <summary>All dialogs of the game.</summary>
public static class DialogSettingsCollection
{
    private static readonly DialogCharacterSettings Dot = new("dot-welcome", "reporter_alice"), Hetty = new("hetty-proud", "character_hetty");

    private static readonly Dictionary<DialogType, DialogSettings> Dialogs = new()
    {
        [DialogType.Postcard] = new(
            "dialog_postcard", ByDot("dialog_postcard_1"), ByHetty("dialog_postcard_2"), ByDot("dialog_postcard_3"), ByHetty("dialog_postcard_4")),
    };

    public static DialogSettings? GetAsset(DialogType type) => Dialogs.GetValueOrDefault(type);

    private static DialogLineSettings ByDot(string text) =>
        new(text, new(Dot, DialogPositionType.Right, IsTalking: true), new(Hetty, DialogPositionType.Left));

    private static DialogLineSettings ByHetty(string text) =>
        new(text, new(Dot, DialogPositionType.Right), new(Hetty, DialogPositionType.Left, IsTalking: true));
}
