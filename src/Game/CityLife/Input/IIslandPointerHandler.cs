namespace Harborside.Game.CityLife;

/// <summary>Who is asked first has the highest number.</summary>
public enum IslandPointerHandlerPriority
{
    IslandIsometricGrid = 0,
    ExpansionManager = 1,
    RoadBuilder = 2,
    BuildingBuilder = 3,
    Balloons = 4,
}

/// <summary>Takes what the player's fingers do on an island, or leaves it to the next: each call returns whether it took it.</summary>
public interface IIslandPointerHandler
{
    IslandPointerHandlerPriority Priority { get; }

    /// <summary>Whether it is also asked while the island is kept from the player's fingers.</summary>
    bool AllowWhileBlocked { get; }

    bool HandlePointerClick(Pointer pointer);

    bool HandlePointerDown(Pointer pointer);

    bool HandlePointerUp(Pointer pointer);

    bool HandleDrag(Pointer pointer);
}
