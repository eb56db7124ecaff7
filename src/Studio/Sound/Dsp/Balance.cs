namespace Harborside.Studio.Sound;

/// <summary>
/// Moves the spectrum of a mix towards that of popular acoustic recordings. It corrects only a part of the difference, so that a piece
/// keeps its character but isn't boomy or shrill.
/// </summary>
public static class Balance
{
    private const double PartOfTheWay = 0.65, MaxDecibels = 5;

    /// <summary>Share of the energy in each octave, in decibels.</summary>
    private static readonly (double Hertz, double Share)[] Curve =
        [(62.5, -12), (125, -7), (250, -6.5), (500, -6), (1000, -7.5), (2000, -10.5), (4000, -14), (8000, -18.5), (14000, -25)];

    public static void Correct(Stereo sound)
    {
        var spectrum = new Spectrum(sound);
        foreach (var (hertz, share) in Curve)
        {
            var missing = share - Decibel.FromPower(spectrum.Share(hertz / 1.414, hertz * 1.414));
            var gain = Math.Clamp(missing * PartOfTheWay, -MaxDecibels, MaxDecibels);
            foreach (var side in sound.Sides)
                Biquad.Peak(hertz, gain, 1.1).RunRound(side);
        }
    }
}
