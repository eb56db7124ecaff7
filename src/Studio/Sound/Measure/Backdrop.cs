namespace Harborside.Studio.Sound;

/// <summary>The music that usually plays, over which all effects must be audible.</summary>
public sealed class Backdrop(Stereo music)
{
    private const int Size = 2048;
    private static readonly double[] Octaves = [125, 250, 500, 1000, 2000, 4000, 8000];
    private readonly double[] _usual = Average(music);

    /// <summary>
    /// Returns by how many decibels a sound exceeds the music, in the octave and at the moment with the greatest difference.
    /// </summary>
    public double Clearance(Stereo sound) => Moments(sound)
        .Max(moment => moment.Zip(_usual, (own, other) => Decibel.FromPower(own) - Decibel.FromPower(other)).Max());

    private static double[] Average(Stereo sound)
    {
        double[][] moments = [.. Moments(sound)];
        return [.. Octaves.Select((_, octave) => moments.Average(moment => moment[octave]))];
    }

    private static IEnumerable<double[]> Moments(Stereo sound)
    {
        for (var at = -Size / 4; at < sound.Length; at += Size / 2)
        {
            var power = Spectrum.Moment(sound, at, Size);
            yield return [.. Octaves.Select(hertz => power[Bin(hertz / 1.414)..Bin(hertz * 1.414)].Sum())];
        }
    }

    private static int Bin(double hertz) => (int)(hertz * Size / Stereo.Rate);
}
