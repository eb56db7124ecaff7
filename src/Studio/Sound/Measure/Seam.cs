namespace Harborside.Studio.Sound;

/// <summary>How a loop passes from its last sample to its first: would one hear a click?</summary>
public readonly record struct Seam(double Decibels, double TimesUsual)
{
    /// <summary>Samples on each side to compare with.</summary>
    private const int Around = 500;

    /// <summary>A click is both loud and far from what the music does anyway.</summary>
    public bool Clicks => Decibels > -60 && TimesUsual > 4;

    /// <summary>The worst jump, of the value itself or of its slope, on either side.</summary>
    public static Seam Of(Stereo loop) =>
        loop.Sides.SelectMany(side => new[] { Jump(side, order: 1), Jump(side, order: 2) }).MaxBy(seam => seam.TimesUsual);

    /// <summary>The first order finds steps, the second kinks.</summary>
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
