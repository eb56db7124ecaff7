using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Foundation;

/// <summary>Arithmetic for prices and rewards, random values, operations on texts, and the name of the game.</summary>
public static class QVBUtilities
{
    public static ILocalizedString GameTitleLocalization { get; } = Localization.Literal("Harborside");

    public static decimal Round(decimal value, RoundingMethod method, int precision = 0) => method switch
    {
        RoundingMethod.Nearest => decimal.Round(value, Math.Max(0, precision), MidpointRounding.ToEven),
        RoundingMethod.Floor => decimal.Round(value, Math.Max(0, precision), MidpointRounding.ToNegativeInfinity),
        RoundingMethod.Ceiling => decimal.Round(value, Math.Max(0, precision), MidpointRounding.ToPositiveInfinity),
        _ => value,
    };

    /// <summary>Drops the fraction. Values outside the range of long become its minimum or maximum.</summary>
    public static long ToLongSafe(this decimal value) => (long)Clamp(value, long.MinValue, long.MaxValue);

    /// <summary>
    /// Unlike <see cref="Math.Clamp(long, long, long)"/>, returns the minimum instead of throwing if it is above the maximum.
    /// </summary>
    public static T Clamp<T>(T value, T minimum, T maximum)
        where T : INumber<T> =>
        T.Max(minimum, T.Min(value, maximum));

    /// <summary>Interpolates linearly. If t is outside 0 to 1, the result is outside both values.</summary>
    public static long Lerp(long from, long to, float t) => (long)((to * t) + ((1 - t) * from));

    /// <summary>A hash code that is the same in every run and on every device, unlike <see cref="string.GetHashCode()"/>.</summary>
    public static int GetDeterministicHashCode(string text)
    {
        const uint start = (5381 << 16) + 5381;
        var (first, second) = (start, start);
        for (var index = 0; index < text.Length; index++)
        {
            first = (first * 33) ^ text[index];
            if (index > 0)
                second = (second * 33) ^ text[index];
        }
        return (int)(first + (second * 1566083941));
    }

    public static bool EqualsWithoutWhitespace(string a, string b) =>
        a.Where(static character => !char.IsWhiteSpace(character)).SequenceEqual(b.Where(static character => !char.IsWhiteSpace(character)));

    public static bool RandomBool() => GameRandom.Shared.NextFloat(0, 1) > 0.5f;

    public static T RandomEnum<T>()
        where T : struct, Enum =>
        Enum.GetValues<T>().PickRandom();
}
