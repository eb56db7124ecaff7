using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Shop;

/// <summary>The tab of the shop with the buildings of one type.</summary>
public sealed class ShopPopupBuildingContent : ShopPopupContentBase, IShopTabs
{
    private readonly LiveOpsEventQuery _sales;

    private ShopPopupBuildingContent(ShopMenuTabs tab, string name, Game game)
        : base(tab, $"shop_{name}", $"Shop_{name}")
    {
        (_sales, Items) = (game.LiveOpsEventQueryManager.GetQuery(tab.ToBuildingType()), BuildingShopItemRecyclerLayout.Create(game));
        Items.Grow().WithArrows(BuildingShopItemElement.Height + Build.Near).Object.Add(this);
    }

    public static IEnumerable<ShopTab> Tabs =>
    [
        Create(ShopMenuTabs.Residential, "home", "residential"),
        Create(ShopMenuTabs.Commercial, "shop", "commercial"),
        Create(ShopMenuTabs.Community, "park", "community"),
        Create(ShopMenuTabs.Decorations, "flowers", "decorations"),
        Create(ShopMenuTabs.RareDecorations, "monument", "rare_decorations"),
    ];

    public BuildingShopItemRecyclerLayout Items { get; }

    public override LiveOpsEvent? Sale => _sales.RunningEvent;

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (isVisible)
            FilterForThisIsland(null);
        else
            Items.Deinitialize();
    }

    public override void Refresh() => Items.Refresh();

    /// <summary>Hides buildings for which the island has no surface; null shows all.</summary>
    public void FilterForThisIsland(IBaseIsland? island) => Items.Initialize(Tab.ToBuildingType(), island);

    /// <inheritdoc cref="BuildingShopItemRecyclerLayout.ScrollToBuilding"/>
    public BuildingShopItemView? ScrollToBuilding(BuildingProperties building) => Items.ScrollToBuilding(building);

    /// <summary>Lets the player scroll the list or not. Tutorials lock it, so that the card to which the hand points doesn't move.</summary>
    public void ToggleScrolling(bool isEnabled) => Items.TakesPointers = isEnabled;

    private static ShopTab Create(ShopMenuTabs tab, string icon, string name) =>
        new(tab, icon, $"shop_{name}", game => new ShopPopupBuildingContent(tab, name, game));
}
