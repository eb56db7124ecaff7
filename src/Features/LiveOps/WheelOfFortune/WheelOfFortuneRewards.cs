using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>The rewards on the wheel, one for each segment. The first segment is at the top.</summary>
public sealed record WheelOfFortuneRewards(IReadOnlyList<Currency> Rewards) : IStorable
{
    private const string RewardsKey = "Rewards";

    public WheelOfFortuneRewards(StorageDictionary storage)
        : this(storage.GetModels(RewardsKey, node => new Currency(node)))
    {
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(RewardsKey, Rewards);
        return storage;
    }
}

/// <summary>A reward that the player has won but not collected.</summary>
/// <param name="Index">Index of the winning segment.</param>
public sealed record WheelOfFortuneReward(int Index, VideoMultipliedReward VideoReward) : IStorable
{
    private const string IndexKey = "Index";
    private const string RewardKey = "Reward";

    public WheelOfFortuneReward(StorageDictionary storage, BaseVideoAdsManager videos)
        : this(
            storage.Get(IndexKey, 0),
            new VideoMultipliedReward(storage.GetStorageDict(RewardKey), videos, VideoSource.DoubleWheelOfFortuneReward))
    {
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(IndexKey, Index);
        storage.Set(RewardKey, VideoReward);
        return storage;
    }
}
