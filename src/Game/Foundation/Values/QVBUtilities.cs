using System.Numerics;

namespace Harborside.Game.Foundation;

/// <summary>The arithmetic of prices and rewards, and a text hash that is stored in files.</summary>
public static class QVBUtilities
{
    public static decimal Round(decimal value, RoundingMethod method, int precision = 0) => method switch
    {
        RoundingMethod.Nearest => decimal.Round(value, precision, MidpointRounding.ToEven),
        RoundingMethod.Floor => decimal.Round(value, precision, MidpointRounding.ToNegativeInfinity),
        RoundingMethod.Ceiling => decimal.Round(value, precision, MidpointRounding.ToPositiveInfinity),
        _ => value,
    };

    /// <summary>Drops the fraction. What is too large or too small becomes the largest or smallest value.</summary>
    public static long ToLongSafe(this decimal value) => (long)Clamp(value, long.MinValue, long.MaxValue);

    /// <summary>Unlike <see cref="Math.Clamp(long, long, long)"/> bounds may cross; the minimum wins then.</summary>
    public static T Clamp<T>(T value, T minimum, T maximum)
        where T : INumber<T> =>
        T.Max(minimum, T.Min(value, maximum));

    /// <summary>A point between two amounts, or beyond them when t leaves 0 to 1.</summary>
    public static long Lerp(long from, long to, float t) => (long)((to * t) + ((1 - t) * from));

    /// <summary>The same on every run and device, unlike <see cref="string.GetHashCode()"/>.</summary>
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
}
