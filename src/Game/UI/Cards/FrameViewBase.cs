using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>The base class of cards, whose style depends on what they show. The whole card is a button.</summary>
public abstract class FrameViewBase : Button
{
    public virtual void ApplyStyle(IGridTileProperties properties, bool isLocked) =>
        ApplyStyle(FrameStyleSettingsAssetCollection.GetAsset(properties, isLocked));

    public void ApplyStyle(TreasureChestType type) => ApplyStyle(type.ToCurrencyType());

    public void ApplyStyle(Currency currency) => ApplyStyle(currency.ToCurrencyType());

    public void ApplyStyle(CurrencyType type) => ApplyStyle(CurrencySpriteAssetCollection.GetAsset(type).FrameSettings);

    public void ApplyStyle(RoadType type) => ApplyStyle(RoadTileAssetCollection.GetAsset(type).FrameSettings);

    public void ApplyStyle(FrameStyleType type) => ApplyStyle(FrameStyleSettingsAssetCollection.GetAsset(type));

    public abstract void ApplyStyle(FrameStyleSettings settings);
}
