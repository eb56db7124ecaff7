namespace Harborside.Studio.Sound;

public static class Noise
{
    public static double White(Random random) => random.NextDouble() * 2 - 1;

    /// <summary>Returns a normally distributed random number with a standard deviation of 1.</summary>
    public static double Bell(Random random) =>
        Math.Sqrt(-2 * Math.Log(1 - random.NextDouble())) * Math.Cos(2 * Math.PI * random.NextDouble());
}
