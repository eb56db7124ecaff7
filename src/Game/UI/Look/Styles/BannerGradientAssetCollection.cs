namespace Harborside.Game.UI;

public static class BannerGradientAssetCollection
{
    private static readonly Dictionary<BannerGradientType, FrameGradientSettings> Gradients = new()
    {
        [BannerGradientType.Default_Blue] = Of(Tints.Of(Tone.Blue)),
        [BannerGradientType.Default_Pink] = Of(Colour.Hex(0xE9508C)),
        [BannerGradientType.Default_Red] = Of(Tints.Of(Tone.Red)),
        [BannerGradientType.Default_Yellow] = Of(Tints.Of(Tone.Gold)),
        [BannerGradientType.Default_Purple] = Of(Tints.Of(Tone.Purple)),
        [BannerGradientType.Default_Black] = Of(Tints.Navy),
        [BannerGradientType.DailyProgress_Blue] = Of(Tints.Of(Tone.Blue)),
        [BannerGradientType.DailyProgress_Purple] = Of(Tints.Of(Tone.Purple)),
        [BannerGradientType.DailyProgress_Green] = Of(Tints.Of(Tone.Green)),
        [BannerGradientType.CatchingCrooks_DarkBlue] = Of(Colour.Hex(0x2A4C8C)),
        [BannerGradientType.TrafficTurmoil_Yellow] = Of(Colour.Hex(0xF5A92E)),
        [BannerGradientType.BurningBuilding_Red] = Of(Colour.Hex(0xD8432E)),
    };

    public static FrameGradientSettings GetAsset(BannerGradientType type) => Gradients[type];

    private static FrameGradientSettings Of(Colour colour) => new(colour.Light(0.26f), colour.Deep(0.05f));
}
