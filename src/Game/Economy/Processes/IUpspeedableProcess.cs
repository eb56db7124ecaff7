using Harborside.Game.Ads;

namespace Harborside.Game.Economy;

/// <summary>A wait that the player can shorten with gold or a video.</summary>
public interface IUpspeedableProcess : ITimingProcess
{
    BaseVideoAdsManager VideoAdsManager { get; }

    /// <summary>The price of ending it now; it falls with the time left.</summary>
    Currency UpspeedCost { get; }

    bool CanSpeedUpWithCurrency { get; }

    bool CanSpeedupWithVideo { get; }

    bool CanHalfTimeWithVideo { get; }

    /// <param name="onCompleted">Called when the price was paid and the wait is over.</param>
    void PaidSpeedup(Action? onCompleted = null);

    /// <summary>Whether a video started. Its end brings the wait's end.</summary>
    bool VideoSpeedup();

    /// <summary>Whether a video started. It can be repeated.</summary>
    bool VideoHalfTime();
}
