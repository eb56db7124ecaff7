using Harborside.Game.Ads;

namespace Harborside.Game.Economy;

/// <summary>How the player can shorten a process: the prices in gold, and the videos.</summary>
/// <param name="HalfTimeEnabled">Whether a video can halve the time left.</param>
public sealed record SpeedupTerms(
    Balance Balance,
    GoldCostBuckets GoldCostBuckets,
    CurrenciesSpentReason SpentReason,
    BaseVideoAdsManager VideoAdsManager,
    VideoSource SpeedupVideoSource,
    VideoSource HalfTimeVideoSource,
    bool HalfTimeEnabled = false)
{
    /// <summary>The upper limit of the price: what the same thing would have cost without waiting.</summary>
    public long MaxGoldCost { get; init; } = long.MaxValue;
}
