using Harborside.Game.Buildings;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Base of the cards of chests in the shop.</summary>
public abstract class BaseTreasureChestShopItemView(TreasureChest chest) : Component
{
    private const float CardHeight = 620;

    public TreasureChest TreasureChest => chest;

    /// <summary>Updates the card, for example after a sale has begun.</summary>
    public abstract void Refresh();

    /// <param name="buildings">Buildings that the picture shows in turn with the chest.</param>
    protected FrameViewWithHeader CreateCard(Component chips, Component action, params IReadOnlyList<BuildingProperties> buildings)
    {
        var type = chest.Properties.TreasureChestType;
        var card = Build.Card(new UIText(chest.Name), Tone.Blue, new TreasureChestIconView(type, buildings), chips, action);
        card.ApplyStyle(type);
        return card.High(CardHeight);
    }
}
