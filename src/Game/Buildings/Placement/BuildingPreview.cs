using System.Numerics;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A building whose position the player is choosing. It is never added to the grid.</summary>
public sealed class BuildingPreview(
    IBuildingProperties buildingProperties, IBuilding? originalBuilding, GridArea area, bool isFlipped, IBuildingBuilderIsland island,
    BuildingSource buildingSource, IBuildingImageData buildingImageData) : IGridObject
{
    public event Action<IGridObject>? MovedEvent;

    public event Action<IGridObject>? FlippedEvent;

    public IBuildingProperties BuildingProperties => buildingProperties;

    IGridTileProperties IGridObject.Properties => buildingProperties;

    /// <summary>The building that is being moved, or null for a new one.</summary>
    public IBuilding? OriginalBuilding => originalBuilding;

    public BuildingSource BuildingSource => buildingSource;

    public IBuildingImageData BuildingImageData => buildingImageData;

    public GridArea Area { get; private set; } = area;

    public bool IsFlipped { get; private set; } = isFlipped;

    public string UniqueIdentifier => "Preview";

    public bool CanPlace => island.CanPlaceBuilding(buildingProperties, Area, buildingProperties.SurfaceType, originalBuilding);

    /// <summary>Whether the building needs a road and would have none here, although the island has roads.</summary>
    public bool LacksRoad =>
        buildingProperties.CheckForRoad && island.GridObjectCollection.Roads.Count > 0 && !island.IsometricGrid.TouchesRoad(Area);

    /// <summary>The key of a text that says why the building can't stand here. The text may name both surfaces.</summary>
    public string PlacementProblem =>
        !island.IsAreaUnlocked(Area) ? "placing_on_foreign_land"
        : WrongSurface is not SurfaceType.None ? "placing_on_wrong_ground"
        : Area.Indices.All(island.IsometricGrid.IsBuildable) ? "placing_on_others" : "placing_nowhere";

    /// <summary>A surface here on which the building can't stand, or none. Cliffs and lava have no surface type.</summary>
    public SurfaceType WrongSurface => Area.Indices.Select(island.IsometricGrid.GetSurfaceType)
        .FirstOrDefault(surface => surface is not SurfaceType.None && !buildingProperties.SurfaceType.Contains(surface));

    /// <summary>The surface that the building needs. If it could use several, one that this island has.</summary>
    public SurfaceType NeededSurface => island.IsometricGrid.SurfaceTypePercentages.Keys
        .Where(surface => buildingProperties.SurfaceType.Contains(surface)).DefaultIfEmpty(buildingProperties.SurfaceType).First();

    /// <summary>The reach of a landmark's boost in tiles; 0 for all other buildings.</summary>
    public int BoostTiles => originalBuilding is LandmarkBuilding landmark
        ? landmark.BoostTiles
        : buildingProperties is ILandmarkBuildingProperties properties ? properties.BoostTilesPerLevel.First() : 0;

    public void MoveTo(GridIndex index)
    {
        if (index == Area.Index)
            return;
        Area = Area with { Index = index };
        MovedEvent?.Invoke(this);
    }

    public void Flip(bool flipped)
    {
        if (!buildingProperties.CanMirror || flipped == IsFlipped)
            return;
        IsFlipped = flipped;
        FlippedEvent?.Invoke(this);
    }

    public void UpdateWithNeighbours()
    {
    }

    public void Destroy()
    {
    }

    public void OnPressDown(Vector2 position)
    {
    }

    public void OnPressUp()
    {
    }

    public void OnPressed()
    {
    }

    public void OnLongPressed()
    {
    }

    public void OnDrag(Vector2 position)
    {
    }

    public StorageDictionary Serialize() => throw new InvalidOperationException("A BuildingPreview should not be serialized!");
}
