using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The game data of something that the game itself adds to an island, such as scenery and signs.</summary>
public interface IAutoPlacedGridTileProperties : IGridTileProperties;

/// <summary>The game data that all copies of a grid object share.</summary>
public interface IGridTileProperties
{
    /// <summary>The key of the grid object in saves and game data.</summary>
    string BaseKey { get; }

    /// <summary>The name of the grid object's pictures.</summary>
    string ViewAssetName { get; }

    /// <summary>The surfaces on which the grid object can be placed.</summary>
    SurfaceType SurfaceType { get; }

    GridSize Size { get; }

    /// <summary>Whether the grid object can also be placed outside the area where the player may build.</summary>
    bool IgnoreBuildableArea { get; }

    bool CanMirror { get; }
}
