namespace Harborside.Game.Popups;

/// <summary>What the town lacks most.</summary>
public enum WarningState
{
    None = 0,
    NotEnoughHappiness = 1,
    NotEnoughCitizens = 2,
    RoomForHousing = 3,
    RoomForJobs = 4,
}
