using System.Collections;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>
/// The construction of a building. A finished building waits for a click of the player, which opens it and brings the experience.
/// </summary>
public abstract partial class Building
{
    private Routine? _constructionRoutine;

    public event Action? ConstructionFinishedEvent;

    /// <summary>Raised when opening the building has brought experience, with the amount and the multiplier that was applied.</summary>
    public event Action<Currency, decimal>? ConstructionRewardEarnedEvent;

    public BuildingUpspeedableProcess? ConstructionUpspeedableProcess { get; private set; }

    public double ConstructionTimeLeft => ConstructionUpspeedableProcess?.TimeLeft ?? BuildingProperties.ConstructionDurationSeconds;

    private SpeedupTerms ConstructionTerms => CreateTerms(
        Dependencies.GoldCostBucketsProperties.BuildingConstructionBuckets, Dependencies.Reasons.ConstructionSpeedup,
        Dependencies.CutTimeInHalfProperties.CutTimeInHalfConstructingEnabled);

    /// <summary>Starts the construction. Called once for a new building, before it is placed on the grid.</summary>
    public void StartConstructing(bool instant, bool useTemporaryCrane)
    {
        if (instant)
        {
            OnConstructionCompleted();
            State = BuildingState.WaitingForConstructionFinish;
            return;
        }
        Construct(useTemporaryCrane);
        if (State is BuildingState.Constructing && Dependencies.CutTimeInHalfProperties.CutTimeInHalfConstructingPopupEnabled)
            OnPressed();
    }

    /// <summary>Restarts the construction time with another duration in seconds.</summary>
    public void OverrideConstructionDuration(double seconds) => ConstructionUpspeedableProcess?.OverrideDuration(seconds);

    public void FinishConstruction(bool isNewBuilding)
    {
        State = BuildingState.Normal;
        OnConstructionFinished(isNewBuilding);
    }

    /// <summary>Called when the building comes into use.</summary>
    /// <param name="isNewBuilding">False if the player owned the building before, for example in the warehouse.</param>
    protected virtual void OnConstructionFinished(bool isNewBuilding)
    {
        if (!isNewBuilding || !BuildingProperties.AwardsConstructionXp(BuildingObtainSource) || Dependencies.XPLevel.HasReachedMaxLevel)
            return;
        var multiplier = Dependencies.Sales.GetXPMultiplier();
        var reward = BuildingProperties.ConstructionReward * multiplier;
        Dependencies.Balance.EarnCurrencies(
            reward, CurrenciesEarnedReason.BuildingConstruction,
            new FlyingCurrenciesData(this, (int)decimal.Round(multiplier), multiplier));
        ConstructionRewardEarnedEvent?.Invoke(reward, multiplier);
    }

    /// <summary>Called when the construction is over, before the player opens the building.</summary>
    protected virtual void OnConstructionCompleted()
    {
        Dependencies.CraneManager.FinishTracking(UniqueIdentifier);
        ConstructionFinishedEvent?.Invoke();
    }

    private void Construct(bool useTemporaryCrane)
    {
        if (BuildingProperties.ConstructionDurationSeconds < 1)
        {
            // A server may have removed the construction time after the construction had begun.
            StopWork();
            State = BuildingState.WaitingForConstructionFinish;
            return;
        }
        _constructionRoutine?.Stop();
        _constructionRoutine = Dependencies.RoutineRunner.BeginRoutine(WaitForConstruction(useTemporaryCrane));
    }

    private IEnumerator WaitForConstruction(bool useTemporaryCrane)
    {
        ConstructionUpspeedableProcess ??= StartCraneWork(
            BuildingProperties.ConstructionDurationSeconds, ConstructionTerms, BuildingProperties.ConstructionCranes, useTemporaryCrane);
        State = BuildingState.Constructing;
        yield return ConstructionUpspeedableProcess;
        OnConstructionCompleted();
        State = BuildingState.WaitingForConstructionFinish;
        ConstructionUpspeedableProcess = null;
    }
}
