using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>The weather of an island. Its states belong to the view; this is which one it is, and for how long.</summary>
public sealed class WeatherManager : IStorable
{
    private readonly StorageDictionary _storage;

    public WeatherManager(
        StorageDictionary storage, Timing timing, RoutineRunner routineRunner, PerformanceListener performanceListener,
        WeatherManagerProperties weatherManagerProperties, XPLevel xpLevel)
    {
        _storage = storage;
    }

    public StorageDictionary Serialize() => _storage;
}
