namespace Harborside.Game.UI;

/// <summary>A property of a building: its name, its value, and what the next level adds.</summary>
public sealed class PropertyRow : Component
{
    public required Image Icon { get; init; }

    public required QVBText Name { get; init; }

    public required QVBText Value { get; init; }

    public required QVBText Gain { get; init; }

    /// <summary>
    /// The green ground of the gain. Its room stays while it sleeps, so that the values of a column stand below each other.
    /// </summary>
    public required SceneObject GainPill { get; init; }

    public void ShowGain(ILocalizedString? gain)
    {
        GainPill.IsActive = gain != null;
        Gain.LocalizedString = gain;
    }
}
