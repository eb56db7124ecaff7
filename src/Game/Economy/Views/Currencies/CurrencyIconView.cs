
namespace Harborside.Game.Economy;

public sealed class CurrencyIconView : CurrencyViewComponent
{
    public required Image Icon { get; init; }

    public CurrencySpriteType CurrencySpriteType { get; init; }

    public override void Initialize(CurrencyType type, long value = 0) =>
        Icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType);
}
