namespace Harborside.Game.UI;

/// <summary>The gradients of banners, which are opaque in the middle and transparent at the ends.</summary>
public sealed class BannerGradientAssetCollection : AssetCollection<BannerGradientAssetCollection, BannerGradientType, BannerGradientSettings>
{
    private const float FadeWidth = 0.14f;

    private static readonly Dictionary<BannerGradientType, BannerGradientSettings> Gradients = new()
    {
        [BannerGradientType.Default_Blue] = Of(Palette.Of(Tone.Blue)),
        [BannerGradientType.Default_Pink] = Of(Colour.Hex(0xFF7AB4)),
        [BannerGradientType.Default_Red] = Of(Palette.Of(Tone.Red)),
        [BannerGradientType.Default_Yellow] = Of(Palette.Of(Tone.Gold)),
        [BannerGradientType.Default_Purple] = Of(Palette.Of(Tone.Purple)),
        [BannerGradientType.Default_Black] = Of(Palette.Outline),
        [BannerGradientType.DailyProgress_Blue] = Of(Palette.Of(Tone.Blue)),
        [BannerGradientType.DailyProgress_Purple] = Of(Palette.Of(Tone.Purple)),
        [BannerGradientType.DailyProgress_Green] = Of(Palette.Of(Tone.Green)),
        [BannerGradientType.CatchingCrooks_DarkBlue] = Of(Palette.Navy),
        [BannerGradientType.TrafficTurmoil_Yellow] = Of(Palette.Of(Tone.Gold)),
        [BannerGradientType.BurningBuilding_Red] = Of(Palette.Of(Tone.Red)),
    };

    protected override BannerGradientSettings? FindAsset(BannerGradientType type) => Gradients.GetValueOrDefault(type);

    private static BannerGradientSettings Of(Colour colour) =>
        new([(0, colour.WithAlpha(0)), (FadeWidth, colour), (1 - FadeWidth, colour), (1, colour.WithAlpha(0))]);
}

/// <param name="Gradient">The colours with their positions from 0 to 1.</param>
public sealed record BannerGradientSettings(IReadOnlyList<(float Time, Colour Colour)> Gradient);
