using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A tile on which a tutorial asks for a road.</summary>
public sealed class BuildRoadIndex(GridIndex index)
{
    public GridArea GridArea { get; } = new(index, GridSize.One);

    /// <summary>What the player has drawn there.</summary>
    public RoadPreview? RoadPreview { get; private set; }

    public bool HasBuiltRoadPreview => RoadPreview != null;

    /// <summary>Whether a one-way road was turned away from where it heads at first.</summary>
    public bool HasRotatedRoadPreview =>
        RoadPreview?.RoadLayers.TryGetLayer(RoadType.OneWayRoad, out var layer) == true && layer.MoveDirection != Direction.NE;

    public void SetRoadPreview(RoadPreview? preview) => RoadPreview = preview;
}

/// <summary>Tiles on which a tutorial asks for roads, in the order in which they are to be drawn.</summary>
public class BuildRoadIndices(params IReadOnlyList<GridIndex> indices)
{
    public IReadOnlyList<BuildRoadIndex> Indices { get; } = [.. indices.Select(index => new BuildRoadIndex(index))];

    /// <summary>The first one without a road.</summary>
    public BuildRoadIndex? Next => Indices.FirstOrDefault(index => !index.HasBuiltRoadPreview);

    public bool HasRoadPreviews => Indices.Any(index => index.HasBuiltRoadPreview);

    /// <summary>Whether an area is free land of the player.</summary>
    public static bool IsValidArea(IBaseIsland island, GridArea area) =>
        island.CanPlaceGridObject(area, SurfaceType.AnyTypeOfLand, ignoreBuildable: false, ignoreObject: null);

    /// <summary>The first free land of a size, from the back of the island.</summary>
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

    public void SetRoadPreview(GridIndex index, RoadPreview? preview) =>
        Indices.FirstOrDefault(tile => tile.GridArea.Index == index)?.SetRoadPreview(preview);

    public void ClearRoadPreviews()
    {
        foreach (var index in Indices)
            index.SetRoadPreview(null);
    }
}
