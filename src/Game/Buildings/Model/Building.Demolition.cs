using System.Collections;
using Harborside.Game.Economy;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Buildings;

/// <summary>How a building leaves the island: by demolition or into the warehouse.</summary>
public abstract partial class Building
{
    private CurrencyUpspeedableProcess? _demolishProcess;
    private Routine? _demolishRoutine;

    public virtual bool Movable => BuildingProperties.Movable;

    public virtual bool CanMoveToWarehouse =>
        Movable && State is BuildingState.Normal && !IsUpgrading && Dependencies.BuildingWarehouseManager.VacantUnlockedSlots > 0;

    public virtual bool Destructible => BuildingProperties.Destructible;

    private SpeedupTerms DemolishTerms => CreateTerms(
        Dependencies.GoldCostBucketsProperties.BuildingDemolishBuckets, Dependencies.Reasons.DemolishSpeedup);

    public bool StartDemolishing(bool instant)
    {
        if (!Destructible)
        {
            Log.Error($"This '{BuildingProperties.BaseKey}' cannot be demolished right now!");
            return false;
        }
        if (instant)
            Remove();
        else
            Demolish();
        return true;
    }

    public void CancelDemolish() => _demolishProcess?.Cancel();

    /// <summary>Moves the building to the warehouse, or returns false if <see cref="CanMoveToWarehouse"/> is false.</summary>
    public bool MoveToWarehouse()
    {
        if (!CanMoveToWarehouse)
            return false;
        Remove();
        Dependencies.BuildingWarehouseManager.StoreBuilding(this);
        return true;
    }

    public void BuildFromWarehouse(bool isNewBuilding, int level)
    {
        CurrentLevel = level;
        if (!isNewBuilding)
            FinishConstruction(isNewBuilding);
    }

    /// <summary>Called when the building goes out of use. Also called after loading a building that is being demolished.</summary>
    protected virtual void OnDemolishStarted()
    {
    }

    protected virtual void OnDemolishCompleted()
    {
        State = BuildingState.Destroyed;
        Destroy();
    }

    protected virtual void OnDemolishCancelled() => State = BuildingState.Normal;

    private void Remove()
    {
        StopWork();
        State = BuildingState.Demolishing;
        OnDemolishStarted();
        OnDemolishCompleted();
    }

    private void Demolish()
    {
        StopWork();
        _demolishRoutine = Dependencies.RoutineRunner.BeginRoutine(WaitForDemolition());
    }

    private IEnumerator WaitForDemolition()
    {
        var process = _demolishProcess ??= new CurrencyUpspeedableProcess(
            Dependencies.Timing, BuildingProperties.DemolishDurationSeconds, DemolishTerms);
        State = BuildingState.Demolishing;
        OnDemolishStarted();
        yield return process;
        _demolishProcess = null;
        if (process.Cancelled)
        {
            OnDemolishCancelled();
            yield break;
        }
        if (Dependencies.GameStats != null)
            BuildingAnalyticsEvents.BuildingDemolished(BuildingProperties.BaseKey);
        OnDemolishCompleted();
    }
}
