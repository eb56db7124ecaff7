namespace Harborside.Studio.Sound;

/// <summary>
/// The last steps for every sound: compressor, level and limiter. They treat the sound as a loop, so that it stays seamless.
/// </summary>
public static class Mastering
{
    /// <summary>Compresses what is louder than the average with a ratio of 1.8 to 1, slowly enough not to be noticed.</summary>
    public static void Glue(Stereo sound)
    {
        const double Slope = 1 - 1 / 1.8, Attack = 0.03, Release = 0.25;
        const int WarmUp = 2 * Stereo.Rate;
        double rise = 1 - Math.Exp(-1 / (Attack * Stereo.Rate)), fall = 1 - Math.Exp(-1 / (Release * Stereo.Rate));
        double threshold = sound.Left.Zip(sound.Right, Power).Average() * 1.2, level = threshold;
        for (var step = -WarmUp; step < sound.Length; step++)
        {
            var i = step < 0 ? step + sound.Length : step;
            var power = Power(sound.Left[i], sound.Right[i]);
            level += (power > level ? rise : fall) * (power - level);
            if (step < 0 || level <= threshold) continue;
            var gain = (float)Math.Pow(level / threshold, -Slope / 2);
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }

    /// <summary>Sets the level and keeps the true peak (in decibels) below the ceiling.</summary>
    public static void Finish(Stereo sound, double gain, double ceiling)
    {
        sound.Scale(Decibel.ToGain(gain));
        Limit(sound, Decibel.ToGain(ceiling));
    }

    /// <summary>Lowers the volume smoothly around each peak above the ceiling, including peaks between samples.</summary>
    private static void Limit(Stereo sound, double ceiling)
    {
        int count = sound.Length, reach = Math.Min(Stereo.Samples(0.015), count / 4);
        var gains = Needed(sound, ceiling, reach);
        double sum = 0;
        for (var i = -reach; i <= reach; i++)
            sum += gains[(i + count) % count];
        for (var i = 0; i < count; i++)
        {
            var gain = (float)(sum / (2 * reach + 1));
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
            sum += gains[(i + reach + 1) % count] - gains[(i - reach + count) % count];
        }
    }

    /// <summary>Returns for each sample the gain that the highest peak nearby needs.</summary>
    private static double[] Needed(Stereo sound, double ceiling, int reach)
    {
        float[] left = TruePeak.Curve(sound.Left), right = TruePeak.Curve(sound.Right);
        var gains = new double[sound.Length];
        Array.Fill(gains, 1);
        for (var i = 0; i < gains.Length; i++)
        {
            var gain = ceiling / Math.Max(left[i], right[i]);
            if (gain >= 1) continue;
            for (var near = i - reach; near <= i + reach; near++)
            {
                var place = (near + gains.Length) % gains.Length;
                gains[place] = Math.Min(gains[place], gain);
            }
        }
        return gains;
    }

    private static double Power(float left, float right) => (double)left * left + (double)right * right;
}
