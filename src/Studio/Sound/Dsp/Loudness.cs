namespace Harborside.Studio.Sound;

/// <summary>Measures loudness as broadcasters do (ITU-R BS.1770): with the frequency weighting of the ear, in LUFS.</summary>
public static class Loudness
{
    private const int Tenth = Stereo.Rate / 10, TenthsInBlock = 4;
    private const double Silence = -70;

    /// <summary>
    /// Returns the mean loudness of all blocks of 400 ms that aren't silent or much quieter than the rest. Used for music.
    /// </summary>
    public static double Integrated(Stereo sound)
    {
        double[] blocks = [.. Blocks(sound).Where(power => Lufs(power) > Silence)];
        if (blocks.Length == 0) return Silence;
        var gate = Lufs(blocks.Average()) - 10;
        return Lufs(blocks.Where(power => Lufs(power) > gate).Average());
    }

    /// <summary>
    /// Returns the loudness of the loudest moment, like a sound level meter set to "fast". Used for effects, most of which are shorter than
    /// a block.
    /// </summary>
    public static double Loudest(Stereo sound)
    {
        float[] left = Weigh(sound.Left), right = Weigh(sound.Right);
        double level = 0, highest = 0, follow = 1 - Math.Exp(-1 / (0.125 * Stereo.Rate));
        for (var i = 0; i < left.Length; i++)
        {
            level += follow * ((double)left[i] * left[i] + (double)right[i] * right[i] - level);
            highest = Math.Max(highest, level);
        }
        return Lufs(highest);
    }

    private static IEnumerable<double> Blocks(Stereo sound)
    {
        float[] left = Weigh(sound.Left), right = Weigh(sound.Right);
        double[] tenths = [.. Enumerable.Range(0, sound.Length / Tenth).Select(tenth => Power(left, tenth) + Power(right, tenth))];
        for (var first = 0; first + TenthsInBlock <= tenths.Length; first++)
            yield return tenths[first..(first + TenthsInBlock)].Average();
    }

    private static double Power(float[] side, int tenth)
    {
        double sum = 0;
        for (var i = tenth * Tenth; i < (tenth + 1) * Tenth; i++)
            sum += (double)side[i] * side[i];
        return sum / Tenth;
    }

    /// <summary>K-weighting: amplifies the treble and removes the lowest bass.</summary>
    private static float[] Weigh(float[] side)
    {
        float[] weighted = [.. side];
        Biquad.HighShelf(1500, 4).Run(weighted);
        Biquad.HighPass(38, 0.5).Run(weighted);
        return weighted;
    }

    private static double Lufs(double power) => Decibel.FromPower(power) - 0.65;
}
