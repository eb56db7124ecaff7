namespace Harborside.Game.Economy;

public sealed class CurrencyIconView(Image icon) : CurrencyViewComponent(icon)
{
    public CurrencySpriteType CurrencySpriteType { get; init; }

    public override void Initialize(CurrencyType type, long value = 0) =>
        icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType);
}
