namespace Harborside.Game.Persistence;

/// <summary>Converts the text of a setting to certain types.</summary>
public interface IPropertyParser
{
    bool CanParse(Type type);

    /// <param name="values">Converts parts of the value, such as the halves of a pair.</param>
    object Parse(PropertyValueParser values, Type type, string text);
}

/// <summary>
/// Converts the texts of a settings file. They have the format of game data, but can also be colours, and dates are converted to local time.
/// </summary>
/// <param name="customParsers">Parsers for other types, or other formats of the same types.</param>
public sealed class PropertyValueParser(params IReadOnlyList<IPropertyParser> customParsers)
{
    private readonly IReadOnlyList<IPropertyParser> _parsers =
        [.. customParsers, new DateTimeParser(), new ColorParser(), new KeyValuePairParser(), new GameDataParser()];

    public IPropertyParser GetParser(Type type) =>
        _parsers.First(parser => parser.CanParse(type)) ?? throw new NotSupportedException($"Cannot parse property to type: {type.Name}");

    public object Parse(Type type, string text) => GetParser(type).Parse(this, type, text);

    public T Parse<T>(string text) => (T)Parse(typeof(T), text);

    public bool TryParse<T>(string text, out string error, out T value) => PropertiesParser.Try(Parse<T>, text, out error, out value);

    private sealed class DateTimeParser : IPropertyParser
    {
        public bool CanParse(Type type) => type == typeof(DateTime);

        public object Parse(PropertyValueParser values, Type type, string text) => PropertiesParser.ParseDateTime(text).ToLocalTime();
    }

    private sealed class ColorParser : IPropertyParser
    {
        public bool CanParse(Type type) => type == typeof(Colour);

        public object Parse(PropertyValueParser values, Type type, string text) =>
            Colour.TryParse(text, out var colour) ? colour : throw new FormatException($"'{text}' is not a valid HTML color string.");
    }

    private sealed class KeyValuePairParser : IPropertyParser
    {
        public bool CanParse(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>);

        public object Parse(PropertyValueParser values, Type type, string text) => PropertiesParser.ParseKeyValuePair(type, text, values.Parse);
    }

    private sealed class GameDataParser : IPropertyParser
    {
        public bool CanParse(Type type) => PropertiesParser.CanParse(type);

        public object Parse(PropertyValueParser values, Type type, string text) => PropertiesParser.Parse(type, text);
    }
}
