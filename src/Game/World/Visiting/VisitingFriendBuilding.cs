using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>A building of a friend that has something for guests, and then rests.</summary>
public sealed class VisitingFriendBuilding(StorageDictionary storage, FriendBuildingProperties properties, GridIndex index)
    : VisitingBuilding(storage, properties, index)
{
    /// <summary>In seconds.</summary>
    public long InteractionCooldown => properties.InteractionCooldownPerLevel.GetElementClamped(CurrentLevel);

    public Currency InteractionReward => new(CurrencyType.FriendPoint, properties.VisitorRewardPerLevel.GetElementClamped(CurrentLevel));
}
