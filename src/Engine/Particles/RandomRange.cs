namespace Harborside.Engine;

/// <summary>The range from which a particle's start value is chosen at random. A single number is used for all particles.</summary>
public readonly record struct RandomRange(float Min, float Max)
{
    public static implicit operator RandomRange(float value) => new(value, value);

    public static implicit operator RandomRange((float Min, float Max) values) => new(values.Min, values.Max);

    internal float Pick() => Min + ((Max - Min) * Random.Shared.NextSingle());
}
