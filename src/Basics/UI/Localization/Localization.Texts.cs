using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.UI;

public static partial class Localization
{
    /// <summary>An empty text, which <see cref="IsNullOrEmpty"/> recognises.</summary>
    public static readonly ILocalizedString EmptyLocalizedString = Literal("");

    public static readonly ILocalizedString LiteralWhiteSpace = Literal(" ");
    public static readonly ILocalizedString LiteralNewLineString = Literal("\n");
    public static readonly ILocalizedString LiteralDoubleNewLineString = Literal("\n\n");
    public static readonly ILocalizedString LiteralSemiColonSpaceString = Literal(": ");

    public static ILocalizedString Key(string key) => new RawKeyString(CheckKey(key));

    /// <summary>The singular or plural form of a text. Insert the count itself with <c>Format</c>.</summary>
    public static ILocalizedString PluralKey(string key, long count) => new RawKeyString(CheckKey(key), count);

    /// <summary>A text that is the same in every language.</summary>
    public static ILocalizedString Literal(string text) => new RawLiteralString(text ?? throw new ArgumentNullException($"{LogPrefix}s"));

    /// <summary>A text that isn't final yet.</summary>
    public static ILocalizedString Placeholder(string text) => Literal(text);

    public static ILocalizedString Colored(ILocalizedString text, Colour colour) =>
        new StylizedString(text, $"color=#{BinaryPrimitives.ReverseEndianness(colour.ToRgba()) >> 8:X6}", "color");

    public static ILocalizedString FontSize(ILocalizedString text, int size) => new StylizedString(text, $"size={size}", "size");

    public static ILocalizedString Bold(ILocalizedString text) => new StylizedString(text, "b", "b");

    public static ILocalizedString Italic(ILocalizedString text) => new StylizedString(text, "i", "i");

    public static ILocalizedString ToUpper(ILocalizedString text) => new RawCapitalizedString(text);

    public static ILocalizedString FirstCharToUpper(ILocalizedString text) => new RawFirstCharCapitalizedString(text);

    public static ILocalizedString ToLower(ILocalizedString text) => new RawLowercasedString(text);

    /// <summary>Replaces the placeholders {0}, {1}, … of a text.</summary>
    public static ILocalizedString Format(ILocalizedString format, params IReadOnlyList<ILocalizedString> arguments) =>
        new FormatString(format ?? throw new ArgumentNullException($"{LogPrefix}{nameof(format)}"), arguments);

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

    private static string CheckKey(string? key) => key ?? throw new ArgumentNullException($"{LogPrefix}{nameof(key)}");
}
