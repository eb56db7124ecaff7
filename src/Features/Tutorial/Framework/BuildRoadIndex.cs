using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A tile on which the player should build a road in a tutorial.</summary>
public sealed class BuildRoadIndex(GridIndex index)
{
    public GridArea GridArea { get; } = new(index, GridSize.One);

    /// <summary>The preview that the player has drawn there, if any.</summary>
    public RoadPreview? RoadPreview { get; private set; }

    public bool HasBuiltRoadPreview => RoadPreview != null;

    /// <summary>Whether the player has rotated the one-way road. New ones lead to the north-east.</summary>
    public bool HasRotatedRoadPreview =>
        RoadPreview?.RoadLayers.TryGetLayer(RoadType.OneWayRoad, out var layer) == true && layer.MoveDirection != Direction.NE;

    public void SetRoadPreview(RoadPreview? preview) => RoadPreview = preview;

    public bool TryMatchGridIndex(GridIndex gridIndex) => gridIndex == index;
}

/// <summary>The tiles on which the player should build roads in a tutorial, in order.</summary>
public class BuildRoadIndices(params IReadOnlyList<GridIndex> indices)
{
    public IReadOnlyList<BuildRoadIndex> Indices { get; } = [.. indices.Select(index => new BuildRoadIndex(index))];

    /// <summary>The first tile without a preview.</summary>
    public BuildRoadIndex? Next => Indices.FirstOrDefault(index => !index.HasBuiltRoadPreview);

    public BuildRoadIndex First => Indices[0];

    public BuildRoadIndex Last => Indices[^1];

    public bool HasBuiltAllRoads => Next == null;

    /// <summary>Whether the player can build on the whole area.</summary>
    public static bool IsValidArea(IBaseIsland island, GridArea area) =>
        island.CanPlaceGridObject(area, SurfaceType.AnyTypeOfLand, ignoreBuildable: false, ignoreObject: null);

    /// <summary>Finds a free area of a given size, beginning at the back of the island.</summary>
    public static GridArea? FindArea(IBaseIsland island, GridSize size)
    {
        for (var u = 0; u < island.IsometricGrid.Size.U; u++)
        {
            for (var v = 0; v < island.IsometricGrid.Size.V; v++)
            {
                var area = new GridArea(new GridIndex(u, v), size);
                if (IsValidArea(island, area))
                    return area;
            }
        }
        return null;
    }

    public bool TryGetBuildIndex(GridIndex index, [NotNullWhen(true)] out BuildRoadIndex? buildIndex) =>
        (buildIndex = Indices.FirstOrDefault(tile => tile.TryMatchGridIndex(index))) != null;

    public void SetRoadPreview(GridIndex index, RoadPreview? preview)
    {
        if (TryGetBuildIndex(index, out var tile))
            tile.SetRoadPreview(preview);
    }

    public void ClearRoadPreviews()
    {
        foreach (var index in Indices)
            index.SetRoadPreview(null);
    }
}
