namespace Harborside.Game.Buildings;

/// <summary>The states of a building. Saved by number.</summary>
public enum BuildingState
{
    /// <summary>Created, but construction hasn't started.</summary>
    Preview = 0,

    Constructing = 1,

    /// <summary>The construction time is over; a click of the player opens the building.</summary>
    WaitingForConstructionFinish = 2,

    /// <summary>In use, also during an upgrade.</summary>
    Normal = 3,

    Demolishing = 4,

    Destroyed = 5,
}
