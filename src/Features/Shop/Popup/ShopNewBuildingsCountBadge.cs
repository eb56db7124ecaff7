using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Counts the buildings that the player can buy and hasn't seen in the shop yet.</summary>
public sealed class ShopNewBuildingsCountBadge : Component
{
    private readonly BuildingsManager _manager;
    private readonly BuildingType _type;
    private readonly BadgeView _badge;

    /// <param name="badge">The badge that shows the number.</param>
    public ShopNewBuildingsCountBadge(BuildingsManager manager, BuildingType type, BadgeView badge)
    {
        _manager = manager;
        _type = type;
        _badge = badge;
        Listen(Refresh, on => manager.ViewedShopBuildingHistoryChangedEvent += on, on => manager.ViewedShopBuildingHistoryChangedEvent -= on);
        Listen(Refresh, on => manager.UnlockableBuildingAmountChangedEvent += on, on => manager.UnlockableBuildingAmountChangedEvent -= on);
        Refresh();
        badge.Object.Add(this);
    }

    private void Refresh() => _badge.SetAmount(_manager.GetNewBuildingCount(_type));
}
