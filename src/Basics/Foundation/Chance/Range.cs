using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Foundation;

/// <summary>A span of values that includes both its ends.</summary>
public readonly record struct Range<T>(T Minimum, T Maximum)
{
    /// <summary>Whether the minimum isn't above the maximum.</summary>
    public bool IsValid => Comparer<T>.Default.Compare(Minimum, Maximum) <= 0;

    /// <summary>Whether the range contains only one value.</summary>
    public bool AreEqual => EqualityComparer<T>.Default.Equals(Minimum, Maximum);

    public bool ContainsValue(T value) => Comparer<T>.Default.Compare(Minimum, value) <= 0 && Comparer<T>.Default.Compare(value, Maximum) <= 0;

    /// <summary>Whether this range contains both ends of the other one. Always false if one of them isn't valid.</summary>
    public bool ContainsRange(Range<T> other) => IsValid && other.IsValid && ContainsValue(other.Minimum) && ContainsValue(other.Maximum);

    public bool IsInsideRange(Range<T> other) => other.ContainsRange(this);

    public override string ToString() => $"[{Minimum} ~ {Maximum}]";
}

public static class RangeExtensions
{
    public static int PickRandom(this Range<int> range) => GameRandom.Shared.Next(range.Minimum, range.Maximum + 1);

    public static float PickRandom(this Range<float> range) => GameRandom.Shared.NextFloat(range.Minimum, range.Maximum);

    public static T PickRandom<T>(this Range<T> range)
        where T : IFloatingPoint<T> =>
        range.Minimum + (T.CreateChecked(GameRandom.Shared.NextFloat(0, 1)) * (range.Maximum - range.Minimum));

    public static float Average(this Range<int> range) => new Range<float>(range.Minimum, range.Maximum).Average();

    public static T Average<T>(this Range<T> range)
        where T : IFloatingPoint<T> =>
        range.Minimum + ((range.Maximum - range.Minimum) * T.CreateChecked(0.5));

    /// <summary>The amount for a view, such as "2x - 5x".</summary>
    /// <param name="showOne">Whether to show "1x" if the amount is always 1. Otherwise the text is empty then.</param>
    public static ILocalizedString ToLocalizedString(this Range<int> range, bool showOne)
    {
        var maximum = Localization.Integer(range.Maximum, NumberFormatting.XTimes);
        if (!range.AreEqual)
            return Localization.Format("{0} - {1}", Localization.Integer(range.Minimum, NumberFormatting.XTimes), maximum);
        return range.Maximum == 1 && !showOne ? Localization.EmptyLocalizedString : maximum;
    }
}
