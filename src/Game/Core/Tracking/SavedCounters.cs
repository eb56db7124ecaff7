using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>Tracked values that are saved in one node, each under its own key.</summary>
public sealed class SavedCounters(StorageDictionary storage) : IStorable
{
    private readonly List<Action> _writes = [];

    public TrackedIntProperty Int(string key)
    {
        var counter = new TrackedIntProperty(storage.Get(key, 0));
        _writes.Add(() => storage.Set(key, counter.Value));
        return counter;
    }

    public TrackedLongProperty Long(string key)
    {
        var counter = new TrackedLongProperty(storage.Get(key, 0L));
        _writes.Add(() => storage.Set(key, counter.Value));
        return counter;
    }

    public TrackedCurrenciesProperty Currencies(string key)
    {
        var counter = new TrackedCurrenciesProperty(storage.GetCurrencies(key));
        _writes.Add(() => storage.Set(key, counter.Value));
        return counter;
    }

    public TrackedDictionaryIntProperty DictionaryInt(string key)
    {
        var counters = new TrackedDictionaryIntProperty(storage.GetDictionary<int>(key));
        _writes.Add(() => storage.Set(key, counters.ToDictionary()));
        return counters;
    }

    public StorageDictionary Serialize()
    {
        _writes.ForEach(write => write());
        return storage;
    }
}
