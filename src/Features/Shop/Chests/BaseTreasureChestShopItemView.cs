using Harborside.Game.Buildings;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The card of a chest in the shop.</summary>
public abstract class BaseTreasureChestShopItemView(TreasureChest chest) : Component
{
    private const float CardHeight = 620;

    public TreasureChest TreasureChest => chest;

    /// <summary>Shows how things stand now.</summary>
    public abstract void Refresh();

    /// <param name="buildings">What the picture shows in turn with the chest.</param>
    protected Card CreateCard(Component chips, Component action, params IReadOnlyList<BuildingProperties> buildings)
    {
        var type = chest.Properties.TreasureChestType;
        var card = Build.Card(new UIText(chest.Name), Tone.Blue, new TreasureChestIconView(type, buildings), chips, action);
        card.ApplyStyle(type);
        return card.High(CardHeight);
    }
}
