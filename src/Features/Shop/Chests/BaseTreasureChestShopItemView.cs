using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Base of the cards of chests in the shop.</summary>
public abstract class BaseTreasureChestShopItemView(TreasureChest chest) : Component
{
    private const float CardHeight = 620;

    private readonly IconLabel _eventCurrency = Build.Chip();

    public TreasureChest TreasureChest => chest;

    /// <summary>Updates the card, for example after a sale has begun.</summary>
    public virtual void Refresh()
    {
        // Tickets or presents that the chest always contains while their event runs.
        var bonus = chest.GetGuaranteedEventCurrency();
        _eventCurrency.Object.IsActive = bonus.Value > 0;
        if (bonus.Value <= 0)
            return;
        _eventCurrency.Picture!.Sprite = CurrencySpriteAssetCollection.GetAsset(bonus).DefaultSprite;
        _eventCurrency.Words!.LocalizedString = Localization.Integer(bonus.Value);
    }

    /// <param name="promise">What the chest always contains.</param>
    /// <param name="buildings">Buildings that the picture shows in turn with the chest.</param>
    protected FrameViewWithHeader CreateCard(Component promise, Component action, params IReadOnlyList<BuildingProperties> buildings)
    {
        var type = chest.Properties.TreasureChestType;
        var chips = Build.Column(Build.Tight, _eventCurrency.Centred(), promise.Centred());
        var card = Build.Card(new UIText(chest.Name), Tone.Blue, new TreasureChestIconView(type, buildings), chips, action);
        card.ApplyStyle(type);
        return card.High(CardHeight);
    }
}
