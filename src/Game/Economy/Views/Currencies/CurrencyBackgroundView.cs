using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Gives a background the colours of the currency.</summary>
public sealed class CurrencyBackgroundView(UIGradient background) : CurrencyViewComponent(background)
{
    public override void Initialize(CurrencyType type, long value) => background.ApplyGradient(
        FrameGradientAssetCollection.GetAsset(CurrencySpriteAssetCollection.GetAsset(type).FrameSettings.BodyFrameGradientType));
}
