using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

[BalancePropertyClass("trafficTurmoil")]
[BalanceMinimumProperties(1, "minBuildings", "trafficQuestTime")]
[BalanceCurrencyProperties("rewardPerCompletedQuest", Minimum = 1)]
public sealed class TrafficTurmoilProperties(IPropertyDictionary group) : BaseFriendEmergencyProperties(group), IFriendEmergencyProperties
{
    public static string PropertyType => "trafficTurmoil";

    public override FriendEmergencyType EventType => FriendEmergencyType.TrafficTurmoil;

    /// <summary>The tiles on which one can drive.</summary>
    public int MinPaths { get; } = group.GetProperty<int>("minPaths");

    /// <summary>How many different buildings there must be to be confused.</summary>
    public int MinBuildings { get; } = group.GetProperty<int>("minBuildings");

    /// <summary>How many drivers ask.</summary>
    public Range<int> TrafficQuestAmountRange { get; } = group.GetProperty<Range<int>>("trafficQuestAmountRange");

    /// <summary>So many seconds each of them waits for an answer.</summary>
    public int TrafficQuestTime { get; } = group.GetProperty<int>("trafficQuestTime");

    public Currencies RewardPerCompletedQuest { get; } = group.GetProperty<Currencies>("rewardPerCompletedQuest");

    public static BaseFriendEmergencyProperties Create(IPropertyDictionary group) => new TrafficTurmoilProperties(group);

    public override BaseFriendEmergencyFactory CreateFactory(StorageDictionary storage, Core.Game game) =>
        new TrafficTurmoilEventFactory(storage, this, game);
}
