using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>A reward for friend points. It needs a total of all friend points that the player has ever earned.</summary>
public sealed class FriendPointRewardsMilestone : BaseRewardTrackMilestone
{
    private readonly long _startValue;

    /// <param name="startValue">The total of friend points at which the track begins.</param>
    public FriendPointRewardsMilestone(FriendPointRewardsMilestoneProperties properties, Game game, long startValue)
        : base(properties, game.Balance, game.RewardDistributor) => _startValue = startValue;

    public FriendPointRewardsMilestone(StorageDictionary storage, Game game)
        : base(storage, game.Balance, game.RewardDistributor, game.Properties.BuildingPropertiesList)
    {
    }

    public override CurrencyType CurrencyType => CurrencyType.FriendPoint;

    public override BuildingObtainSource BuildingObtainSource => BuildingObtainSource.FriendPointRewardsTrack;

    public override CurrenciesEarnedReason CurrenciesEarnedReason => CurrenciesEarnedReason.FriendPointReward;

    public override long Milestone => base.Milestone + _startValue;
}
