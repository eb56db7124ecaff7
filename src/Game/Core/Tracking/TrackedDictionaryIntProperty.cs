namespace Harborside.Game.Core;

/// <summary>Tracked numbers that are found by keys. They begin with 0.</summary>
public sealed class TrackedDictionaryIntProperty(IReadOnlyDictionary<string, int> values)
{
    private readonly Dictionary<string, TrackedIntProperty> _values =
        values.ToDictionary(entry => entry.Key, entry => new TrackedIntProperty(entry.Value));

    public TrackedIntProperty GetValue(string key)
    {
        if (!_values.TryGetValue(key, out var value))
            _values.Add(key, value = new TrackedIntProperty(0));
        return value;
    }

    public Dictionary<string, int> ToDictionary() => _values.ToDictionary(entry => entry.Key, entry => entry.Value.Value);
}
