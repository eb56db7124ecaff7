using System.Globalization;
using System.Text;

namespace Harborside.Server;

/// <summary>Compares the names with which players register and sign in, so that no two accounts have names that look the same.</summary>
internal static class AccountName
{
    /// <summary>Whether the name has a visible character and none that changes the writing direction of the text around it.</summary>
    public static bool IsReadable(string name) =>
        GetKey(name) != "" && !name.Any(letter => letter is (>= '\u202A' and <= '\u202E') or (>= '\u2066' and <= '\u2069'));

    /// <summary>Equal for names that differ only in case, in invisible characters or in how their accents and spaces are encoded.</summary>
    public static string GetKey(string name)
    {
        var visible = name.EnumerateRunes()
            .Where(letter => !IsInvisible(letter))
            .Select(letter => Rune.IsWhiteSpace(letter) ? new Rune(' ') : letter);
        return string.Concat(visible).Normalize().ToUpperInvariant().Trim();
    }

    // Some invisible characters count as letters, symbols or accents in Unicode. U+FFFE is no character, and text with it can't be
    // normalised.
    private static bool IsInvisible(Rune letter) => Rune.GetUnicodeCategory(letter) is UnicodeCategory.Format
        || letter.Value is 0x034F or 0x115F or 0x1160 or 0x17B4 or 0x17B5 or (>= 0x180B and <= 0x180F)
            or 0x2800 or 0x3164 or 0xFFA0 or 0xFFFE or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0100 and <= 0xE01EF);
}
