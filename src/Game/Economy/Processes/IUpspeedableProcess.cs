using Harborside.Game.Ads;

namespace Harborside.Game.Economy;

/// <summary>A process that the player can shorten with gold or a video.</summary>
public interface IUpspeedableProcess : ITimingProcess
{
    BaseVideoAdsManager VideoAdsManager { get; }

    /// <summary>The price of finishing the process now. It decreases with the time left.</summary>
    Currency UpspeedCost { get; }

    bool CanSpeedUpWithCurrency { get; }

    bool CanSpeedupWithVideo { get; }

    bool CanHalfTimeWithVideo { get; }

    /// <param name="onCompleted">Called when the price has been paid and the process is finished.</param>
    void PaidSpeedup(Action? onCompleted = null);

    /// <summary>Finishes the process at no cost, unless it was already shortened this way.</summary>
    void FreeSpeedup();

    /// <summary>Shows a video that finishes the process. Returns whether the video has started.</summary>
    bool VideoSpeedup();

    /// <summary>Shows a video that halves the time left. Can be used repeatedly. Returns whether the video has started.</summary>
    bool VideoHalfTime();
}
