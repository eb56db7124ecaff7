namespace Harborside.Game.UI;

/// <summary>The vertical alignment of a view in a row, or the horizontal alignment in a column.</summary>
public enum CrossAlignment
{
    Start,
    Middle,
    End,
    Fill,
}
