namespace Harborside.Studio.Sound;

/// <summary>Measures the transition of a loop from its last sample to its first, to find audible clicks.</summary>
public readonly record struct Seam(double Decibels, double TimesUsual)
{
    /// <summary>Number of samples on each side that are used for comparison.</summary>
    private const int Around = 500;

    /// <summary>
    /// Whether the transition is audible as a click: it must be both loud and much greater than the usual steps of the sound.
    /// </summary>
    public bool Clicks => Decibels > -60 && TimesUsual > 4;

    /// <summary>Returns the worst transition of both channels, in the value or in its slope.</summary>
    public static Seam Of(Stereo loop) =>
        loop.Sides.SelectMany(side => new[] { Jump(side, order: 1), Jump(side, order: 2) }).MaxBy(seam => seam.TimesUsual);

    /// <summary>Measures a transition. The first order is the difference of the values, the second that of the slopes.</summary>
    private static Seam Jump(float[] side, int order)
    {
        double[] jumps = [.. side[^Around..], .. side[..Around]];
        for (var i = 0; i < order; i++)
            jumps = [.. jumps.Zip(jumps.Skip(1), (one, next) => next - one)];
        var usual = Math.Sqrt(jumps.Average(jump => jump * jump)) + 1e-6;
        var seam = jumps[(Around - order)..Around].Max(Math.Abs);
        return new Seam(Decibel.FromGain(seam), seam / usual);
    }
}
