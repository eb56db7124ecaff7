using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A building that adds happiness to the island while it is in use and has a road.</summary>
public abstract class HappinessBuilding : Building, IHappinessBuilding
{
    private const string HappinessKey = "happiness";

    private readonly IHappinessBuildingProperties _properties;

    protected HappinessBuilding(
        StorageDictionary storage, IHappinessBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
        BuildingObtainSource obtainSource)
        : base(storage, properties, dependencies, index, obtainSource)
    {
        _properties = properties;
        CurrentHappiness = storage.Get(HappinessKey, 0);
    }

    public int Happiness => CurrentLevel >= 0 && CurrentLevel < _properties.HappinessPerLevel.Count
        ? BoostGrid.ApplyBoostPercentage(_properties.HappinessPerLevel[CurrentLevel], ClampedBoostPercentage)
        : 0;

    public int CurrentHappiness { get; private set; }

    public override void EnterBuildingState()
    {
        base.EnterBuildingState();
        UpdateHappiness();
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(HappinessKey, CurrentHappiness);
        return storage;
    }

    protected override void OnConstructionFinished(bool isNewBuilding)
    {
        UpdateHappiness();
        base.OnConstructionFinished(isNewBuilding);
    }

    protected override void OnUpgradeCompleted(double completionTime, bool instant)
    {
        base.OnUpgradeCompleted(completionTime, instant);
        UpdateHappiness();
    }

    protected override void OnDemolishStarted()
    {
        base.OnDemolishStarted();
        UpdateHappiness();
    }

    protected override void OnDemolishCancelled()
    {
        base.OnDemolishCancelled();
        UpdateHappiness();
    }

    protected override void OnHasRoadChanged()
    {
        base.OnHasRoadChanged();
        UpdateHappiness();
    }

    protected override void OnBoostedPercentageChanged()
    {
        base.OnBoostedPercentageChanged();
        UpdateHappiness();
    }

    private void UpdateHappiness()
    {
        var happiness = HasRoad && State is BuildingState.Normal ? Happiness : 0;
        if (happiness == CurrentHappiness)
            return;
        var change = happiness - CurrentHappiness;
        CurrentHappiness = happiness;
        Island!.IslandState.AddHappiness(change);
        FireStatsChangedEvent(BuildingProperty.Happiness);
    }
}
