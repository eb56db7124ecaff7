namespace Harborside.Game.UI;

public sealed class PopupHeaderStyleSettingsAssetCollection
    : AssetCollection<PopupHeaderStyleSettingsAssetCollection, PopupHeaderStyleType, PopupHeaderStyleSettings>
{
    private static readonly PopupHeaderStyleSettings Orange = Of(Palette.Orange);
    private static readonly PopupHeaderStyleSettings[] Tones = [.. Enum.GetValues<Tone>().Select(tone => Of(Palette.Of(tone)))];

    protected override PopupHeaderStyleSettings FindAsset(PopupHeaderStyleType type) => type.GetTone() is { } tone ? Tones[(int)tone] : Orange;

    private static PopupHeaderStyleSettings Of(Colour ribbon) =>
        new(ribbon, TextStyleSettings.OnColour(ribbon), TextStyleSettings.Plain(Palette.Quiet));
}
