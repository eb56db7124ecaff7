namespace Harborside.Game.UI;

/// <summary>A bar of the HUD: a picture over its beginning, numbers in it, perhaps a warning on the picture.</summary>
public sealed class Gauge : Component
{
    public required Image Picture { get; init; }

    /// <summary>On the picture: the level.</summary>
    public QVBText? Number { get; init; }

    public required QVBText Words { get; init; }

    public required BarFill Fill { get; init; }

    public Image? Warning { get; init; }
}
