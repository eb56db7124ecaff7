namespace Harborside.Game.Social;

/// <summary>What can happen on somebody's islands. Players tell each other these names.</summary>
public enum FriendEmergencyType
{
    CatchingCrooks = 0,
    TrafficTurmoil = 1,
    BurningBuildings = 2,
}
