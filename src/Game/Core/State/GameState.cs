using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>The totals of all islands, and the time played.</summary>
public sealed class GameState(StorageDictionary storage) : IStorable
{
    private readonly TrackedProperty<int> _globalHappiness = new(storage.Get(nameof(GlobalHappiness), 0));
    private readonly TrackedProperty<int> _globalPopulation = new(storage.Get(nameof(GlobalPopulation), 0));
    private readonly TrackedProperty<int> _globalHousing = new(storage.Get(nameof(GlobalHousing), 0));
    private readonly TrackedProperty<int> _globalEmployees = new(storage.Get(nameof(GlobalEmployees), 0));
    private readonly TrackedProperty<int> _globalJobs = new(storage.Get(nameof(GlobalJobs), 0));
    private readonly TrackedProperty<long> _totalMinutesPlayed = new(storage.Get(nameof(TotalMinutesPlayed), 0L));

    public TrackedPropertyReadOnly<int> GlobalHappiness => _globalHappiness;

    public TrackedPropertyReadOnly<int> GlobalPopulation => _globalPopulation;

    public TrackedPropertyReadOnly<int> GlobalHousing => _globalHousing;

    public TrackedPropertyReadOnly<int> GlobalEmployees => _globalEmployees;

    public TrackedPropertyReadOnly<int> GlobalJobs => _globalJobs;

    public TrackedPropertyReadOnly<long> TotalMinutesPlayed => _totalMinutesPlayed;

    public void AddGlobalHappiness(int amount) => Add(_globalHappiness, amount);

    public void AddGlobalPopulation(int amount) => Add(_globalPopulation, amount);

    public void AddGlobalHousing(int amount) => Add(_globalHousing, amount);

    public void AddGlobalEmployees(int amount) => Add(_globalEmployees, amount);

    public void AddGlobalJobs(int amount) => Add(_globalJobs, amount);

    /// <summary>Takes over totals that were counted anew. Where they differ, something had been lost.</summary>
    public void CorrectGlobalIslandStatsIfNeeded(int population, int housing, int happiness, int employees, int jobs)
    {
        Correct(_globalPopulation, population, "population");
        Correct(_globalHousing, housing, "housing");
        Correct(_globalHappiness, happiness, "happiness");
        Correct(_globalEmployees, employees, "employees");
        Correct(_globalJobs, jobs, "jobs");
    }

    public StorageDictionary Serialize()
    {
        storage.Set(nameof(GlobalHappiness), GlobalHappiness.Value);
        storage.Set(nameof(GlobalPopulation), GlobalPopulation.Value);
        storage.Set(nameof(GlobalHousing), GlobalHousing.Value);
        storage.Set(nameof(GlobalEmployees), GlobalEmployees.Value);
        storage.Set(nameof(GlobalJobs), GlobalJobs.Value);
        storage.Set(nameof(TotalMinutesPlayed), TotalMinutesPlayed.Value);
        return storage;
    }

    private static void Add(TrackedProperty<int> total, int amount) => total.UpdateValue(total.Value + amount);

    private static void Correct(TrackedProperty<int> total, int counted, string name)
    {
        if (total.Value == counted)
            return;
        Log.Error($"Global {name} value is incorrect. Correcting...");
        total.UpdateValue(counted);
    }
}
