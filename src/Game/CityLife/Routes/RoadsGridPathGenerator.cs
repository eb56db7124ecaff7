using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Creates the paths across a tile, one layer of road at a time.</summary>
internal static class RoadsGridPathGenerator
{
    /// <summary>
    /// Adds a path from each side that agents can enter to each other side that they can leave. If there is none, adds a path that turns
    /// back or ends on the tile.
    /// </summary>
    public static void GeneratePaths(GridIndex index, RoadLayer layer, WalkerPathType type, PathsCache paths)
    {
        var earlierPaths = paths.AllPaths.Count;
        foreach (var entry in DirectionExtensions.OrdinalDirections)
        {
            if (!layer.Connections.GetConnectionInDirection(entry).CanEnter)
                continue;
            var isAdded = false;
            foreach (var exit in DirectionExtensions.OrdinalDirections)
                isAdded |= exit != entry && TryAddPath(entry, exit);
            // Agents can only turn back here, or disappear if even that isn't possible.
            _ = isAdded || TryAddPath(entry, entry) || TryAddPath(entry, Direction.None);
        }
        foreach (var exit in DirectionExtensions.OrdinalDirections)
        {
            if (paths.AllPaths.Count == earlierPaths)
                TryAddPath(Direction.None, exit);
        }

        bool TryAddPath(Direction entry, Direction exit)
        {
            if (RoadPathAssetCollection.GetPathAsset(type, entry, exit) is not { } asset || !CanTake(layer, asset))
                return false;
            paths.Add(new RoadAgentPath(index, asset));
            return true;
        }
    }

    private static bool CanTake(RoadLayer layer, RoadAgentPathAsset asset)
    {
        if (asset.ExitDirection != Direction.None && !CanExit(layer, asset.ExitDirection))
            return false;
        foreach (var side in DirectionExtensions.OrdinalDirections)
        {
            var goesOn = layer.Connections.GetConnectionInDirection(side).ConnectingRoadType != RoadType.None;
            if (goesOn && asset.GetNeighbourType(side) is RoadAgentPathAsset.NeighbourType.Block)
                return false;
        }
        return true;
    }

    /// <summary>
    /// Whether agents can leave on this side. The neighbour may accept them, but nothing leaves a one-way road where it begins.
    /// </summary>
    private static bool CanExit(RoadLayer layer, Direction side) =>
        layer.Connections.GetConnectionInDirection(side).CanExit
        && !(layer.RoadTypeData.IsOneWay && layer.MoveDirection.IsOpposite(side));
}
