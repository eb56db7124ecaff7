using Harborside.Game.UI;

namespace Harborside.Game.Device;

public enum NotificationId
{
    Crash = 0,
    CommercialBuildingsReady = 1,
    ComeBack = 2,
    DailyRewards = 3,
    TreasureChests = 4,
    CurrencyConversionReady = 5,
    PresentsEvent = 6,
    WeeklyChallengesEvent = 7,
    AdventCalendar = 10,
    UseTemporaryCrane = 11,
    CatchingCrooks = 12,
    EventIslandEvent = 13,
    Test = 100,
}

public enum NotificationChannelId
{
    General = 1,
    Profit = 2,
    FreeRewards = 3,
    Events = 4,
}

/// <summary>A notification that is shown while the game is minimised or closed.</summary>
/// <param name="Seconds">The time from now, in seconds. Notifications with a value below 1 are ignored.</param>
public sealed record NotificationData(
    NotificationId NotificationId, NotificationChannelId ChannelId, int Seconds, ILocalizedString Description);
