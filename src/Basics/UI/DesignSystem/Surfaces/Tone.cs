namespace Harborside.Game.UI;

/// <summary>Colours with a meaning: continue, destroy, look, decline, pay with gold, rare.</summary>
public enum Tone
{
    Green,
    Red,
    Blue,
    Gray,
    Gold,
    Purple,
}
