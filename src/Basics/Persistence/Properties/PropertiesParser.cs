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

    // Types with a fixed format. Enums, pairs and ranges are handled separately in Parse.
    private static readonly Dictionary<Type, Func<string, object>> Readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => bool.Parse(text),
        [typeof(int)] = text => ParseNumber<int>(text),
        [typeof(long)] = text => ParseNumber<long>(text),
        [typeof(float)] = text => ParseNumber<float>(text),
        [typeof(double)] = text => ParseNumber<double>(text),
        [typeof(decimal)] = text => ParseNumber<decimal>(text),
        [typeof(DateTime)] = text =>
            DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal),
        [typeof(Currency)] = text => Currency.Parse(text),
        [typeof(Currencies)] = Currencies.Parse,
        [typeof(ILocalizedString)] = Localization.Key,
    };

    private static readonly Type[] PairTypes = [typeof(KeyValuePair<,>), typeof(Tuple<,>), typeof(ValueTuple<,>)];

    public static T Parse<T>(string text) => (T)Parse(typeof(T), text);

    public static object Parse(Type type, string text) => Parse(type, text, Parse);

    /// <param name="parseElement">Converts the parts of pairs and ranges.</param>
    internal static object Parse(Type type, string text, Func<Type, string, object> parseElement)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (Readers.TryGetValue(type, out var read))
            return read(text);
        if (type.IsEnum)
            return Enum.Parse(type, text, ignoreCase: true);
        if (IsKind(type, PairTypes))
            return ParsePair(type, text, parseElement);
        if (IsKind(type, typeof(Range<>)))
            return ParseRange(type, text, parseElement);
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

    private static object ParsePair(Type type, string text, Func<Type, string, object> parseElement)
    {
        if (text.Split(KeyValuePairSeparator, StringSplitOptions.RemoveEmptyEntries) is not [var first, var second])
            throw new InvalidCastException($"Cannot parse '{text}' into a '{type.GetFriendlyName()}'");
        var types = type.GetGenericArguments();
        return Activator.CreateInstance(type, parseElement(types[0], first), parseElement(types[1], second))!;
    }

    private static object ParseRange(Type type, string text, Func<Type, string, object> parseElement)
    {
        var ends = text.Split(RangeSeparator, StringSplitOptions.RemoveEmptyEntries);
        var value = type.GetGenericArguments()[0];
        if (ends.Length is not (1 or 2))
            throw new InvalidCastException($"Cannot parse '{text}' into a '{type.Name}' {value.Name}");
        return Activator.CreateInstance(type, parseElement(value, ends[0]), parseElement(value, ends[^1]))!;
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
        text.Trim().Trim('+', '-').Split('.')[0].Split(',') is [{ Length: > 0 and <= 3 } first, .. var groups]
        && first[0] != '0' && groups.All(group => group.Length == 3);

    private static bool IsKind(Type type, params Type[] kinds) => type.IsGenericType && kinds.Contains(type.GetGenericTypeDefinition());
}
