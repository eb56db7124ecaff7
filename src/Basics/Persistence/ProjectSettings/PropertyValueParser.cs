namespace Harborside.Game.Persistence;

/// <summary>Converts texts of a settings file to a type that <see cref="PropertyValueParser"/> can't convert, or from another format.</summary>
public interface IPropertyParser
{
    bool CanParse(Type type);

    /// <param name="values">Converts parts of the value, such as the halves of a pair.</param>
    object Parse(PropertyValueParser values, Type type, string text);
}

/// <summary>
/// Converts the texts of a settings file. They have the format of game data, but can also be colours, and dates are converted to local time.
/// </summary>
/// <param name="customParsers">Take precedence over the usual formats.</param>
public sealed class PropertyValueParser(params IReadOnlyList<IPropertyParser> customParsers)
{
    public object Parse(Type type, string text) =>
        customParsers.First(parser => parser.CanParse(type)) is { } custom ? custom.Parse(this, type, text)
        : type == typeof(DateTime) ? PropertiesParser.Parse<DateTime>(text).ToLocalTime()
        : type != typeof(Colour) ? PropertiesParser.Parse(type, text, Parse)
        : Colour.TryParse(text, out var colour) ? colour
        : System.Drawing.Color.FromName(text) is { IsKnownColor: true } named ? Colour.Hex((uint)named.ToArgb(), named.A / 255f)
        : throw new FormatException($"'{text}' is not a valid HTML color string.");

    public T Parse<T>(string text) => (T)Parse(typeof(T), text);

    public bool TryParse<T>(string text, out string error, out T value) => PropertiesParser.Try(Parse<T>, text, out error, out value);
}
