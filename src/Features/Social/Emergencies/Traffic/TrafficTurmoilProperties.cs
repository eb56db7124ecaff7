using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

[BalancePropertyClass("trafficTurmoil")]
public sealed class TrafficTurmoilProperties(IPropertyDictionary group) : BaseFriendEmergencyProperties(group)
{
    public override FriendEmergencyType EventType => FriendEmergencyType.TrafficTurmoil;

    /// <summary>The number of road tiles that an island needs.</summary>
    [BalanceProperty("minPaths")]
    public int MinPaths { get; } = group.GetProperty<int>("minPaths");

    /// <summary>The number of different kinds of buildings that an island needs.</summary>
    [BalanceProperty("minBuildings")]
    public int MinBuildings { get; } = group.GetProperty<int>("minBuildings");

    /// <summary>The number of drivers.</summary>
    [BalanceProperty("trafficQuestAmountRange")]
    public Range<int> TrafficQuestAmountRange { get; } = group.GetProperty<Range<int>>("trafficQuestAmountRange");

    /// <summary>How many seconds each driver waits for an answer.</summary>
    [BalanceProperty("trafficQuestTime")]
    public int TrafficQuestTime { get; } = group.GetProperty<int>("trafficQuestTime");

    [BalanceProperty("rewardPerCompletedQuest")]
    public Currencies RewardPerCompletedQuest { get; } = group.GetProperty<Currencies>("rewardPerCompletedQuest");

    public override BaseFriendEmergencyFactory CreateFactory(StorageDictionary storage, Game game) =>
        new TrafficTurmoilEventFactory(storage, this, game);
}
