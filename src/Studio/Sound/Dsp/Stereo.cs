namespace Harborside.Studio.Sound;

/// <summary>Two channels of samples, all with the same sample rate.</summary>
public sealed class Stereo(int length)
{
    public const int Rate = 48000;

    public float[] Left { get; } = new float[length];
    public float[] Right { get; } = new float[length];
    public float[][] Sides => [Left, Right];
    public int Length => Left.Length;
    public double Seconds => (double)Length / Rate;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>
    /// Adds a mono sound with equal-power panning (-1 left, 1 right). What exceeds the end is added at the start, so that loops have no
    /// seam.
    /// </summary>
    public void Add(float[] sound, int at, double gain, double pan)
    {
        var angle = (pan + 1) * Math.PI / 4;
        float left = (float)(gain * Math.Cos(angle) * Math.Sqrt(2)), right = (float)(gain * Math.Sin(angle) * Math.Sqrt(2));
        var target = (at % Length + Length) % Length;
        foreach (var sample in sound)
        {
            Left[target] += sample * left;
            Right[target] += sample * right;
            if (++target == Length) target = 0;
        }
    }

    public void Add(Stereo other, double gain)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] += (float)(other.Left[i] * gain);
            Right[i] += (float)(other.Right[i] * gain);
        }
    }

    public void Scale(double gain)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] *= (float)gain;
            Right[i] *= (float)gain;
        }
    }

    public Stereo Slice(int start, int count)
    {
        var part = new Stereo(count);
        Array.Copy(Left, start, part.Left, 0, count);
        Array.Copy(Right, start, part.Right, 0, count);
        return part;
    }
}
