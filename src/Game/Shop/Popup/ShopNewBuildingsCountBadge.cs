/*
 * Keeps a badge at the number of new buildings of one type. Create only builds the view;
 * Initialize must follow, as it supplies the manager, subscribes Refresh to the two events that
 * can change the number, and fills the badge for the first time. OnDestroyed takes both
 * subscriptions back.
 */
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>How many buildings the player could have and hasn't seen in the shop.</summary>
public sealed class ShopNewBuildingsCountBadge : Component
{
    private BuildingsManager? _buildingsManager;

    public required BadgeView Badge { get; init; }

    public required BuildingType BuildingType { get; init; }

    public static ShopNewBuildingsCountBadge Create(BuildingType type)
    {
        var badge = Build.Badge();
        return Build.Row(0, badge).Object.Add(new ShopNewBuildingsCountBadge { Badge = badge, BuildingType = type });
    }

    public void Initialize(BuildingsManager buildingsManager)
    {
        _buildingsManager = buildingsManager;
        buildingsManager.ViewedShopBuildingHistoryChangedEvent += Refresh;
        buildingsManager.UnlockableBuildingAmountChangedEvent += Refresh;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        // Null when the component goes before Initialize has run; then there is nothing to
        // unsubscribe.
        if (_buildingsManager == null)
            return;
        _buildingsManager.ViewedShopBuildingHistoryChangedEvent -= Refresh;
        _buildingsManager.UnlockableBuildingAmountChangedEvent -= Refresh;
    }

    private void Refresh() => Badge.SetAmount(_buildingsManager!.GetNewBuildingCount(BuildingType));
}
