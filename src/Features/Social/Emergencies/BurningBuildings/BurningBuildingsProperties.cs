using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

[BalancePropertyClass("burningBuildings")]
public sealed class BurningBuildingsProperties(IPropertyDictionary group) : TimedFriendEmergencyProperties(group)
{
    public override FriendEmergencyType EventType => FriendEmergencyType.BurningBuildings;

    [BalanceProperty("fireAmount")]
    public Range<int> FireAmount { get; } = group.GetProperty<Range<int>>("fireAmount");

    /// <summary>The number of buckets that put out one fire.</summary>
    [BalanceProperty("extinguishAttemptsPerFire")]
    public Range<int> ExtinguishAttemptsPerFire { get; } = group.GetProperty<Range<int>>("extinguishAttemptsPerFire");

    [BalanceProperty("rewardPerExtinguishedBuilding")]
    public Currencies RewardPerExtinguishedBuilding { get; } = group.GetProperty<Currencies>("rewardPerExtinguishedBuilding");

    public override BaseFriendEmergencyFactory CreateFactory(StorageDictionary storage, Game game) =>
        new BurningBuildingsEventFactory(storage, this, game);
}
