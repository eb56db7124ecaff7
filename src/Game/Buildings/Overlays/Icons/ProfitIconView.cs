using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>
/// The icon of a currency in a profit balloon. Cash is a coin here, which is easier to recognize from afar than banknotes.
/// </summary>
public sealed class ProfitIconView(Image icon) : CurrencyViewComponent(icon)
{
    public override void Initialize(CurrencyType type, long value = 0) => icon.Sprite = type is CurrencyType.Cash
        ? Resources.Pictures["icon-coin"]
        : CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Default);
}
