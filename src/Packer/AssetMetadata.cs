using Harborside.Engine;

namespace Harborside.Packer;

/// <summary>Metadata of one asset that the game needs besides the file: one line in the manifest of its category.</summary>
public sealed record AssetMetadata
{
    public string Name { get; init; } = "";
    public string Fingerprint { get; init; } = "";

    /// <summary>Pixels per world unit; 0 for sounds.</summary>
    public float PixelsPerUnit { get; init; }

    /// <summary>The pixel at the position of the object, counted from the lower left corner of a frame.</summary>
    public float[]? Pivot { get; init; }

    /// <summary>Number of animation frames, side by side in the file; 0 for a single picture.</summary>
    public int Frames { get; init; }

    /// <summary>Positions at which the game adds moving parts such as smoke, in world units from the pivot.</summary>
    public PictureMark[]? Marks { get; init; }

    /// <summary>Polygon that can be clicked: x and y in turn, in world units from the pivot, y upwards.</summary>
    public float[]? Outline { get; init; }
}
