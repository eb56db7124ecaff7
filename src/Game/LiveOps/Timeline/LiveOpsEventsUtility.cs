using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>How events are named.</summary>
public static class LiveOpsEventsUtility
{
    /// <summary>"−30 %", or only that it is a sale.</summary>
    public static ILocalizedString GetDiscountPercentageText(LiveOpsEvent liveOpsEvent) =>
        liveOpsEvent is IDiscountEvent discount
            ? Localization.Percentage((int)((discount.DiscountMultiplier - 1) * 100))
            : Localization.Key("sale");

    public static ILocalizedString GetEventTitle(LiveOpsEvent liveOpsEvent) =>
        (liveOpsEvent as ILiveOpsEventTitle)?.Title ?? Localization.Key("limited_time_offer");
}
