namespace Harborside.Game.Social;

/// <summary>The kinds of emergencies. The names are sent to other players as visiting flags, so they must not change.</summary>
public enum FriendEmergencyType
{
    CatchingCrooks = 0,
    TrafficTurmoil = 1,
    BurningBuildings = 2,
}
