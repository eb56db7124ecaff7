using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Target of a daily quest. Its reward is paid in shovels while the player needs them for a rare decoration.</summary>
public sealed class DailyQuestTarget : SingleQuestTarget
{
    private const string ShovelRewardKey = "ShovelReward";
    private const string ShowShovelRewardKey = "ShowShovelReward";

    private readonly BuildingsManager _buildingsManager;
    private readonly VideoMultipliedReward _shovelReward;
    private bool _showShovelReward;

    public DailyQuestTarget(
        BaseVideoAdsManager videoAdsManager, VideoSource videoSource, XPLevel level, BuildingsManager buildingsManager, long targetAmount,
        Currency reward, Currency shovelReward)
        : base(targetAmount, new VideoMultipliedReward(videoAdsManager, reward, 2, videoSource, level))
    {
        _buildingsManager = buildingsManager;
        _shovelReward = new VideoMultipliedReward(videoAdsManager, shovelReward, 2, videoSource, level);
        Follow();
    }

    public DailyQuestTarget(
        StorageDictionary storage, BaseVideoAdsManager videoAdsManager, VideoSource videoSource, BuildingsManager buildingsManager)
        : base(storage, videoAdsManager, videoSource)
    {
        _buildingsManager = buildingsManager;
        _shovelReward = new VideoMultipliedReward(storage.GetStorageDict(ShovelRewardKey), videoAdsManager, videoSource);
        _showShovelReward = storage.Get(ShowShovelRewardKey, false);
        Follow();
    }

    public override VideoMultipliedReward Reward => _showShovelReward ? _shovelReward : base.Reward;

    public override void Release() => _buildingsManager.CanCollectShovelsChangedEvent -= OnCanCollectShovelsChanged;

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(ShovelRewardKey, _shovelReward);
        storage.Set(ShowShovelRewardKey, _showShovelReward);
        return storage;
    }

    private void Follow()
    {
        _shovelReward.RewardMultipliedEvent += OnRewardChanged;
        _buildingsManager.CanCollectShovelsChangedEvent += OnCanCollectShovelsChanged;
        OnCanCollectShovelsChanged();
    }

    // A reward that was collected doesn't change any more.
    private void OnCanCollectShovelsChanged()
    {
        var isShown = _shovelReward.Currency is { IsValid: true, Value: > 0 } && _buildingsManager.CanCollectShovels;
        if (Completed || isShown == _showShovelReward)
            return;
        _showShovelReward = isShown;
        OnRewardChanged();
    }
}
