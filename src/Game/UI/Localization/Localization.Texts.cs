using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.UI;

public static partial class Localization
{
    /// <summary>Shows nothing; views take it for "no text".</summary>
    public static readonly ILocalizedString EmptyLocalizedString = Literal("");

    public static readonly ILocalizedString LiteralWhiteSpace = Literal(" ");
    public static readonly ILocalizedString LiteralNewLineString = Literal("\n");
    public static ILocalizedString Key(string key) => new RawKeyString(key);

    /// <summary>The form of a text that belongs to a count. The count itself is put in by <c>Format</c>.</summary>
    public static ILocalizedString PluralKey(string key, long count) => new RawKeyString(key, count);

    /// <summary>What is the same in every language.</summary>
    public static ILocalizedString Literal(string text) => new RawLiteralString(text);

    public static ILocalizedString ToUpper(ILocalizedString text) => new RawCapitalizedString(text);

    public static ILocalizedString FirstToUpper(ILocalizedString text) => new RawFirstCharCapitalizedString(text);

    public static ILocalizedString ToLower(ILocalizedString text) => new RawLowercasedString(text);

    /// <summary>Puts the arguments into the places {0}, {1}, ... of the format.</summary>
    public static ILocalizedString Format(ILocalizedString format, params IReadOnlyList<ILocalizedString> arguments) =>
        new FormatString(format, arguments);

    public static ILocalizedString Format(string format, params IReadOnlyList<ILocalizedString> arguments) =>
        Format(Literal(format), arguments);

    public static ILocalizedString Concat(params IReadOnlyList<ILocalizedString> texts) => Join(EmptyLocalizedString, texts);

    public static ILocalizedString Join(ILocalizedString separator, params IReadOnlyList<ILocalizedString> texts) =>
        new LocalizedJoin(separator, texts);

    /// <summary>Whether there is no text. One that only happens to be empty is a text.</summary>
    public static bool IsNullOrEmpty([NotNullWhen(false)] ILocalizedString? text) =>
        text == null || ReferenceEquals(text, EmptyLocalizedString);
}
