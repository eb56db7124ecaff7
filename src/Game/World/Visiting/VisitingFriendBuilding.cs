using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>A building on a friend's island that gives visitors a reward, and then nothing for a while.</summary>
public sealed class VisitingFriendBuilding(StorageDictionary storage, FriendBuildingProperties properties, GridIndex index)
    : VisitingBuilding(storage, properties, index)
{
    /// <summary>How long a visitor has to wait for the next reward, in seconds.</summary>
    public long InteractionCooldown => properties.InteractionCooldownPerLevel.GetElementClamped(CurrentLevel);

    public Currency InteractionReward => new(CurrencyType.FriendPoint, VisitorReward);

    /// <summary>The friend points that a visitor gets each time.</summary>
    public int VisitorReward => properties.VisitorRewardPerLevel.GetElementClamped(CurrentLevel);
}
