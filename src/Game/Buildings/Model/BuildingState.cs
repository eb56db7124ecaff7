namespace Harborside.Game.Buildings;

/// <summary>The life of a building. Saved by number.</summary>
public enum BuildingState
{
    /// <summary>Made, but not yet begun.</summary>
    Preview = 0,

    Constructing = 1,

    /// <summary>Done; the player's tap opens it.</summary>
    WaitingForConstructionFinish = 2,

    /// <summary>In use. Upgrades don't change that.</summary>
    Normal = 3,

    Demolishing = 4,

    Destroyed = 5,
}
