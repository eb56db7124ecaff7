using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A tab of the shop. It tells how much on it is new, and whether there is a sale.</summary>
public sealed class ShopPopupTabView : TabView<ShopMenuTabs>
{
    public required ShopNewBuildingsCountBadge? NewBuildingsCountBadge { get; init; }

    public required BadgeView Badge { get; init; }

    public required TextBadge SaleFlag { get; init; }

    public static ShopPopupTabView Create(ShopMenuTabs tab, string icon, string name)
    {
        var button = Build.Tab(icon, name);
        var hasBuildings = (ShopMenuTabs.AllBuildings | ShopMenuTabs.AllDecorations).HasFlag(tab);
        var buildings = hasBuildings ? ShopNewBuildingsCountBadge.Create(tab.ToBuildingType()) : null;
        var (badge, sale) = (Build.Badge(), Build.Flag("sale", Tone.Red));
        badge.Object.IsActive = sale.Object.IsActive = false;
        button.With((Component?)buildings ?? badge, 0, 0, 21, 13).With(sale, 0, 0, 46, 20);
        return button.Object.Add(new ShopPopupTabView
        {
            TabId = tab,
            Button = button,
            NewBuildingsCountBadge = buildings,
            Badge = badge,
            SaleFlag = sale,
            ClickedAudio = Clip.ToggleClick,
        });
    }

    public void Initialize(BuildingsManager buildingsManager) => NewBuildingsCountBadge?.Initialize(buildingsManager);

    public void Show(ShopPopupContentBase content)
    {
        SaleFlag.Object.IsActive = content.SaleEnd != null;
        Badge.SetAmount(content is { SaleEnd: null, News: > 0 }, content.News);
    }
}
