using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A tab of the shop. One with buildings tells how many of them are new.</summary>
public sealed class ShopPopupTabView : TabView<ShopMenuTabs>
{
    public required ShopNewBuildingsCountBadge? NewBuildingsCountBadge { get; init; }

    public static ShopPopupTabView Create(ShopMenuTabs tab, string icon, string name)
    {
        var button = Build.Tab(icon, name);
        var badge = tab is ShopMenuTabs.Cash or ShopMenuTabs.Gold ? null : ShopNewBuildingsCountBadge.Create(tab.ToBuildingType());
        if (badge != null)
            button.With(badge, 0, 0, 21, 13);
        return button.Object.Add(new ShopPopupTabView
        {
            TabId = tab,
            Button = button,
            NewBuildingsCountBadge = badge,
            ClickedAudio = Clip.ToggleClick,
        });
    }

    public void Initialize(BuildingsManager buildingsManager) => NewBuildingsCountBadge?.Initialize(buildingsManager);
}
