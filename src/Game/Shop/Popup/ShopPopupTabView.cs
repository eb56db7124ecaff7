using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A tab with buildings, and how many of them are new.</summary>
public sealed class ShopPopupTabView : TabView<ShopMenuTabs>
{
    public required ShopNewBuildingsCountBadge NewBuildingsCountBadge { get; init; }

    public static ShopPopupTabView Create(ShopMenuTabs tab, string icon, string name)
    {
        var (button, badge) = (Build.Tab(icon, name), ShopNewBuildingsCountBadge.Create(tab.ToBuildingType()));
        return button.With(badge, 0, 0, 21, 13).Object.Add(new ShopPopupTabView
        {
            TabId = tab,
            Button = button,
            NewBuildingsCountBadge = badge,
            ClickedAudio = Clip.ToggleClick,
        });
    }

    public void Initialize(BuildingsManager buildingsManager) => NewBuildingsCountBadge.Initialize(buildingsManager);
}
