using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

/// <summary>
/// A group of the game data that reports a missing or malformed value and goes on with an empty one, so that a single run finds
/// all faults. It also remembers what was read.
/// </summary>
internal sealed class CheckedGroup(PropertyDictionary group, Action<string, string> report, ISet<string> readKeys)
    : IPropertyDictionary, IPropertyDictionaryRoot
{
    public string BaseKey => group.BaseKey;

    public string? Type => group.Type;

    public bool HasProperty(string key) => group.HasProperty(key);

    public string GetFullKey(string key) => group.GetFullKey(key);

    public T GetProperty<T>(string key) => Read(key, group.GetProperty<T>, (T)Empty(typeof(T))!);

    public T GetOptionalProperty<T>(string key, T defaultValue) => Read(key, name => group.GetOptionalProperty(name, defaultValue), defaultValue);

    public IReadOnlyList<T> GetPropertyList<T>(string key) => Read(key, group.GetPropertyList<T>, []);

    public IReadOnlyList<T> GetOptionalPropertyList<T>(string key) => Read(key, group.GetOptionalPropertyList<T>, []);

    public bool HasNestedPropertyDictionary(string baseKey) => group.HasNestedPropertyDictionary(baseKey);

    public IPropertyDictionary GetPropertyDictionary(string baseKey) =>
        Read(
            baseKey, name => Check((PropertyDictionary)group.GetPropertyDictionary(name)), new CheckedGroup(new PropertyDictionary(), (_, _) => { }, readKeys));

    public T GetNestedPropertyDictionary<T>(string baseKey, Func<IPropertyDictionary, T> converter) => converter(GetPropertyDictionary(baseKey));

    public IReadOnlyList<T> GetAllNestedPropertyDictionariesWithType<T>(string type, Func<IPropertyDictionary, T> converter) =>
        [.. group.Groups.Where(nested => nested.Type == type).Select(nested => converter(Check(nested)))];

    public IReadOnlyList<T> GetPropertyDictionariesWithType<T>(string type, Func<IPropertyDictionary, T> converter) =>
        GetAllNestedPropertyDictionariesWithType(type, converter);

    private static object? Empty(Type type) =>
        type == typeof(string) ? "" : type == typeof(Currencies) ? new Currencies() : type.IsValueType ? Activator.CreateInstance(type) : null;

    private CheckedGroup Check(PropertyDictionary nested) => new(nested, report, readKeys);

    private T Read<T>(string key, Func<string, T> read, T empty)
    {
        readKeys.Add(GetFullKey(key));
        try
        {
            return read(key);
        }
        catch (Exception exception)
        {
            report(GetFullKey(key), exception.Message);
            return empty;
        }
    }
}
