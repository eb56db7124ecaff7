using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Finds the ways that agents can take across a tile, one layer of road at a time.</summary>
internal static class RoadsGridPathGenerator
{
    /// <summary>Adds a way from each side that can be entered to each that can be left; where there is none, the next best.</summary>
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
            // Turn back, or else vanish.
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
            if (goesOn && asset.BlockedDirections.HasFlag(side))
                return false;
        }
        return true;
    }

    /// <summary>The neighbour may take the traffic, but a one-way road doesn't let anybody out where it begins.</summary>
    private static bool CanExit(RoadLayer layer, Direction side) =>
        layer.Connections.GetConnectionInDirection(side).CanExit
        && !(layer.RoadTypeData.IsOneWay && side == layer.MoveDirection.Opposite());
}
