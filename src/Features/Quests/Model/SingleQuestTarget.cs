using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>A target whose reward can be collected only once.</summary>
public abstract class SingleQuestTarget : QuestTarget
{
    private const string TargetAmountKey = "TargetAmount";
    private const string RewardKey = "Reward";
    private const string CollectedKey = "CollectedKey";

    private readonly StorageDictionary _storage;
    private readonly VideoMultipliedReward _reward;
    private bool _collected;

    protected SingleQuestTarget(long targetAmount, VideoMultipliedReward reward)
    {
        (_storage, _reward) = (new StorageDictionary(), reward);
        _reward.RewardMultipliedEvent += OnRewardChanged;
        TargetAmount = targetAmount;
    }

    protected SingleQuestTarget(StorageDictionary storage, BaseVideoAdsManager videoAdsManager, VideoSource videoSource)
    {
        _storage = storage;
        _reward = new VideoMultipliedReward(storage.GetStorageDict(RewardKey), videoAdsManager, videoSource);
        _reward.RewardMultipliedEvent += OnRewardChanged;
        _collected = storage.Get(CollectedKey, false);
        TargetAmount = storage.Get(TargetAmountKey, 0L);
    }

    public override long TargetAmount { get; }

    public override VideoMultipliedReward Reward => _reward;

    public override bool Completed => _collected;

    public override Currency Collect()
    {
        _collected = true;
        return Reward.Currency;
    }

    public override StorageDictionary Serialize()
    {
        _storage.Set(TargetAmountKey, TargetAmount);
        _storage.Set(RewardKey, _reward);
        _storage.Set(CollectedKey, _collected);
        return _storage;
    }
}
