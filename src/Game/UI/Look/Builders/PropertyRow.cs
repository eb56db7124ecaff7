namespace Harborside.Game.UI;

/// <summary>A property of a building: its name, its value, and what the next level adds.</summary>
public sealed class PropertyRow : Component
{
    public required Label Name { get; init; }

    public required Label Value { get; init; }

    /// <summary>Keeps its room while it is empty, so that the values of a column stand below each other.</summary>
    public required Label Gain { get; init; }
}
