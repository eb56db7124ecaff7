namespace Harborside.Game.LiveOps;

/// <summary>Types of timed events. The numbers are stored in saves.</summary>
public enum LiveOpsEventType
{
    Unknown = -1,
    SingleIAP = 0,
    MultiCurrencyIAP = 1,
    Expansion = 2,
    Island = 3,
    Building = 4,
    ExtraXP = 5,
    Upgrade = 6,
    CurrencyExchange = 7,
    Presents = 9,
    WeeklyChallenges = 10,
    Announcement = 11,
    AdventCalendar = 13,
    BuildingPackSale = 16,
    EventIsland = 17,
}
