using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Shop;

/// <summary>All buildings of one kind that the shop sells.</summary>
public sealed class ShopPopupBuildingContent : ShopPopupContentBase
{
    public required BuildingShopItemRecyclerLayout Items { get; init; }

    public static ShopPopupBuildingContent Create(ShopMenuTabs tab, string title, string analyticsName)
    {
        var items = BuildingShopItemRecyclerLayout.Create();
        return items.Grow().Object.Add(new ShopPopupBuildingContent
        {
            Tab = tab,
            TitleLocalizationKey = title,
            AnalyticsName = analyticsName,
            Items = items,
        });
    }

    public override void Initialize(Core.Game game, PopupHeader header)
    {
        base.Initialize(game, header);
        Items.Initialize(game);
    }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (isVisible)
            FilterForThisIsland(null);
        else
            Items.Deinitialize();
    }

    /// <summary>Leaves out what an island has no ground for; without one everything is shown.</summary>
    public void FilterForThisIsland(IBaseIsland? island) => Items.Initialize(Tab.ToBuildingType(), island);
}
