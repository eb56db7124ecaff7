using System.Globalization;
using System.Text.Json;

namespace Harborside.Game.Backend;

/// <summary>The fields of a form, in the order in which they were first set.</summary>
public sealed class StringDictionaryBuilder
{
    private readonly OrderedDictionary<string, string> _fields = [];

    public IReadOnlyDictionary<string, string> Fields => _fields;

    public StringDictionaryBuilder SetString(string key, string value)
    {
        _fields[key] = value;
        return this;
    }

    public StringDictionaryBuilder SetJson<T>(string key, T value) => SetString(key, JsonSerializer.Serialize(value));

    public StringDictionaryBuilder SetLong(string key, long value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));
}
