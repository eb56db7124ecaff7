using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A building that friends visit. Each of their gifts brings the owner friend points.</summary>
public sealed class FriendBuilding(
    StorageDictionary storage, FriendBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
    BuildingObtainSource obtainSource)
    : Building(storage, properties, dependencies, index, obtainSource), IFriendBuilding
{
    /// <summary>Hands over the friend points that gifts have brought.</summary>
    public event Action<int>? FriendBuildingFriendPointsCollectedEvent;

    /// <summary>The friend points for a gift.</summary>
    public int OwnerReward => properties.OwnerRewardPerLevel.GetElementClamped(CurrentLevel);

    /// <summary>Called when the server has confirmed so many gifts.</summary>
    public void RedeemGifts(int redeemedGifts) => FriendBuildingFriendPointsCollectedEvent?.Invoke(redeemedGifts * OwnerReward);
}
