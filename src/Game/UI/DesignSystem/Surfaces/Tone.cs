namespace Harborside.Game.UI;

/// <summary>Colours by meaning: go on, destroy, look, say no, pay with gold, rare.</summary>
public enum Tone
{
    Green,
    Red,
    Blue,
    Gray,
    Gold,
    Purple,
}
