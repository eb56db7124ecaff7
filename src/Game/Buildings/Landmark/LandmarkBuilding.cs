using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A building that boosts the buildings around it while it is in use and has a road.</summary>
public sealed class LandmarkBuilding : Building, ILandmarkBuilding
{
    private const string BoostPercentageKey = "CurrentBoostPercentage";
    private const string BoostTilesKey = "CurrentBoostTiles";

    private readonly LandmarkBuildingProperties _properties;

    public LandmarkBuilding(
        StorageDictionary storage, LandmarkBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
        BuildingObtainSource obtainSource)
        : base(storage, properties, dependencies, index, obtainSource)
    {
        _properties = properties;
        BoostPercentage = storage.Get(BoostPercentageKey, properties.BoostPercentagePerLevel.GetElementClamped(CurrentLevel));
        BoostTiles = storage.Get(BoostTilesKey, properties.BoostTilesPerLevel.GetElementClamped(CurrentLevel));
    }

    public int BoostPercentage { get; private set; }

    public int BoostTiles { get; private set; }

    /// <summary>The boosted area, or the last one if the landmark has no boost now.</summary>
    public GridArea BoostedArea { get; private set; }

    /// <summary>The area of a building extended by the given number of tiles on every side.</summary>
    public static GridArea GetBoostArea(GridArea area, int tiles) =>
        new(area.Index + new GridIndex(tiles, tiles), new GridSize(area.Size.U + (2 * tiles), area.Size.V + (2 * tiles)));

    public override void EnterBuildingState()
    {
        base.EnterBuildingState();
        UpdateBoostedArea();
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(BoostPercentageKey, BoostPercentage);
        storage.Set(BoostTilesKey, BoostTiles);
        return storage;
    }

    protected override void OnConstructionFinished(bool isNewBuilding)
    {
        base.OnConstructionFinished(isNewBuilding);
        UpdateFigures();
        UpdateBoostedArea();
    }

    protected override void OnUpgradeCompleted(double completionTime, bool instant)
    {
        base.OnUpgradeCompleted(completionTime, instant);
        UpdateFigures();
        FireStatsChangedEvent(BuildingProperty.BoostReach);
        FireStatsChangedEvent(BuildingProperty.BoostPercentage);
        UpdateBoostedArea();
    }

    protected override void OnDemolishStarted()
    {
        base.OnDemolishStarted();
        UpdateBoostedArea();
    }

    protected override void OnDemolishCancelled()
    {
        base.OnDemolishCancelled();
        UpdateBoostedArea();
    }

    protected override void OnHasRoadChanged()
    {
        base.OnHasRoadChanged();
        UpdateBoostedArea();
    }

    protected override void OnMoved()
    {
        base.OnMoved();
        UpdateBoostedArea();
    }

    private void UpdateFigures()
    {
        BoostTiles = _properties.BoostTilesPerLevel.GetElementClamped(CurrentLevel);
        BoostPercentage = _properties.BoostPercentagePerLevel.GetElementClamped(CurrentLevel);
    }

    private void UpdateBoostedArea()
    {
        if (HasRoad && State is BuildingState.Normal)
        {
            BoostedArea = GetBoostArea(Area, BoostTiles);
            Island!.BoostGrid.SetBoost(UniqueIdentifier, BoostedArea, BoostPercentage);
        }
        else
        {
            Island?.BoostGrid.RemoveBoost(UniqueIdentifier);
        }
    }
}
