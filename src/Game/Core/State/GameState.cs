using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>The totals of all islands, and the time played.</summary>
public sealed class GameState(StorageDictionary storage) : IStorable
{
    private readonly TrackedProperty<int> _globalPopulation = new(storage.Get("GlobalPopulation", 0));
    private readonly TrackedProperty<int> _globalHappiness = new(storage.Get("GlobalHappiness", 0));
    private readonly TrackedProperty<int> _globalJobs = new(storage.Get("GlobalJobs", 0));
    private readonly TrackedProperty<long> _totalMinutesPlayed = new(storage.Get("TotalMinutesPlayed", 0L));

    public TrackedPropertyReadOnly<int> GlobalPopulation => _globalPopulation;

    public TrackedPropertyReadOnly<int> GlobalHappiness => _globalHappiness;

    public TrackedPropertyReadOnly<int> GlobalJobs => _globalJobs;

    public TrackedPropertyReadOnly<long> TotalMinutesPlayed => _totalMinutesPlayed;

    public StorageDictionary Serialize()
    {
        storage.Set("GlobalPopulation", _globalPopulation.Value);
        storage.Set("GlobalHappiness", _globalHappiness.Value);
        storage.Set("GlobalJobs", _globalJobs.Value);
        storage.Set("TotalMinutesPlayed", _totalMinutesPlayed.Value);
        return storage;
    }
}
