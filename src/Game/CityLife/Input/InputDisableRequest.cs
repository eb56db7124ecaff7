namespace Harborside.Game.CityLife;

public enum InputDisableRequestSource
{
    IslandRevealAnimation = 0,
    Tutorial = 1,
    IslandCinematic = 2,
    BuildingBuilder = 3,
    RoadBuilder = 4,
    SplashScreen = 5,
    HUDLevelUp = 6,
    PhotoMode = 7,
    Cheater = 8,
    CatchingCrooksEvent = 9,
    CatchingCrooksIsland = 10,
    TrafficTurmoilEvent = 11,
    TrafficTurmoilIsland = 12,
    BurningBuildingsEvent = 13,
    BurningBuildingsIsland = 14,
    Dialog = 15,
    FriendBuildingRewardPopup = 16,
}

/// <summary>Disables parts of the input while it is registered. Requests with equal values count as one.</summary>
public sealed record InputDisableRequest(InputDisableRequestSource Source, InputHandlerFlags Flags);
