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
}

/// <summary>Hides regions of the HUD until this request is withdrawn. Requests are compared by reference.</summary>
public sealed class HUDRegionHideRequest(HUDRegionHideRequestSource source, HUDRegionFlags flags)
{
    public HUDRegionHideRequestSource Source => source;

    public HUDRegionFlags HUDRegionFlags => flags;
}
