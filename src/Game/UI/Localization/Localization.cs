using System.Globalization;

namespace Harborside.Game.UI;

/// <summary>Makes the texts that the player reads.</summary>
public static class Localization
{
    private static readonly Culture English = new("English", "en");

    public static IReadOnlyList<Culture> AvailableCultures { get; } = [English];

    /// <summary>The one that suits the device best.</summary>
    public static Culture CachedDefaultCulture => English;

    public static Culture CurrentCulture { get; set; } = English;

    /// <summary>The translation of a key; the key itself while there is none.</summary>
    public static ILocalizedString Key(string key) => new RawKeyString(key);

    public static ILocalizedString Integer(long number) => new RawLongString(number);

    /// <summary>Puts the arguments into the places {0}, {1}, ... of the format.</summary>
    public static ILocalizedString Format(ILocalizedString format, params IReadOnlyList<ILocalizedString> arguments) => new FormatString(format, arguments);

    private sealed record RawKeyString(string Key) : ILocalizedString
    {
        public string Translate() => Key;
    }

    private sealed record RawLongString(long Number) : ILocalizedString
    {
        public string Translate() => Number.ToString("N0", CultureInfo.CurrentCulture);
    }

    private sealed record FormatString(ILocalizedString Text, IReadOnlyList<ILocalizedString> Arguments) : ILocalizedString
    {
        public string Translate() => string.Format(CultureInfo.CurrentCulture, Text.Translate(), [.. Arguments.Select(argument => argument.Translate())]);
    }
}
