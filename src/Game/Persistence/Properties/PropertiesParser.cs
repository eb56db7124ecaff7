using System.Globalization;
using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Persistence;

/// <summary>
/// Converts the text of a game-data value to the requested type: numbers such as "-1,000.5", pairs such as "stone,5", ranges such as
/// "10~20", and lists such as "[1,2,3]" or, if the elements contain commas, "[stone,5|wood,7]".
/// </summary>
public static class PropertiesParser
{
    private const char DefaultArraySeparator = ',';
    private const char ObjectArraySeparator = '|';
    private const char KeyValuePairSeparator = ',';
    private const char RangeSeparator = '~';

    // Types with a fixed parser. Enums, pairs and ranges are handled separately in Parse.
    private static readonly Dictionary<Type, Func<string, object>> Readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => ParseBool(text),
        [typeof(int)] = text => ParseInt(text),
        [typeof(long)] = text => ParseLong(text),
        [typeof(float)] = text => ParseFloat(text),
        [typeof(double)] = text => ParseDouble(text),
        [typeof(decimal)] = text => ParseDecimal(text),
        [typeof(DateTime)] = text => ParseDateTime(text),
        [typeof(Currency)] = text => ParseCurrency(text),
        [typeof(Currencies)] = ParseCurrencies,
        [typeof(ILocalizedString)] = Localization.Key,
    };

    private static readonly Type[] PairTypes = [typeof(KeyValuePair<,>), typeof(Tuple<,>), typeof(ValueTuple<,>)];

    public static bool CanParse(Type type) => Readers.ContainsKey(type) || type.IsEnum || IsKind(type, [.. PairTypes, typeof(Range<>)]);

    public static T Parse<T>(string text) => (T)Parse(typeof(T), text);

    public static object Parse(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (Readers.TryGetValue(type, out var read))
            return read(text);
        if (type.IsEnum)
            return Enum.Parse(type, text, ignoreCase: true);
        if (IsKind(type, PairTypes))
            return ParseKeyValuePair(type, text, Parse);
        if (IsKind(type, typeof(Range<>)))
            return ParseRange(type, text);
        throw new NotSupportedException($"Cannot parse property to type: {type.Name}");
    }

    public static IReadOnlyList<T> ParseList<T>(string text) => ParseList(text, Parse<T>, GetListSeparator(typeof(T)));

    public static IReadOnlyList<T> ParseList<T>(string text, Func<string, T> parseElement, char separator)
    {
        var (start, end) = (text.IndexOf('['), text.IndexOf(']'));
        return start >= 0 && end >= start
            ? [.. text[(start + 1)..end].Split(separator, StringSplitOptions.RemoveEmptyEntries).Select(element => parseElement(element.Trim()))]
            : throw new FormatException($"Unable to parse array: {text}");
    }

    /// <summary>Elements that contain commas themselves are separated by "|".</summary>
    public static char GetListSeparator(Type type) =>
        type == typeof(Currency) || type == typeof(Currencies) || IsKind(type, PairTypes) ? ObjectArraySeparator : DefaultArraySeparator;

    public static T ParseEnum<T>(string text)
        where T : struct, Enum =>
        Enum.Parse<T>(text, ignoreCase: true);

    public static bool ParseBool(string text) => bool.Parse(text);

    public static int ParseInt(string text) => ParseNumber<int>(text);

    public static long ParseLong(string text) => ParseNumber<long>(text);

    public static float ParseFloat(string text) => ParseNumber<float>(text);

    public static double ParseDouble(string text) => ParseNumber<double>(text);

    public static decimal ParseDecimal(string text) => ParseNumber<decimal>(text);

    public static DateTime ParseDateTime(string text) =>
        DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);

    public static Currency ParseCurrency(string text) => Currency.Parse(text);

    public static Currencies ParseCurrencies(string text) => Currencies.Parse(text);

    /// <param name="type">Any type of pair.</param>
    /// <param name="parse">Converts the text of each half to its type.</param>
    public static object ParseKeyValuePair(Type type, string text, Func<Type, string, object> parse)
    {
        if (text.Split(KeyValuePairSeparator, StringSplitOptions.RemoveEmptyEntries) is not [var first, var second])
            throw new InvalidCastException($"Cannot parse '{text}' into a '{type.GetFriendlyName()}'");
        var types = type.GetGenericArguments();
        return Activator.CreateInstance(type, parse(types[0], first), parse(types[1], second))!;
    }

    public static object ParseRange(Type type, string text)
    {
        var ends = text.Split(RangeSeparator, StringSplitOptions.RemoveEmptyEntries);
        var value = type.GetGenericArguments()[0];
        if (ends.Length is not (1 or 2))
            throw new InvalidCastException($"Cannot parse '{text}' into a '{type.Name}' {value.Name}");
        return Activator.CreateInstance(type, Parse(value, ends[0]), Parse(value, ends[^1]))!;
    }

    public static IReadOnlyList<string> ParseStringList(string text) => ParseList<string>(text);

    public static bool TryParse<T>(string text, out string error, out T value) => Try(Parse<T>, text, out error, out value);

    public static bool TryParseList<T>(string text, out string error, out IReadOnlyList<T> value) => Try(ParseList<T>, text, out error, out value);

    internal static bool Try<T>(Func<string, T> parse, string text, out string error, out T value)
    {
        try
        {
            (value, error) = (parse(text), "");
            return true;
        }
        catch (Exception exception)
        {
            (value, error) = (default!, exception.Message);
            return false;
        }
    }

    private static T ParseNumber<T>(string text)
        where T : INumberBase<T>
    {
        if (text.Contains(',') && !SeparatesThousands(text))
            throw new FormatException($"The input string '{text}' has a comma that doesn't separate thousands.");
        var number = T.Parse(text, NumberStyles.Number, CultureInfo.InvariantCulture);
        return T.IsFinite(number) ? number : throw new OverflowException($"'{text}' is not a finite number");
    }

    // .NET ignores commas wherever they are, so it would read "1,2" as 12 and "0,015" as 15.
    private static bool SeparatesThousands(string text) =>
        text.Trim().TrimStart('+', '-').Split('.')[0].Split(',') is [{ Length: > 0 and <= 3 } first, .. var groups]
        && first[0] != '0' && groups.All(group => group.Length == 3);

    private static bool IsKind(Type type, params Type[] kinds) => type.IsGenericType && kinds.Contains(type.GetGenericTypeDefinition());
}
