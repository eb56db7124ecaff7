namespace Harborside.Game.UI;

/// <summary>A small view with an icon, a text, or both, such as a chip, a timer, a reward or a counter.</summary>
public sealed class IconLabel : Component
{
    public QVBText? Words { get; init; }

    public Image? Picture { get; init; }

    /// <summary>The plus sign of a counter, if the player can buy more of the currency.</summary>
    public Component? Plus { get; init; }
}
