using System.Numerics;

namespace Harborside.Studio.Sound;

/// <summary>Average power spectrum of a sound.</summary>
public sealed class Spectrum
{
    private const int Size = 8192;
    private readonly double[] _power = new double[Size / 2];

    public Spectrum(Stereo sound)
    {
        for (var at = -Size / 2; at < sound.Length; at += Size / 2)
        {
            var moment = Moment(sound, at, Size);
            for (var bin = 0; bin < _power.Length; bin++)
                _power[bin] += moment[bin];
        }
    }

    public double Centroid => _power.Select((power, bin) => power * Hertz(bin)).Sum() / _power.Sum();

    /// <summary>Returns the share of the energy between two frequencies.</summary>
    public double Share(double from, double to) =>
        _power.Where((_, bin) => Hertz(bin) >= from && Hertz(bin) < to).Sum() / _power.Sum();

    /// <summary>Returns the power spectrum of one section of a sound, with a window function. Both channels are added.</summary>
    public static double[] Moment(Stereo sound, int start, int size)
    {
        var data = new Complex[size];
        for (var i = Math.Max(0, -start); i < size && start + i < sound.Length; i++)
        {
            var window = 0.5 - 0.5 * Math.Cos(2 * Math.PI * i / size);
            data[i] = new Complex(sound.Left[start + i] * window, sound.Right[start + i] * window);
        }
        Fft.Transform(data);
        var power = new double[size / 2];
        for (var bin = 1; bin < power.Length; bin++)
            power[bin] = (Square(data[bin]) + Square(data[size - bin])) / ((double)size * size);
        return power;
    }

    private static double Square(Complex value) => value.Real * value.Real + value.Imaginary * value.Imaginary;

    private static double Hertz(int bin) => (double)bin * Stereo.Rate / Size;
}
