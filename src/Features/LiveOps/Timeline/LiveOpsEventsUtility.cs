using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Gets and shows the titles of events.</summary>
public static class LiveOpsEventsUtility
{
    /// <summary>Gets the discount, such as "-30 %", or the word "sale" if the event has none.</summary>
    public static ILocalizedString GetDiscountPercentageText(LiveOpsEvent liveOpsEvent) => liveOpsEvent is IDiscountEvent discount
        ? Localization.Percentage((float)(discount.DiscountMultiplier - 1), 0)
        : Localization.Key("sale");

    /// <summary>Gets the valid event that ends first; null if there is none.</summary>
    public static LiveOpsEvent? GetEventWithFirstEndTime(IEnumerable<LiveOpsEvent?> events) =>
        events.Where(static liveOpsEvent => liveOpsEvent is { IsValid: true }).MinBy(static liveOpsEvent => liveOpsEvent!.EndDateTime);

    public static ILocalizedString GetEventTitle(LiveOpsEvent liveOpsEvent) =>
        (liveOpsEvent as ILiveOpsEventTitle)?.Title ?? Localization.Key("limited_time_offer");

    /// <summary>Shows the title of an event and the time until its end.</summary>
    public static void Show(this AnimatedBannerWithTimer banner, LiveOpsEvent liveOpsEvent, bool skipAnimation) =>
        banner.Show(GetEventTitle(liveOpsEvent), liveOpsEvent.EndDateTime, skipAnimation);

    /// <inheritdoc cref="Show(AnimatedBannerWithTimer, LiveOpsEvent, bool)"/>
    public static void Show(this AnimatedBannerWithTimer banner, IGameplayEvent gameplayEvent) =>
        banner.Show(gameplayEvent.Title ?? Localization.Key("limited_time_offer"), gameplayEvent.EndTime, skipAnimation: false);
}
