namespace Harborside.Game.Social;

/// <summary>The dialogs of all emergencies. The names begin with those of <see cref="FriendEmergencyType"/>.</summary>
public enum FriendEmergenciesDialogType
{
    None = 0,
    CatchingCrooksIntro = 1,
    CatchingCrooksTutorial = 2,
    CatchingCrooksSuccess = 3,
    CatchingCrooksFail = 4,
    TrafficTurmoilIntro = 5,
    TrafficTurmoilTutorial = 6,
    TrafficTurmoilSuccess = 7,
    TrafficTurmoilFail = 8,
    BurningBuildingsIntro = 9,
    BurningBuildingsTutorial = 10,
    BurningBuildingsSuccess = 11,
    BurningBuildingsFail = 12,
}
