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
    EventIslandEvent = 13,
}

public enum NotificationChannelId
{
    General = 1,
    Profit = 2,
    FreeRewards = 3,
    Events = 4,
}

/// <summary>A message that reaches the player while the game is closed.</summary>
/// <param name="Seconds">From now. What is due in less than a second is dropped.</param>
public sealed record NotificationData(
    NotificationId NotificationId, NotificationChannelId ChannelId, int Seconds, ILocalizedString Description);
