using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// A building that employs people and earns profit, such as a shop or a workshop. This file has the jobs, the other parts the profit.
/// </summary>
public sealed partial class CommercialBuilding : Building, ICommercialBuilding, ICurrencyConversionBuilding
{
    private const string MaxEmployeesKey = "maxEmployees";
    private const string EmployeesKey = "employees";
    private const string ProfitKey = "profit";
    private const string ProfitProcessKey = "ProfitProcess";
    private const string ConversionKey = "CurrencyConversion";
    private const string CollectBehaviourKey = "ProfitCollectBehaviour";
    private const string CollectBehaviourTypeKey = "ProfitBehaviourType";

    private readonly ICommercialBuildingProperties _properties;
    private readonly PeopleMover _staff;
    private readonly Alarm _profitAlarm;

    public CommercialBuilding(
        StorageDictionary storage, ICommercialBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
        BuildingObtainSource obtainSource)
        : base(storage, properties, dependencies, index, obtainSource)
    {
        _properties = properties;
        _staff = new PeopleMover(dependencies, MoveOneEmployee);
        _profitAlarm = new Alarm(dependencies.AlarmScheduler, _ => FinishProfitCycle());
        MaxEmployees = storage.Get(MaxEmployeesKey, 0);
        Employees = storage.Get(EmployeesKey, 0);
        CurrentProfit = storage.GetCurrencies(ProfitKey);
        _profitProcess = storage.GetModelOrDefault(ProfitProcessKey, node => new TimingProcess(node, dependencies.Timing));
        CurrencyConversionProcess = storage.GetModelOrDefault(ConversionKey, node => new CurrencyConversionProcess(
            node, dependencies.Timing, ConversionTerms, dependencies.CurrencyConversionManager));
        ProfitCollectBehaviour = storage.GetModelOrDefault(CollectBehaviourKey, node => ProfitCollectBehaviour.Load(
            storage.GetEnum(CollectBehaviourTypeKey, ProfitCollectBehaviour.BehaviourType.Unknown), node));
        dependencies.PresentsEventManager.StateChangedEvent += OnPresentsEventStateChanged;
        OnPresentsEventStateChanged(dependencies.PresentsEventManager.CurrentState);
    }

    public event Action<int, int>? EmployeeCountChangedEvent;

    public int Employees { get; private set; }

    public int MaxEmployees { get; private set; }

    public override bool CanUpgrade => !IsConverting && base.CanUpgrade;

    public override bool CanMoveToWarehouse => !IsConverting && base.CanMoveToWarehouse;

    public override bool Destructible => !IsConverting && base.Destructible;

    public override void EnterBuildingState()
    {
        base.EnterBuildingState();
        if (State is not BuildingState.Normal)
            return;
        UpdateFigures();
        _staff.Start(Island!);
        if (!IsUpgrading)
            StartEarning();
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(MaxEmployeesKey, MaxEmployees);
        storage.Set(EmployeesKey, Employees);
        storage.Set(ProfitKey, CurrentProfit);
        storage.SetOrRemove(ProfitProcessKey, _profitProcess);
        storage.SetOrRemove(ConversionKey, CurrencyConversionProcess);
        storage.SetOrRemove(CollectBehaviourKey, ProfitCollectBehaviour);
        if (ProfitCollectBehaviour != null)
            storage.SetEnum(CollectBehaviourTypeKey, ProfitCollectBehaviour.ProfitCollectBehaviourType);
        return storage;
    }

    protected override void OnConstructionFinished(bool isNewBuilding)
    {
        UpdateFigures();
        StartEarning();
        _staff.Start(Island!);
        base.OnConstructionFinished(isNewBuilding);
    }

    protected override void OnUpgradeStarted()
    {
        base.OnUpgradeStarted();
        StopEarning();
    }

    protected override void OnUpgradeCompleted(double completionTime, bool instant)
    {
        base.OnUpgradeCompleted(completionTime, instant);
        UpdateFigures();
        BeginProfitCycle(completionTime);
        StartEarning();
    }

    protected override void OnUpgradeCancelled()
    {
        base.OnUpgradeCancelled();
        StartEarning();
    }

    protected override void OnDemolishStarted()
    {
        base.OnDemolishStarted();
        StopEarning();
        CollectAll();
        _staff.Stop();
        SetEmployees(0);
        SetMaxEmployees(0);
    }

    protected override void OnDemolishCompleted()
    {
        base.OnDemolishCompleted();
        Dependencies.PresentsEventManager.StateChangedEvent -= OnPresentsEventStateChanged;
    }

    protected override void OnDemolishCancelled()
    {
        UpdateFigures();
        base.OnDemolishCancelled();
        StartEarning();
        _staff.Start(Island!);
    }

    protected override void OnHasRoadChanged()
    {
        base.OnHasRoadChanged();
        PauseOrResumeAll();
        _staff.Wake();
    }

    protected override void OnBoostedPercentageChanged()
    {
        base.OnBoostedPercentageChanged();
        UpdateFigures();
    }

    private void UpdateFigures()
    {
        var boost = ClampedBoostPercentage;
        CurrentProfit = BoostGrid.ApplyBoostPercentage(_properties.ProfitPerLevel.GetElementClamped(CurrentLevel)!, boost);
        var capacity = BoostGrid.ApplyBoostPercentage(_properties.EmployeesPerLevel.GetElementClamped(CurrentLevel), boost);
        SetMaxEmployees(capacity);
        SetEmployees(Math.Min(Employees, capacity));
    }

    private bool MoveOneEmployee()
    {
        if (!IsActive)
            return false;
        var state = Island!.IslandState;
        var previous = Employees;
        SetEmployees(PeopleMover.GetNextCount(Employees, MaxEmployees, LacksRoad, state.TotalPopulation - state.TotalEmployees));
        return Employees != previous;
    }

    private void SetMaxEmployees(int count)
    {
        if (count == MaxEmployees)
            return;
        var change = count - MaxEmployees;
        MaxEmployees = count;
        Island!.IslandState.AddJobs(change);
        FireStatsChangedEvent(BuildingProperty.Employees);
        _staff.Wake();
    }

    private void SetEmployees(int count)
    {
        if (count == Employees)
            return;
        var change = count - Employees;
        Employees = count;
        PauseOrResumeAll();
        Island!.IslandState.AddEmployees(change);
        FireStatsChangedEvent(BuildingProperty.Employees);
        EmployeeCountChangedEvent?.Invoke(count, change);
    }
}
