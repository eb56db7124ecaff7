/*
 * Provides five shop tabs that differ only in kind, icon and name and share one content class.
 * Each tab carries a factory that builds its content when called. The tab's kind, turned into a
 * building type, decides both which items are listed and whose sale end is reported.
 */
using Harborside.Game.LiveOps;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Shop;

/// <summary>All buildings of one kind that the shop sells.</summary>
public sealed class ShopPopupBuildingContent : ShopPopupContentBase, IShopTabs
{
    private LiveOpsEventQueryManager _events = null!;

    public static IEnumerable<ShopTab> Tabs =>
    [
        Create(ShopMenuTabs.Residential, "home", "residential"),
        Create(ShopMenuTabs.Commercial, "shop", "commercial"),
        Create(ShopMenuTabs.Community, "park", "community"),
        Create(ShopMenuTabs.Decorations, "flowers", "decorations"),
        Create(ShopMenuTabs.RareDecorations, "monument", "rare_decorations"),
    ];

    public required BuildingShopItemRecyclerLayout Items { get; init; }

    /// <summary>
    /// Null when no sale runs for this kind of building.
    /// </summary>
    public override DateTime? SaleEnd => _events.GetQuery(Tab.ToBuildingType()).RunningEvent?.EndDateTime;

    public override void Initialize(Core.Game game, PopupHeader header)
    {
        base.Initialize(game, header);
        _events = game.LiveOpsEventQueryManager;
        // Hands over only the game; the list is filled later, when the tab is shown.
        Items.Initialize(game);
    }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        // Each showing starts unfiltered, so an island filter has to be applied again after the
        // tab was hidden.
        if (isVisible)
            FilterForThisIsland(null);
        else
            Items.Deinitialize();
    }

    /// <summary>Leaves out what an island has no ground for; without one everything is shown.</summary>
    public void FilterForThisIsland(IBaseIsland? island) => Items.Initialize(Tab.ToBuildingType(), island);

    /// <summary>
    /// The one name gives three keys: residential becomes shop_residential for tab and title, and
    /// Shop_residential for analytics. The layout is made inside the factory, so each content has
    /// its own.
    /// </summary>
    private static ShopTab Create(ShopMenuTabs tab, string icon, string name) => new(tab, icon, $"shop_{name}", () =>
    {
        var items = BuildingShopItemRecyclerLayout.Create();
        return items.Grow().Object.Add(new ShopPopupBuildingContent
        {
            Tab = tab,
            TitleLocalizationKey = $"shop_{name}",
            AnalyticsName = $"Shop_{name}",
            Items = items,
        });
    });
}
