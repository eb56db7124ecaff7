using System.Collections.Concurrent;

namespace Harborside.Studio.Sound;

public enum WaveShape
{
    Saw,
    /// <summary>A narrow pulse, like the reed of an accordion.</summary>
    Reed,
}

/// <summary>One cycle of a waveform. It contains only audible harmonics, so it doesn't cause aliasing.</summary>
public sealed class Wave
{
    private const int Size = 8192;
    private const double MaxHertz = 19000;
    private static readonly ConcurrentDictionary<(WaveShape, int), Wave> Made = new();
    private readonly float[] _cycle = new float[Size + 1];

    private Wave(WaveShape shape, int harmonics)
    {
        for (var h = 1; h <= harmonics; h++)
        {
            var level = 0.6 * (shape == WaveShape.Saw ? 1.0 / h : Math.Sin(Math.PI * h * 0.27) / Math.Pow(h, 1.15));
            for (var i = 0; i < Size; i++)
                _cycle[i] += (float)(level * Math.Sin(2 * Math.PI * ((long)h * i % Size) / Size));
        }
        _cycle[Size] = _cycle[0];
    }

    public static Wave Of(WaveShape shape, double frequency)
    {
        var harmonics = Math.Max(1, (int)(MaxHertz / frequency));
        return Made.GetOrAdd((shape, harmonics), _ => new Wave(shape, harmonics));
    }

    /// <summary>Returns the value at a phase in cycles. Only the fractional part counts.</summary>
    public double At(double phase)
    {
        var place = (phase - Math.Floor(phase)) * Size;
        var index = (int)place;
        return _cycle[index] + (_cycle[index + 1] - _cycle[index]) * (place - index);
    }
}
