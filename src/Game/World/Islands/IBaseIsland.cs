using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>An island of any kind: the player's, a friend's or an event's.</summary>
public interface IBaseIsland
{
    IslandId IslandId { get; }

    ILocalizedString IslandName { get; }

    IsometricGrid IsometricGrid { get; }

    GridObjectCollection GridObjectCollection { get; }

    /// <summary>Whether it is in play; the player's own islands are once they are unlocked.</summary>
    bool IsActive { get; }

    /// <summary>Whether the land is unlocked and the grid has room.</summary>
    /// <param name="ignoreObject">The object that is moving: it doesn't stand in its own way.</param>
    bool CanPlaceGridObject(GridArea area, SurfaceType surfaceType, bool ignoreBuildable, IGridObject? ignoreObject);

    bool IsAreaUnlocked(GridArea area);
}
