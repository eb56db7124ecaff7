using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A building that friends visit. Each of their gifts brings the owner friend points.</summary>
public sealed class FriendBuilding(
    StorageDictionary storage, FriendBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
    BuildingObtainSource obtainSource)
    : Building(storage, properties, dependencies, index, obtainSource), IFriendBuilding
{
    /// <summary>Raised when friends have sent gifts to the building, with the friend points that the owner receives.</summary>
    public event Action<int>? FriendBuildingFriendPointsCollectedEvent;

    /// <summary>Friend points that the owner receives for each gift.</summary>
    public int OwnerReward => properties.OwnerRewardPerLevel.GetElementClamped(CurrentLevel);

    /// <summary>Called when the server has confirmed this number of gifts.</summary>
    public void RedeemGifts(int redeemedGifts) => FriendBuildingFriendPointsCollectedEvent?.Invoke(redeemedGifts * OwnerReward);
}
