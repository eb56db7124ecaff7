using Harborside.Engine;

namespace Harborside.Studio;

/// <summary>What the game must know about an asset besides the file itself: one line of its category's manifest.</summary>
public sealed record AssetFacts
{
    public string Name { get; init; } = "";
    public string Fingerprint { get; init; } = "";

    /// <summary>Pixels for one unit of the world; 0 for sounds.</summary>
    public float PixelsPerUnit { get; init; }

    /// <summary>The pixel that lies on the object's position, counted from the lower left corner of a frame.</summary>
    public float[]? Pivot { get; init; }

    /// <summary>Pixels at the left, bottom, right and top that keep their size when the picture is stretched.</summary>
    public float[]? Border { get; init; }

    /// <summary>Frames of an animation, side by side in the file; 0 for a single picture.</summary>
    public int Frames { get; init; }

    /// <summary>Where the game adds what moves, seen from the pivot.</summary>
    public PictureMark[]? Marks { get; init; }

    /// <summary>The area that can be tapped: x and y in turn, in units of the world, seen from the pivot, y upwards.</summary>
    public float[]? Outline { get; init; }
}
