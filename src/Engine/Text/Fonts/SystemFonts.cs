using System.Text;
using SkiaSharp;

namespace Harborside.Engine;

/// <summary>
/// Finds fonts of the system for letters that the game's own fonts lack. Heavy fonts without serifs come first, because they match the
/// game's.
/// </summary>
internal static class SystemFonts
{
    private static readonly string[] Letters =
    [
        "Noto Sans Arabic", "Noto Sans Thai", "Noto Sans Hebrew", "Noto Sans CJK SC", "Noto Sans Symbols2", "Noto Sans Symbols",
        "Segoe UI Symbol",
    ];

    private static readonly string[] Pictures = ["Noto Color Emoji", "Segoe UI Emoji", "Apple Color Emoji"];

    private static readonly Dictionary<(string Family, int Weight), FontFace?> Faces = [];

    public static FontFace? Find(Rune letter, int weight)
    {
        // Some older symbols, such as arrows and hearts, exist both as letters and as emoji. As letters, they get the colour of the text.
        string[] families = letter.Value >= 0x1F000 ? [.. Pictures, .. Letters] : [.. Letters, .. Pictures];
        foreach (var family in families)
        {
            if (Open(family, weight) is { } face && face.Contains(letter))
                return face;
        }
        var style = StyleOf(weight);
        return SKFontManager.Default.MatchCharacter(null, style, null, letter.Value) is { } typeface
            ? Remember(typeface.FamilyName, weight, typeface)
            : null;
    }

    private static FontFace? Open(string family, int weight) => Faces.TryGetValue((family, weight), out var face)
        ? face
        : Remember(family, weight, SKFontManager.Default.MatchFamily(family, StyleOf(weight)));

    private static FontFace? Remember(string family, int weight, SKTypeface? typeface)
    {
        if (!Faces.TryGetValue((family, weight), out var face) || face == null)
            Faces[(family, weight)] = face = typeface == null ? null : new FontFace(typeface, weight) { IsFallback = true };
        return face;
    }

    private static SKFontStyle StyleOf(int weight) => new(weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
}
