using Harborside.Game.Ads;

namespace Harborside.Game.Economy;

/// <summary>How a wait may be shortened: what it costs in gold, and which videos are offered for it.</summary>
/// <param name="HalfTimeEnabled">Whether a video may halve the time that is left.</param>
public sealed record SpeedupTerms(
    Balance Balance,
    GoldCostBuckets GoldCostBuckets,
    CurrenciesSpentReason SpentReason,
    BaseVideoAdsManager VideoAdsManager,
    VideoSource SpeedupVideoSource,
    VideoSource HalfTimeVideoSource,
    bool HalfTimeEnabled = false);
