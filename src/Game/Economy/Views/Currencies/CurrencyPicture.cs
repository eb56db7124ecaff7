using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows the picture of a currency, and updates it when an event changes the picture.</summary>
public sealed class CurrencyPicture : Component
{
    private readonly Image _picture;
    private readonly CurrencyType _type;

    private CurrencyPicture(Image picture, CurrencyType type)
    {
        (_picture, _type) = (picture, type);
        Listen(Show, on => CurrencySpriteAssetCollection.AssetChangedEvent += on, on => CurrencySpriteAssetCollection.AssetChangedEvent -= on);
        Show();
    }

    public static IconLabel On(IconLabel label, CurrencyType type)
    {
        On(label.Picture!, type);
        return label;
    }

    public static Image On(Image picture, CurrencyType type)
    {
        picture.Object.Add(new CurrencyPicture(picture, type));
        return picture;
    }

    private void Show() => _picture.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(_type, CurrencySpriteType.Default);
}
