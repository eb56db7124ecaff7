namespace Harborside.Game.UI;

/// <summary>A property of a building: its name, its value, and what is added to it.</summary>
public sealed class PropertyRow : Component
{
    public required Image Icon { get; init; }

    public required QVBText Name { get; init; }

    public required QVBText Value { get; init; }

    /// <summary>By the next level.</summary>
    public required Addition Gain { get; init; }

    /// <summary>By what stands around.</summary>
    public required Addition Boost { get; init; }
}
