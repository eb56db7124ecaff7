namespace Harborside.Game.UI;

/// <summary>A small thing with a picture, words, or both: a chip, a timer, a reward, a counter.</summary>
public sealed class IconLabel : Component
{
    public QVBText? Words { get; init; }

    public Image? Picture { get; init; }

    /// <summary>The plus sign of a counter, if the player can buy more of what it counts.</summary>
    public Component? Plus { get; init; }
}
