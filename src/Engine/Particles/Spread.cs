namespace Harborside.Engine;

/// <summary>Where a particle's first value comes from: anywhere between two, or one that all of them get.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);

    public static implicit operator Spread((float Min, float Max) values) => new(values.Min, values.Max);

    internal float Pick() => Min + ((Max - Min) * Random.Shared.NextSingle());
}
