namespace Harborside.Game.CityLife;

/// <summary>The order in which the handlers receive input, beginning with the highest number.</summary>
public enum IslandPointerHandlerPriority
{
    IslandIsometricGrid = 0,
    ExpansionManager = 1,
    RoadBuilder = 2,
    BuildingBuilder = 3,
}

/// <summary>Receives input on an island. Each method returns whether it has used the input; if not, the next handler receives it.</summary>
public interface IIslandPointerHandler
{
    IslandPointerHandlerPriority Priority { get; }

    /// <summary>Whether the handler also receives input while the input of the island is disabled.</summary>
    bool AllowWhileBlocked { get; }

    /// <summary>Whether the second half of a double click is a click of its own.</summary>
    bool TakesDoubleClicks => false;

    bool HandlePointerClick(Pointer pointer);

    bool HandlePointerDown(Pointer pointer);

    bool HandlePointerUp(Pointer pointer);

    bool HandleDrag(Pointer pointer);
}
