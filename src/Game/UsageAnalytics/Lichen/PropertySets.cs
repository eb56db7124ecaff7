using Harborside.Game.Persistence;

namespace Harborside.Game.UsageAnalytics;

/// <summary>What a property describes that all events contain.</summary>
public enum LichenUserPropertyType
{
    User = 0,
    Device = 1,
    App = 2,

    /// <summary>The advertisement that has led the player to the game.</summary>
    Campaign = 3,
}

/// <summary>The properties that all events contain. They are saved, and stay until they are removed.</summary>
internal sealed class PropertySets(SaveObject node) : ICanSerialize
{
    private static readonly IReadOnlyList<LichenUserPropertyType> Types = Enum.GetValues<LichenUserPropertyType>();

    private readonly Dictionary<string, object>[] _sets = [.. Types.Select(type => StoredEvent.Read(node, GetKey(type)))];

    public IReadOnlyDictionary<string, object> this[LichenUserPropertyType type] => _sets[(int)type];

    /// <summary>Sets a property. An empty value is ignored.</summary>
    public void Set(LichenUserPropertyType type, string key, object? value)
    {
        // A new dictionary, because events that wait to be sent contain the old one.
        if (StoredEvent.Convert(value) is { } stored)
            _sets[(int)type] = new Dictionary<string, object>(_sets[(int)type]) { [key] = stored };
    }

    public void Remove(LichenUserPropertyType type, string key) =>
        _sets[(int)type] = _sets[(int)type].Where(property => property.Key != key).ToDictionary();

    public SaveObject Serialize() => new(Types.ToDictionary(GetKey, object? (type) => StoredEvent.Write(this[type])));

    private static string GetKey(LichenUserPropertyType type) => $"{type}Properties";
}
