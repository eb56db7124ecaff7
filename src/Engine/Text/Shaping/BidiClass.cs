using System.Globalization;
using System.Text;

namespace Harborside.Engine;

/// <summary>What a character means for the direction of reading.</summary>
internal enum BidiClass : byte
{
    Left,
    Right,
    Arabic,
    Digit,
    ArabicDigit,

    /// <summary>Plus and minus signs.</summary>
    Sign,

    /// <summary>A point or comma, which may be inside a number.</summary>
    Separator,

    /// <summary>A currency or percent sign, which may belong to a number.</summary>
    Unit,

    /// <summary>A combining mark, which belongs to the letter before.</summary>
    Mark,
    Neutral,
}

internal static class BidiClasses
{
    public static BidiClass Of(Rune letter) => letter.Value switch
    {
        (>= '0' and <= '9') or (>= 0x06F0 and <= 0x06F9) => BidiClass.Digit,
        (>= 0x0660 and <= 0x0669) or 0x066B or 0x066C => BidiClass.ArabicDigit,
        '+' or '-' or 0x2212 => BidiClass.Sign,
        ',' or '.' or '/' or ':' or 0xA0 or 0x060C or 0x202F => BidiClass.Separator,
        '#' or '%' or 0xB0 or 0x066A or 0x2030 => BidiClass.Unit,
        0x200E => BidiClass.Left,
        0x200F => BidiClass.Right,
        _ => Rune.GetUnicodeCategory(letter) switch
        {
            UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format => BidiClass.Mark,
            UnicodeCategory.CurrencySymbol => BidiClass.Unit,
            _ when letter.Value is (>= 0x0600 and <= 0x07BF) or (>= 0x0860 and <= 0x08FF) or (>= 0xFB50 and <= 0xFEFC)
                => BidiClass.Arabic,
            _ when letter.Value is (>= 0x0590 and <= 0x085F) or (>= 0xFB1D and <= 0xFB4F) or (>= 0x10800 and <= 0x10FFF)
                or (>= 0x1E800 and <= 0x1EFFF) => BidiClass.Right,
            _ when Rune.IsLetter(letter) || Rune.GetUnicodeCategory(letter) is UnicodeCategory.SpacingCombiningMark => BidiClass.Left,
            _ => BidiClass.Neutral,
        },
    };
}
