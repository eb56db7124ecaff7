using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Harborside.Game.Foundation;

/// <summary>A JSON object from a server. Reading a value with the wrong type, null or a missing value counts as not found.</summary>
public sealed class MiniJsonDictionary
{
    private MiniJsonDictionary(IReadOnlyDictionary<string, object?> members) => Dictionary = members;

    /// <summary>All members, in the order of the document.</summary>
    public IReadOnlyDictionary<string, object?> Dictionary { get; }

    public static bool TryParseJson(string? text, [NotNullWhen(true)] out MiniJsonDictionary? json)
    {
        json = null;
        if (string.IsNullOrEmpty(text))
            return false;
        try
        {
            return TryCastObject(MiniJson.Parse(text), out json);
        }
        catch (JsonException exception)
        {
            Log.Error($"Failed to deserialize json string. Error: {exception.Message}\r\n{exception.StackTrace}");
            return false;
        }
    }

    public static bool TryCastObject(object? value, [NotNullWhen(true)] out MiniJsonDictionary? json)
    {
        json = value is IReadOnlyDictionary<string, object?> members ? new MiniJsonDictionary(members) : null;
        return json != null;
    }

    public bool TryGetNestedDictionary(string key, [NotNullWhen(true)] out MiniJsonDictionary? json) =>
        TryCastObject(Dictionary.GetValueOrDefault(key), out json);

    public bool TryGetList(string key, [NotNullWhen(true)] out IReadOnlyList<object?>? list) => TryGetValue(key, out list);

    /// <summary>Reads a list of strings. Fails if any element has another type.</summary>
    public bool TryGetList(string key, [NotNullWhen(true)] out IReadOnlyList<string>? list)
    {
        list = TryGetList(key, out IReadOnlyList<object?>? values) && values.All(value => value is string) ? [.. values.Cast<string>()] : null;
        return list != null;
    }

    /// <summary>
    /// Converts whole numbers to any numeric type. Numbers written with a fraction or an exponent aren't converted to whole numbers.
    /// </summary>
    public bool TryGetValue<T>(string key, [MaybeNullWhen(false)] out T value)
    {
        var found = Dictionary.GetValueOrDefault(key);
        var number = found is long whole ? whole : found as double?;
        var converted = Type.GetTypeCode(typeof(T)) switch
        {
            TypeCode.Int32 => found is long and >= int.MinValue and <= int.MaxValue ? (int)(long)found : null,
            TypeCode.Double => number,
            TypeCode.Single => number is >= float.MinValue and <= float.MaxValue ? (float)number : null,
            TypeCode.Decimal => number is > (double)decimal.MinValue and < (double)decimal.MaxValue ? (decimal)number : null,
            _ => found,
        };
        value = converted is T typed ? typed : default;
        return converted is T;
    }

    public T GetValue<T>(string key, T defaultValue) => TryGetValue<T>(key, out var value) ? value : defaultValue;

    /// <summary>Reads an enum value by its name, ignoring case.</summary>
    public bool TryGetEnum<TEnum>(string key, out TEnum value)
        where TEnum : struct, Enum
    {
        value = default;
        return TryGetValue(key, out string? name) && Enum.TryParse(name, ignoreCase: true, out value) && Enum.IsDefined(value);
    }

    public TEnum GetEnum<TEnum>(string key, TEnum defaultValue)
        where TEnum : struct, Enum =>
        TryGetEnum<TEnum>(key, out var value) ? value : defaultValue;
}
