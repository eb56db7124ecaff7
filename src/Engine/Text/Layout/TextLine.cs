namespace Harborside.Engine;

/// <summary>A line of a text: a range of its pieces.</summary>
/// <param name="Width">Without the spaces at the end of the line.</param>
internal readonly record struct TextLine(int FirstPiece, int EndPiece, float Width, float Size)
{
    public float Left { get; init; }

    public float Bottom { get; init; }

    public float Height { get; init; }

    /// <summary>The y coordinate on which its letters stand.</summary>
    public float Baseline { get; init; }
}
