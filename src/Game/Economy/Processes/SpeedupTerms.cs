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
    bool HalfTimeEnabled = false)
{
    /// <summary>What it would have cost not to wait at all. Whoever has begun to wait never pays more.</summary>
    public long HighestGoldCost { get; init; } = long.MaxValue;
}
