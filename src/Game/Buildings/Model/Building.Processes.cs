using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>
/// The processes of a building: construction, upgrade and demolition. At most one runs. They are saved and continue after loading.
/// </summary>
public abstract partial class Building
{
    private const string ConstructionProcessKey = "ConstructionUpspeedableProcess";
    private const string DemolishProcessKey = "DemolishUpspeedableProcess";
    private const string UpgradeProcessKey = "UpgradeUpspeedableProcess";

    // The construction or upgrade that occupies cranes.
    private BuildingUpspeedableProcess? CraneWork => ConstructionUpspeedableProcess ?? UpgradeUpspeedableProcess;

    private protected SpeedupTerms CreateTerms(
        GoldCostBuckets buckets, SpeedupReasons reasons, bool halfTimeEnabled = false) =>
        new(
            Dependencies.Balance, buckets, reasons.Gold, Dependencies.VideoAds2Manager, reasons.Video, reasons.HalfTimeVideo, halfTimeEnabled);

    // If the save lacks the process for the current state, an empty node makes a process that is already over.
    private void LoadProcesses(StorageDictionary storage)
    {
        if (State is BuildingState.Demolishing)
        {
            _demolishProcess = new CurrencyUpspeedableProcess(
                storage.GetStorageDict(DemolishProcessKey), Dependencies.Timing, DemolishTerms);
        }
        if (State is BuildingState.Constructing)
        {
            ConstructionUpspeedableProcess = new BuildingUpspeedableProcess(
                storage.GetStorageDict(ConstructionProcessKey), Dependencies.Timing, ConstructionTerms);
        }
        UpgradeUpspeedableProcess = storage.GetModelOrDefault(
            UpgradeProcessKey, node => new BuildingUpspeedableProcess(node, Dependencies.Timing, UpgradeTerms));
    }

    private void SaveProcesses(StorageDictionary storage)
    {
        storage.SetOrRemove(ConstructionProcessKey, ConstructionUpspeedableProcess);
        storage.SetOrRemove(DemolishProcessKey, _demolishProcess);
        storage.SetOrRemove(UpgradeProcessKey, UpgradeUpspeedableProcess);
    }

    private BuildingUpspeedableProcess StartCraneWork(double seconds, SpeedupTerms terms, int craneCount, bool useTemporaryCrane)
    {
        var process = new BuildingUpspeedableProcess(Dependencies.Timing, seconds, terms, useTemporaryCrane);
        Dependencies.CraneManager.StartTracking(UniqueIdentifier, process.EndTime, craneCount, useTemporaryCrane);
        return process;
    }

    /// <summary>Stops all processes, so that none can finish afterwards, and releases their cranes.</summary>
    private void StopWork()
    {
        _constructionRoutine?.Stop();
        _upgradeRoutine?.Stop();
        _demolishRoutine?.Stop();
        ConstructionUpspeedableProcess = null;
        UpgradeUpspeedableProcess = null;
        Dependencies.CraneManager.FinishTracking(UniqueIdentifier);
    }
}
