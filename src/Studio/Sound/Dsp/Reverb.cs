namespace Harborside.Studio.Sound;

/// <summary>
/// The reverb of all sounds: a bright courtyard. Its impulse response consists of a few early reflections and dense noise that decays and
/// loses its treble, so it has no resonances or flutter echoes.
/// </summary>
public static class Reverb
{
    /// <summary>In seconds: time in which the reverb decays by 60 dB, its start, and its length.</summary>
    private const double Decay = 1.35, Onset = 0.012, Length = 1.6;
    /// <summary>How much of the other side's reverb each channel contains.</summary>
    private const float Cross = 0.35f;

    private static readonly Convolver Left = new(Echo(new Random(11))), Right = new(Echo(new Random(23)));

    /// <summary>Returns the reverb of a sound with the same length. Its end wraps around to the start.</summary>
    public static Stereo Answer(Stereo sound)
    {
        var answer = new Stereo(sound.Length);
        Wrap(Left.Answer(Mix(sound.Left, sound.Right)), answer.Left);
        Wrap(Right.Answer(Mix(sound.Right, sound.Left)), answer.Right);
        return answer;
    }

    private static float[] Mix(float[] near, float[] far) => [.. near.Zip(far, (own, other) => own * (1 - Cross) + other * Cross)];

    private static void Wrap(float[] sound, float[] loop)
    {
        for (var i = 0; i < sound.Length; i++)
            loop[i % loop.Length] += sound[i];
    }

    private static double[] Echo(Random random)
    {
        var echo = new double[Stereo.Samples(Length)];
        var rumble = Biquad.HighPass(220);
        double fall = Decibel.Fall(Decay), level = 1, dull = 0, dark = 0;
        for (var i = Stereo.Samples(Onset); i < echo.Length; i++, level *= fall)
        {
            double seconds = (double)i / Stereo.Rate, swell = Math.Min(1, (seconds - Onset) / 0.03);
            var damping = 1 - Math.Exp(-2 * Math.PI * (1300 + 7000 * Math.Exp(-seconds * 6)) / Stereo.Rate);
            dull += damping * (Noise.Bell(random) - dull);
            dark += damping * (dull - dark);
            echo[i] = rumble.Next(dark) * level * swell;
        }
        AddReflections(echo, random);
        double energy = Math.Sqrt(echo.Sum(x => x * x)), fade = Stereo.Samples(0.2);
        for (var i = 0; i < echo.Length; i++)
            echo[i] *= Math.Min(1, (echo.Length - i) / fade) / energy;
        return echo;
    }

    /// <summary>Adds the early reflections of the nearest walls, as short soft pulses.</summary>
    private static void AddReflections(double[] echo, Random random)
    {
        for (var wall = 0; wall < 9; wall++)
        {
            var at = Stereo.Samples(Onset + 0.05 * Math.Pow(random.NextDouble(), 0.8));
            var force = (random.Next(2) * 2 - 1) * 0.9 * Math.Exp(-wall * 0.12);
            for (var spread = -3; spread <= 3; spread++)
                echo[at + spread] += force * (4 - Math.Abs(spread));
        }
    }
}
