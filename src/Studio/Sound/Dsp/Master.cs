namespace Harborside.Studio.Sound;

/// <summary>The last steps of every sound. Everything counts round the end, so a loop leaves as seamless as it came.</summary>
public static class Master
{
    /// <summary>Leans gently on what is louder than the average; 1.8 to 1, slow enough to be felt and not heard.</summary>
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

    /// <summary>Sets the level and keeps the true peak (in dB) below the ceiling; the codec may add a little.</summary>
    public static void Finish(Stereo sound, double gain, double ceiling)
    {
        sound.Scale(Decibel.ToGain(gain));
        Limit(sound, Decibel.ToGain(ceiling));
    }

    /// <summary>Dips smoothly around every peak that would rise above the ceiling, even between samples.</summary>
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

    /// <summary>For every sample the gain that the highest peak within reach asks for.</summary>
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
