using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Target of a weekly challenge. The player gets the full reward without a video, and laps in addition.</summary>
public sealed class WeeklyChallengeQuestTarget : SingleQuestTarget
{
    private const string EventRewardKey = "EventReward";
    private const VideoSource Source = VideoSource.DoubleWeeklyChallengeReward;

    public WeeklyChallengeQuestTarget(
        BaseVideoAdsManager videoAdsManager, XPLevel level, long targetAmount, Currency reward, long eventReward)
        : base(targetAmount, new VideoMultipliedReward(videoAdsManager, reward, 2, Source, level, isMultiplied: true)) =>
        EventReward = new Currency(CurrencyType.WeeklyChallengeEventScore, eventReward);

    public WeeklyChallengeQuestTarget(StorageDictionary storage, BaseVideoAdsManager videoAdsManager)
        : base(storage, videoAdsManager, Source) =>
        EventReward = storage.GetCurrency(EventRewardKey);

    public Currency EventReward { get; }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(EventRewardKey, EventReward);
        return storage;
    }
}
