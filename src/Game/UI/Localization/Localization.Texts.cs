using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.UI;

public static partial class Localization
{
    /// <summary>An empty text, which <see cref="IsNullOrEmpty"/> recognises.</summary>
    public static readonly ILocalizedString EmptyLocalizedString = Literal("");

    public static readonly ILocalizedString LiteralWhiteSpace = Literal(" ");
    public static readonly ILocalizedString LiteralNewLineString = Literal("\n");
    public static ILocalizedString Key(string key) => new RawKeyString(key);

    /// <summary>The singular or plural form of a text. Insert the count itself with <c>Format</c>.</summary>
    public static ILocalizedString PluralKey(string key, long count) => new RawKeyString(key, count);

    /// <summary>A text that is the same in every language.</summary>
    public static ILocalizedString Literal(string text) => new RawLiteralString(text);

    public static ILocalizedString ToUpper(ILocalizedString text) => new RawCapitalizedString(text);

    public static ILocalizedString FirstToUpper(ILocalizedString text) => new RawFirstCharCapitalizedString(text);

    public static ILocalizedString ToLower(ILocalizedString text) => new RawLowercasedString(text);

    /// <summary>Replaces the placeholders {0}, {1}, … of a text.</summary>
    public static ILocalizedString Format(ILocalizedString format, params IReadOnlyList<ILocalizedString> arguments) =>
        new FormatString(format, arguments);

    public static ILocalizedString Format(string format, params IReadOnlyList<ILocalizedString> arguments) =>
        Format(Literal(format), arguments);

    public static ILocalizedString Concat(params IReadOnlyList<ILocalizedString> texts) => Join(EmptyLocalizedString, texts);

    public static ILocalizedString Join(ILocalizedString separator, params IReadOnlyList<ILocalizedString> texts) =>
        new LocalizedJoin(separator, texts);

    /// <summary>
    /// Whether the text is null or <see cref="EmptyLocalizedString"/>. Other texts count as not empty, even if their translation is "".
    /// </summary>
    public static bool IsNullOrEmpty([NotNullWhen(false)] ILocalizedString? text) =>
        text == null || ReferenceEquals(text, EmptyLocalizedString);
}
