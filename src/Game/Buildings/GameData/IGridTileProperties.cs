using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The game data that all copies of a grid object share.</summary>
public interface IGridTileProperties
{
    /// <summary>Its name in saves and game data.</summary>
    string BaseKey { get; }

    /// <summary>The name of its pictures.</summary>
    string ViewAssetName { get; }

    /// <summary>The surfaces on which it may stand.</summary>
    SurfaceType SurfaceType { get; }

    GridSize Size { get; }

    /// <summary>Whether it may also stand where the player can't build.</summary>
    bool IgnoreBuildableArea { get; }

    bool CanMirror { get; }

    /// <summary>Makes one of these, which doesn't stand anywhere yet.</summary>
    /// <param name="storage">An empty node for a new one.</param>
    /// <param name="source">For a building whose node doesn't tell how the player came by it.</param>
    IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies);
}
