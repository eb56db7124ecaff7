using System.Globalization;
using System.Text.Json;

namespace Harborside.Protocol;

/// <summary>Has texts with keys, such as the profile of a player.</summary>
public interface IStringDictionaryReader
{
    bool TryGetString(string key, out string text);
}

/// <summary>Takes texts with keys, such as the fields of a form.</summary>
public interface IStringDictionaryWriter
{
    void SetString(string key, string text);
}

/// <summary>
/// Writes values as texts and reads them. Reading returns the default if the text is missing or invalid, because it can come from the game of
/// another player.
/// </summary>
public static class StringDictionary
{
    private static readonly CultureInfo Culture = CultureInfo.InvariantCulture;

    public static T SetInt<T>(this T writer, string key, int value)
        where T : IStringDictionaryWriter => writer.Set(key, value.ToString(Culture));

    public static T SetLong<T>(this T writer, string key, long value)
        where T : IStringDictionaryWriter => writer.Set(key, value.ToString(Culture));

    public static T SetFloat<T>(this T writer, string key, float value)
        where T : IStringDictionaryWriter => writer.Set(key, value.ToString(Culture));

    public static T SetDouble<T>(this T writer, string key, double value)
        where T : IStringDictionaryWriter => writer.Set(key, value.ToString(Culture));

    public static T SetDecimal<T>(this T writer, string key, decimal value)
        where T : IStringDictionaryWriter => writer.Set(key, value.ToString(Culture));

    public static T SetBool<T>(this T writer, string key, bool value)
        where T : IStringDictionaryWriter => writer.Set(key, value ? "true" : "false");

    public static T SetDateTime<T>(this T writer, string key, DateTime value)
        where T : IStringDictionaryWriter => writer.SetLong(key, value.ToBinary());

    public static T SetEnum<T>(this T writer, string key, Enum value)
        where T : IStringDictionaryWriter => writer.Set(key, value.ToString("D"));

    public static T SetJson<T>(this T writer, string key, object value)
        where T : IStringDictionaryWriter => writer.Set(key, JsonSerializer.Serialize(value));

    public static T SetList<T, TItem>(this T writer, string key, IEnumerable<TItem> values)
        where T : IStringDictionaryWriter => writer.SetJson(key, values);

    public static T SetDictionary<T, TKey, TValue>(this T writer, string key, IReadOnlyDictionary<TKey, TValue> values)
        where T : IStringDictionaryWriter => writer.SetJson(key, values);

    public static string GetString(this IStringDictionaryReader reader, string key, string defaultValue) =>
        reader.TryGetString(key, out var text) ? text : defaultValue;

    public static int GetInt(this IStringDictionaryReader reader, string key, int defaultValue) => reader.GetNumber(key, defaultValue);

    public static long GetLong(this IStringDictionaryReader reader, string key, long defaultValue) => reader.GetNumber(key, defaultValue);

    public static float GetFloat(this IStringDictionaryReader reader, string key, float defaultValue) => reader.GetNumber(key, defaultValue);

    public static double GetDouble(this IStringDictionaryReader reader, string key, double defaultValue) => reader.GetNumber(key, defaultValue);

    public static decimal GetDecimal(this IStringDictionaryReader reader, string key, decimal defaultValue) => reader.GetNumber(key, defaultValue);

    public static bool GetBool(this IStringDictionaryReader reader, string key, bool defaultValue) =>
        reader.TryGetString(key, out var text) && bool.TryParse(text, out var value) ? value : defaultValue;

    public static DateTime GetDateTime(this IStringDictionaryReader reader, string key, DateTime defaultValue)
    {
        try
        {
            return reader.TryGetString(key, out var text) && long.TryParse(text, Culture, out var value) ? DateTime.FromBinary(value) : defaultValue;
        }
        catch (ArgumentException)
        {
            return defaultValue;
        }
    }

    /// <summary>Reads the name of a value or its number.</summary>
    public static T GetEnum<T>(this IStringDictionaryReader reader, string key, T defaultValue)
        where T : struct, Enum =>
        reader.TryGetString(key, out var text) && Enum.TryParse<T>(text, out var value) ? value : defaultValue;

    public static IReadOnlyList<T> GetList<T>(this IStringDictionaryReader reader, string key) => reader.GetJson<List<T>>(key);

    public static IReadOnlyDictionary<TKey, TValue> GetDictionary<TKey, TValue>(this IStringDictionaryReader reader, string key)
        where TKey : notnull => reader.GetJson<Dictionary<TKey, TValue>>(key);

    private static T Set<T>(this T writer, string key, string text)
        where T : IStringDictionaryWriter
    {
        writer.SetString(key, text);
        return writer;
    }

    private static T GetNumber<T>(this IStringDictionaryReader reader, string key, T defaultValue)
        where T : struct, System.Numerics.INumber<T> =>
        reader.TryGetString(key, out var text) && T.TryParse(text, NumberStyles.Number | NumberStyles.AllowExponent, Culture, out var value)
            ? value
            : defaultValue;

    private static T GetJson<T>(this IStringDictionaryReader reader, string key)
        where T : new()
    {
        try
        {
            return reader.TryGetString(key, out var text) ? JsonSerializer.Deserialize<T>(text) ?? new T() : new T();
        }
        catch (JsonException)
        {
            return new T();
        }
    }
}
