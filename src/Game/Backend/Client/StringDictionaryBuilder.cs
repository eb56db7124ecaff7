using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The fields of a form, in the order in which they were first set. <see cref="StringDictionary"/> adds values of all types.</summary>
public sealed class StringDictionaryBuilder : IStringDictionaryWriter
{
    private readonly OrderedDictionary<string, string> _fields = [];

    public StringDictionaryBuilder()
    {
    }

    public StringDictionaryBuilder(IReadOnlyDictionary<string, string> fields) => _fields = new(fields);

    public bool IsEmpty => _fields.Count == 0;

    public StringDictionaryBuilder SetString(string key, string value)
    {
        _fields[key] = value;
        return this;
    }

    public bool Remove(string key) => _fields.Remove(key);

    /// <summary>A copy of the fields.</summary>
    public IReadOnlyDictionary<string, string> Build() => new OrderedDictionary<string, string>(_fields);

    void IStringDictionaryWriter.SetString(string key, string text) => SetString(key, text);
}
