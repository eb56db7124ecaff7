using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>The content of an opened chest, saved until the player takes it. A video can double the currencies once.</summary>
public sealed class TreasureChestRewards : IStorable
{
    public const decimal Multiplier = 2;

    private const string TreasureChestTypeKey = "TreasureChestType";
    private const string RewardKey = "Reward";
    private const string IsDoubledKey = "IsDoubled";

    public TreasureChestRewards(TreasureChestType type) => (TreasureChestType, Reward) = (type, new Reward());

    public TreasureChestRewards(StorageDictionary storage, IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        TreasureChestType = storage.GetEnum(TreasureChestTypeKey, TreasureChestType.Wooden);
        Reward = new Reward(storage.GetStorageDict(RewardKey), buildings);
        IsDoubled = storage.Get(IsDoubledKey, false);
    }

    public event Action? RewardsDoubledEvent;

    public TreasureChestType TreasureChestType { get; }

    public Reward Reward { get; }

    public bool IsDoubled { get; private set; }

    /// <summary>Shows a video that doubles the currencies. Returns whether the video has started.</summary>
    public bool MultiplyRewardsWithVideo(BaseAdsManager videos)
    {
        if (IsDoubled)
        {
            Log.Error("Cannot multiply chest rewards with video, as it is already multiplied!");
            return false;
        }
        return videos.ShowAd(
            isWatched =>
            {
                if (isWatched)
                    DoubleRewards();
            },
            VideoSource.DoubleWoodenChestReward);
    }

    public void DoubleRewards()
    {
        if (IsDoubled)
            return;
        Reward.MultiplyCurrencies(Multiplier);
        IsDoubled = true;
        RewardsDoubledEvent?.Invoke();
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.SetEnum(TreasureChestTypeKey, TreasureChestType);
        storage.Set(RewardKey, Reward);
        storage.Set(IsDoubledKey, IsDoubled);
        return storage;
    }
}
