using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The constructions and upgrades that occupy cranes. Entries whose time is over no longer count.</summary>
internal sealed class CraneBuilds(StorageDictionary storage, Timing timing, string logPrefix = "") : IStorable
{
    private const string BuildingsKey = "Buildings";

    private readonly Dictionary<string, BuildInfo> _builds = storage.GetDictionaryModels(BuildingsKey, node => new BuildInfo(node));

    public event Action? ChangedEvent;

    public (int Total, int Temporary) OccupiedCranes
    {
        get
        {
            var (total, temporary) = (0, 0);
            var now = timing.GameTime;
            foreach (var build in _builds.Values)
            {
                if (build.FinishTime <= now)
                    continue;
                total += build.CraneCount;
                if (build.IsUsingTemporaryCrane)
                    temporary += build.CraneCount;
            }
            return (total, temporary);
        }
    }

    public void Start(string identifier, double finishTime, int craneCount, bool isUsingTemporaryCrane)
    {
        if (_builds.TryGetValue(identifier, out var old))
        {
            Log.Error($"{logPrefix}The building '{identifier}' is already being tracked! The current entry will be replaced (finishTime, craneCount): "
                + $"{old} -> ({finishTime}, {craneCount})");
        }
        _builds[identifier] = new BuildInfo(identifier, finishTime, craneCount, isUsingTemporaryCrane);
        ChangedEvent?.Invoke();
    }

    public void Finish(string identifier)
    {
        if (_builds.Remove(identifier))
            ChangedEvent?.Invoke();
    }

    public StorageDictionary Serialize()
    {
        storage.Set(BuildingsKey, _builds);
        return storage;
    }
}
