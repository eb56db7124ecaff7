using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The card of a chest in the shop.</summary>
public abstract class BaseTreasureChestShopItemView(TreasureChest chest) : Component
{
    private const float CardHeight = 620, PictureSize = 300;

    public TreasureChest TreasureChest => chest;

    /// <summary>Shows how things stand now.</summary>
    public abstract void Refresh();

    protected Card CreateCard(Component chips, Component action)
    {
        var type = chest.Properties.TreasureChestType;
        var picture = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Special);
        var card = Build.Card(new UIText(chest.Name), Tone.Blue, Build.Picture(picture, PictureSize, PictureSize), chips, action);
        card.ApplyStyle(type);
        return card.High(CardHeight);
    }
}
