using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>What a shop has earned: a coin for cash, which is easier to see from afar than notes.</summary>
public sealed class ProfitIconView(Image icon) : CurrencyViewComponent(icon)
{
    public override void Initialize(CurrencyType type, long value = 0) => icon.Sprite = type is CurrencyType.Cash
        ? Resources.Pictures["icon-coin"]
        : CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Default);
}
