using System.Numerics;

namespace Harborside.Engine;

/// <summary>The alignment of a text, or of anything else, in its rectangle.</summary>
public enum TextAnchor
{
    UpperLeft = 0,
    UpperCenter = 1,
    UpperRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    LowerLeft = 6,
    LowerCenter = 7,
    LowerRight = 8,
}

public static class TextAnchorExtensions
{
    /// <summary>The alignment as a fraction of the rectangle: (0, 0) is the lower left corner.</summary>
    public static Vector2 ToPoint(this TextAnchor anchor) => new((int)anchor % 3 / 2f, 1 - ((int)anchor / 3 / 2f));
}
