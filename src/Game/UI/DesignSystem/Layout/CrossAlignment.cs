namespace Harborside.Game.UI;

/// <summary>Where a view stands across its row or column when there is more room than it needs.</summary>
public enum CrossAlignment
{
    Start,
    Middle,
    End,
    Fill,
}
