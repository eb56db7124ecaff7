using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>A wheel: a prize for each of its parts, the first one at the top.</summary>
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

/// <summary>What the player has won and not yet taken.</summary>
/// <param name="Index">The part of the wheel that won.</param>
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
