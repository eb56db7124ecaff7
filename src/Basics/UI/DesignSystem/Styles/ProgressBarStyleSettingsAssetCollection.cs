namespace Harborside.Game.UI;

public sealed class ProgressBarStyleSettingsAssetCollection
    : AssetCollection<ProgressBarStyleSettingsAssetCollection, ProgressBarType, ProgressBarStyleSettings>
{
    private static readonly ProgressBarStyleSettings Green = OnSheet(Palette.Of(Tone.Green));
    private static readonly ProgressBarStyleSettings Blue = OnSheet(Palette.Of(Tone.Blue));
    private static readonly ProgressBarStyleSettings Orange = OnSheet(Palette.Orange);
    private static readonly ProgressBarStyleSettings Gold = OnSheet(Palette.Of(Tone.Gold));
    private static readonly ProgressBarStyleSettings GreenOnGlass = OnGlass(Palette.Of(Tone.Green));
    private static readonly ProgressBarStyleSettings BlueOnGlass = OnGlass(Palette.Of(Tone.Blue));
    private static readonly ProgressBarStyleSettings GoldOnGlass = OnGlass(Palette.Of(Tone.Gold));

    protected override ProgressBarStyleSettings FindAsset(ProgressBarType type) => type switch
    {
        ProgressBarType.Default_Blue => Blue,
        ProgressBarType.Default_Orange => Orange,
        ProgressBarType.Default_Gold => Gold,
        ProgressBarType.Inset_Green or ProgressBarType.Building_Green => GreenOnGlass,
        ProgressBarType.Inset_Blue or ProgressBarType.Building_Blue => BlueOnGlass,
        ProgressBarType.Inset_Orange => GoldOnGlass,
        _ => Green,
    };

    private static ProgressBarStyleSettings OnSheet(Colour fill) =>
        new(Surfaces.Track, fill, TextStyleSettings.Outlined(Colour.White, Colour.Hex(0x5A3614)));

    private static ProgressBarStyleSettings OnGlass(Colour fill) =>
        new(Surfaces.Glass, fill, TextStyleSettings.Outlined(Colour.White, Palette.Outline));
}
