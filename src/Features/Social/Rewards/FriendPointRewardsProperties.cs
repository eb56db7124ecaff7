using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

[BalancePropertyClass("friendPointRewardsMilestone")]
public sealed class FriendPointRewardsMilestoneProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
    : BaseMilestoneProperties(group, buildings);

[BalancePropertyClass("friendPointRewardsTrack")]
public sealed class FriendPointRewardTrackProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    /// <summary>The friend points that they need are counted from the beginning of the track.</summary>
    public IReadOnlyList<FriendPointRewardsMilestoneProperties> AllMilestoneProperties { get; } =
        group.GetAllNestedPropertyDictionariesWithType(
            "friendPointRewardsMilestone", node => new FriendPointRewardsMilestoneProperties(node, buildings));
}

/// <param name="AllRewardTrackProperties">The tracks in order.</param>
/// <param name="RepeatableTrackCount">How many of the last tracks are repeated when all have been completed.</param>
[BalancePropertyClass("friendPointRewards", IsBaseKey = true)]
public sealed record FriendPointRewardsProperties(
    IReadOnlyList<FriendPointRewardTrackProperties> AllRewardTrackProperties,
    [property: BalanceProperty("repeatableTrackCount")] int RepeatableTrackCount)
    : IPropertyGroup<FriendPointRewardsProperties>
{
    public static FriendPointRewardsProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(
        root.GetPropertyDictionariesWithType(
            "friendPointRewardsTrack", node => new FriendPointRewardTrackProperties(node, properties.BuildingPropertiesList)),
        root.GetPropertyDictionary("friendPointRewards").GetProperty<int>("repeatableTrackCount"));
}
