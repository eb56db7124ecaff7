namespace Harborside.Studio.Sound;

/// <summary>A state-variable filter, whose frequency can change while it runs without causing clicks.</summary>
public sealed class SweptFilter
{
    private double _first, _second, _pitch, _damping = 1;

    public void Tune(double hertz, double q)
    {
        _pitch = Math.Tan(Math.PI * Math.Min(hertz, Stereo.Rate * 0.45) / Stereo.Rate);
        _damping = 1 / q;
    }

    public (double Low, double Band) Next(double x)
    {
        var band = (_pitch * (x - _second) + _first) / (1 + _pitch * (_pitch + _damping));
        var low = _second + _pitch * band;
        _first = 2 * band - _first;
        _second = 2 * low - _second;
        return (low, band * _damping);
    }
}
