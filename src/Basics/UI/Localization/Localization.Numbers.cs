using System.Numerics;

namespace Harborside.Game.UI;

public static partial class Localization
{
    /// <summary>A whole number with separators between its thousands.</summary>
    public static ILocalizedString Integer(long number, NumberFormatting formatting = NumberFormatting.None) =>
        FormatNumber(new NumberString(number, "N0"), formatting);

    /// <summary>A short form of a number, such as "469K" for 469,613. It is always rounded down.</summary>
    public static ILocalizedString ShortInteger(long number) => number switch
    {
        >= 1_000_000 => Format(Key("number_millions"), Float(number / 100_000 / 10m, decimals: 1, showTrailingZeroes: false)),
        >= 10_000 => Format(Key("number_thousands"), Integer(number / 1000)),
        _ => Integer(number),
    };

    /// <summary>A number with decimals.</summary>
    /// <param name="number">The number. Halves are rounded away from zero.</param>
    /// <param name="decimals">
    /// The maximum number of decimals, or the exact number with trailing zeroes. There, -1 stands for the usual number in the language.
    /// </param>
    /// <param name="showTrailingZeroes">Whether to show trailing zeroes. This also adds thousands separators.</param>
    /// <param name="formatting">The symbols around the number.</param>
    public static ILocalizedString Float<T>(
        T number, int decimals, bool showTrailingZeroes, NumberFormatting formatting = NumberFormatting.None)
        where T : struct, IFloatingPoint<T>
    {
        var pattern = (showTrailingZeroes, decimals) switch
        {
            (true, < 0) => "N",
            (true, _) => "#,0." + new string('0', decimals),
            _ => "0." + new string('#', decimals),
        };
        return FormatNumber(new NumberString(number, pattern), formatting);
    }

    public static ILocalizedString Percentage(int percent) => new RawPercentageString(percent, 0);

    /// <param name="fraction">The value; 1 is 100 %.</param>
    /// <param name="decimals">The maximum number of decimals.</param>
    public static ILocalizedString Percentage(float fraction, int decimals) => new RawPercentageString(fraction * 100, decimals);

    /// <summary>The largest unit of a duration: "3 h".</summary>
    public static ILocalizedString ShortTimeSpan(TimeSpan duration) => new RawTimeSpanString(duration, MaxParts: 1);

    /// <summary>The two largest units of a duration: "3 h 20 min".</summary>
    public static ILocalizedString TimeSpan(TimeSpan duration, bool hideSecondPartWhenZero) =>
        new RawTimeSpanString(duration, MaxParts: 2, hideSecondPartWhenZero);

    /// <summary>All units of a duration from the largest one: "1 d 3 h 20 min 5 s".</summary>
    public static ILocalizedString FullTimeSpan(TimeSpan duration, bool hidePartWhenZero) =>
        new RawTimeSpanString(duration, MaxParts: 4, hidePartWhenZero);

    /// <summary>A number of days for use in a sentence, such as "3 days".</summary>
    public static ILocalizedString Days(int count) => Format(PluralKey("days", count), Integer(count));

    public static ILocalizedString Hours(int count) => Format(PluralKey("hours", count), Integer(count));

    public static ILocalizedString Minutes(int count) => Format(PluralKey("minutes", count), Integer(count));

    /// <summary>Day, month and year in digits.</summary>
    public static ILocalizedString Date(DateTime time) => new RawDateTimeString(time, "d");

    /// <summary>Month and year. Thai months have long names, so they are abbreviated.</summary>
    public static ILocalizedString MonthYearDate(DateTime time) =>
        new RawDateTimeString(time, CurrentCulture.Info.TwoLetterISOLanguageName == "th" ? "MMM yyyy" : "MMMM yyyy");

    /// <summary>Day, month, year and time.</summary>
    public static ILocalizedString LongDateTime(DateTime time) => new RawDateTimeString(time, "dd MMM yyyy H:mm");

    /// <summary>Day and month.</summary>
    public static ILocalizedString ShortDate(DateTime time) =>
        new RawDateTimeString(time, CurrentCulture.Info.TwoLetterISOLanguageName == "de" ? "d. MMM" : "d MMM");

    public static ILocalizedString TimeOfDay(DateTime time) => new RawDateTimeString(time, "H:mm");

    /// <summary>Adds symbols around a number.</summary>
    public static ILocalizedString FormatNumber(ILocalizedString number, NumberFormatting formatting) => formatting switch
    {
        NumberFormatting.XTimes => Format(Key("Xtimes"), number),
        NumberFormatting.TimesX => Format(Key("times_x"), number),
        NumberFormatting.PlusX => Format(Key("plus"), number),
        NumberFormatting.PlusPercentage => Format(Key("plus_percentage"), number),
        NumberFormatting.MinusX => Format(Key("minus"), number),
        NumberFormatting.XPlus => Format("{0}+", number),
        NumberFormatting.XMinus => Format("{0}-", number),
        _ => number,
    };
}
