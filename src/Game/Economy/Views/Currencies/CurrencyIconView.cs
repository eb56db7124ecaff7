namespace Harborside.Game.Economy;

public sealed class CurrencyIconView(Image icon) : CurrencyViewComponent(icon)
{
    public Image Icon => icon;

    public CurrencySpriteType CurrencySpriteType { get; init; }

    /// <summary>Whether to hide the icon while the amount is 0.</summary>
    public bool HidesZero { get; init; }

    public override void Initialize(CurrencyType type, long value = 0)
    {
        icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType);
        if (HidesZero)
            icon.Object.IsActive = value != 0;
    }
}
