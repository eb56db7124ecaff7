namespace Harborside.Game.Popups;

public enum HUDRegionHideRequestSource
{
    WorldMap = 0,
    PresentsEvent = 1,
    PhotoMode = 2,
    HUDVideoButton = 3,
    WeeklyChallengesEvent = 4,
    Popup = 5,
    Cheater = 6,
    IslandCinematic = 7,
    AdventCalendarEvent = 8,
    StarterPack = 9,
    Tutorial = 10,
    BuildingOrRoadEditMode = 11,
    FriendEmergency = 12,
    Dialog = 13,
    BuildingPackSale = 14,
    EventIslandEvent = 15,
    HideLeaderboardsOnWindows = 16,
    HUDCraneOfferButton = 17,
    AnnouncedEvent = 18,
    BuildingLevels = 19,
}

/// <summary>Hides regions until the very same object is withdrawn; another one with the same regions doesn't count.</summary>
public sealed class HUDRegionHideRequest(HUDRegionHideRequestSource source, HUDRegionFlags flags)
{
    public HUDRegionHideRequestSource Source => source;

    public HUDRegionFlags HUDRegionFlags => flags;
}
