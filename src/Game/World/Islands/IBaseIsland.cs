using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>An island of any kind: the player's own, a friend's or an event island.</summary>
public interface IBaseIsland
{
    IslandId IslandId { get; }

    ILocalizedString IslandName { get; }

    IsometricGrid IsometricGrid { get; }

    GridObjectCollection GridObjectCollection { get; }

    /// <summary>Whether the player can use the island. The player's own islands are active once they are unlocked.</summary>
    bool IsActive { get; }

    /// <summary>Whether the land is unlocked, and the object can stand there.</summary>
    /// <param name="ignoreBuildable">Whether the object can also stand on tiles where the player can't build.</param>
    /// <param name="ignoreObject">The object that is being moved; it may overlap its own old position.</param>
    bool CanPlaceGridObject(GridArea area, SurfaceType surfaceType, bool ignoreBuildable, IGridObject? ignoreObject);

    bool IsAreaUnlocked(GridArea area);
}
