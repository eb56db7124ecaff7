using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Studio;

/// <summary>
/// Digest of everything that determines what an asset looks or sounds like. Integers and texts are compared exactly, floats with a
/// tolerance, because the last digits of sines and powers differ between machines.
/// </summary>
public sealed class Fingerprint
{
    private const double Tolerance = 5e-4;

    private readonly IncrementalHash _exact = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    private double _sum, _otherSum;
    private uint _count;

    /// <summary>Adds numbers, or structs that contain only floats.</summary>
    public Fingerprint Add<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        if (typeof(T).IsPrimitive && typeof(T) != typeof(float)) _exact.AppendData(MemoryMarshal.AsBytes(values));
        else foreach (var value in MemoryMarshal.Cast<T, float>(values)) Weigh(value);
        return this;
    }

    public Fingerprint Add<T>(T value) where T : unmanaged => Add(new ReadOnlySpan<T>(in value));

    public Fingerprint Add(string text) => Add<byte>(Encoding.UTF8.GetBytes(text));

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Convert.ToHexStringLower(_exact.GetCurrentHash())[..12]} {_sum:F4} {_otherSum:F4}");

    public static bool Match(string one, string other)
    {
        string[] a = one.Split(' '), b = other.Split(' ');
        return a.Length == b.Length && a[0] == b[0] && a.Skip(1).Zip(b.Skip(1)).All(pair =>
            Math.Abs(double.Parse(pair.First, CultureInfo.InvariantCulture) - double.Parse(pair.Second, CultureInfo.InvariantCulture)) < Tolerance);
    }

    /// <summary>
    /// Adds a float to two sums, multiplied by factors that depend on its position, so that two changes hardly ever cancel each other out.
    /// </summary>
    private void Weigh(float value)
    {
        _count++;
        if (!float.IsFinite(value)) return;
        _sum += value * (int)(_count * 2654435761) * (1.0 / int.MaxValue);
        _otherSum += value * (int)(_count * 2246822519) * (1.0 / int.MaxValue);
    }
}
