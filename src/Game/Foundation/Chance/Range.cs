namespace Harborside.Game.Foundation;

/// <summary>A span of values that includes both its ends.</summary>
public readonly record struct Range<T>(T Minimum, T Maximum)
{
    public override string ToString() => $"[{Minimum} ~ {Maximum}]";
}

public static class RangeExtensions
{
    public static int PickRandom(this Range<int> range) => GameRandom.Shared.Next(range.Minimum, range.Maximum + 1);

    public static float PickRandom(this Range<float> range) => GameRandom.Shared.NextFloat(range.Minimum, range.Maximum);

    public static decimal PickRandom(this Range<decimal> range) =>
        range.Minimum + (decimal)GameRandom.Shared.NextFloat(0, 1) * (range.Maximum - range.Minimum);
}
