using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

[BalancePropertyClass("catchingCrooks")]
public sealed class CatchingCrooksProperties(IPropertyDictionary group) : TimedFriendEmergencyProperties(group)
{
    public override FriendEmergencyType EventType => FriendEmergencyType.CatchingCrooks;

    /// <summary>The number of tiles with a path for pedestrians that an island needs, because the thieves run on them.</summary>
    [BalanceProperty("minPaths")]
    public int MinPaths { get; } = group.GetProperty<int>("minPaths");

    [BalanceProperty("minBuildings", RequiredKey = false)]
    public int MinBuildings { get; } = group.GetOptionalProperty("minBuildings", 0);

    [BalanceProperty("rewardPerCaughtCrook")]
    public Currencies RewardPerCaughtCrook { get; } = group.GetProperty<Currencies>("rewardPerCaughtCrook");

    [BalanceProperty("crooksAmountRange")]
    public Range<int> CrooksAmountRange { get; } = group.GetProperty<Range<int>>("crooksAmountRange");

    public override BaseFriendEmergencyFactory CreateFactory(StorageDictionary storage, Game game) =>
        new CatchingCrooksEventFactory(storage, this, game);
}
