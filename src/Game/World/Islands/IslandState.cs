using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The totals of an island. Buildings update them by adding the changes.</summary>
public class IslandState(StorageDictionary storage, string islandName) : IStorable
{
    public event Action? StateChangedEvent;

    public int Happiness { get; set; } = storage.Get(nameof(Happiness), 0);

    public int Population { get; set; } = storage.Get(nameof(Population), 0);

    public int Housing { get; set; } = storage.Get(nameof(Housing), 0);

    public int Employees { get; set; } = storage.Get(nameof(Employees), 0);

    public int Jobs { get; set; } = storage.Get(nameof(Jobs), 0);

    public IslandStats Stats => new(Population, Housing, Happiness, Employees, Jobs);

    /// <summary>The happiness that affects the people of this island.</summary>
    public virtual int TotalHappiness => Happiness;

    public virtual int TotalPopulation => Population;

    public virtual int TotalEmployees => Employees;

    public virtual void AddPopulation(int amount)
    {
        Population += amount;
        StateChangedEvent?.Invoke();
    }

    public virtual void AddHousing(int amount)
    {
        Housing += amount;
        StateChangedEvent?.Invoke();
    }

    public virtual void AddHappiness(int amount)
    {
        Happiness += amount;
        StateChangedEvent?.Invoke();
    }

    public virtual void AddEmployees(int amount)
    {
        Employees += amount;
        StateChangedEvent?.Invoke();
    }

    public virtual void AddJobs(int amount)
    {
        Jobs += amount;
        StateChangedEvent?.Invoke();
    }

    /// <param name="sign">1 for a building that comes to the island, -1 for one that leaves it.</param>
    public void Add(IslandStats stats, int sign)
    {
        AddPopulation(sign * stats.Population);
        AddHousing(sign * stats.Housing);
        AddHappiness(sign * stats.Happiness);
        AddEmployees(sign * stats.Employees);
        AddJobs(sign * stats.Jobs);
    }

    /// <summary>Replaces the totals with newly calculated values, and logs an error for each that was different.</summary>
    public void CorrectIslandStatsIfNeeded(IslandStats stats)
    {
        Population = Correct(Population, stats.Population, "population");
        Housing = Correct(Housing, stats.Housing, "housing");
        Happiness = Correct(Happiness, stats.Happiness, "happiness");
        Employees = Correct(Employees, stats.Employees, "employees");
        Jobs = Correct(Jobs, stats.Jobs, "jobs");
        StateChangedEvent?.Invoke();
    }

    public StorageDictionary Serialize()
    {
        storage.Set(nameof(Happiness), Happiness);
        storage.Set(nameof(Population), Population);
        storage.Set(nameof(Housing), Housing);
        storage.Set(nameof(Employees), Employees);
        storage.Set(nameof(Jobs), Jobs);
        return storage;
    }

    private int Correct(int oldValue, int newValue, string name)
    {
        if (oldValue != newValue)
            Log.Error($"{islandName} {name} value is incorrect. Correcting...");
        return newValue;
    }
}
