using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A residential building. People move in while there is more happiness than people.</summary>
public sealed class ResidentialBuilding : Building, IResidentialBuilding
{
    private const string PeopleKey = "people";
    private const string MaxPeopleKey = "maxPeople";

    private readonly IResidentialBuildingProperties _properties;
    private readonly PeopleMover _residents;

    public ResidentialBuilding(
        StorageDictionary storage, IResidentialBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
        BuildingObtainSource obtainSource)
        : base(storage, properties, dependencies, index, obtainSource)
    {
        _properties = properties;
        _residents = new PeopleMover(dependencies, MoveOneResident);
        People = storage.Get(PeopleKey, 0);
        MaxPeople = storage.Get(MaxPeopleKey, 0);
    }

    public event Action<int, int>? CitizenCountChangedEvent;

    public int People { get; private set; }

    public int MaxPeople { get; private set; }

    public override void EnterBuildingState()
    {
        base.EnterBuildingState();
        if (State is not BuildingState.Normal)
            return;
        UpdateCapacity();
        _residents.Start(Island!);
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(PeopleKey, People);
        storage.Set(MaxPeopleKey, MaxPeople);
        return storage;
    }

    protected override void OnConstructionFinished(bool isNewBuilding)
    {
        UpdateCapacity();
        base.OnConstructionFinished(isNewBuilding);
        _residents.Start(Island!);
    }

    protected override void OnUpgradeCompleted(double completionTime, bool instant)
    {
        base.OnUpgradeCompleted(completionTime, instant);
        UpdateCapacity();
    }

    protected override void OnDemolishStarted()
    {
        base.OnDemolishStarted();
        _residents.Stop();
        SetPeople(0);
        SetMaxPeople(0);
    }

    protected override void OnDemolishCancelled()
    {
        UpdateCapacity();
        base.OnDemolishCancelled();
        _residents.Start(Island!);
    }

    protected override void OnHasRoadChanged()
    {
        base.OnHasRoadChanged();
        _residents.Wake();
    }

    protected override void OnBoostedPercentageChanged()
    {
        base.OnBoostedPercentageChanged();
        UpdateCapacity();
    }

    private void UpdateCapacity()
    {
        var capacity = BoostGrid.ApplyBoostPercentage(_properties.PeoplePerLevel.GetElementClamped(CurrentLevel), ClampedBoostPercentage);
        SetMaxPeople(capacity);
        SetPeople(Math.Min(People, capacity));
    }

    // Happiness is shared by all islands, but each island compares it only with its own population.
    private bool MoveOneResident()
    {
        if (!IsActive)
            return false;
        var state = Island!.IslandState;
        var previous = People;
        SetPeople(PeopleMover.GetNextCount(People, MaxPeople, LacksRoad, state.TotalHappiness - state.Population));
        return People != previous;
    }

    private void SetMaxPeople(int count)
    {
        if (count == MaxPeople)
            return;
        var change = count - MaxPeople;
        MaxPeople = count;
        Island!.IslandState.AddHousing(change);
        FireStatsChangedEvent(BuildingProperty.People);
        _residents.Wake();
    }

    private void SetPeople(int count)
    {
        if (count == People)
            return;
        var change = count - People;
        People = count;
        Island!.IslandState.AddPopulation(change);
        FireStatsChangedEvent(BuildingProperty.People);
        CitizenCountChangedEvent?.Invoke(count, change);
    }
}
