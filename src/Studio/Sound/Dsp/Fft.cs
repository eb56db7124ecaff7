using System.Numerics;

namespace Harborside.Studio.Sound;

public static class Fft
{
    /// <summary>Transforms the data in place. The length must be a power of two. The inverse transform isn't scaled.</summary>
    public static void Transform(Complex[] data, bool inverse = false)
    {
        var count = data.Length;
        Reorder(data);
        var turns = new Complex[count / 2];
        for (var i = 0; i < turns.Length; i++)
            turns[i] = Complex.FromPolarCoordinates(1, (inverse ? 2 : -2) * Math.PI * i / count);

        for (var half = 1; half < count; half *= 2)
        {
            var stride = count / (2 * half);
            for (var start = 0; start < count; start += 2 * half)
            {
                for (var k = 0; k < half; k++)
                {
                    Complex odd = data[start + k + half] * turns[k * stride], even = data[start + k];
                    data[start + k] = even + odd;
                    data[start + k + half] = even - odd;
                }
            }
        }
    }

    /// <summary>Swaps each value with the one whose index has the bits in reverse order.</summary>
    private static void Reorder(Complex[] data)
    {
        for (int i = 1, j = 0; i < data.Length; i++)
        {
            var bit = data.Length >> 1;
            for (; (j & bit) != 0; bit >>= 1) j ^= bit;
            j ^= bit;
            if (i < j) (data[i], data[j]) = (data[j], data[i]);
        }
    }
}
