namespace Harborside.Studio;

/// <summary>Features of a face, independent of its expression. Unless noted otherwise, 1 is the average.</summary>
public sealed record Face
{
    public uint Skin { get; init; } = 0xF9CBA8;
    public uint Iris { get; init; } = 0x7A4A22;
    public uint Brow { get; init; } = 0x4A2C1C;
    public uint Lips { get; init; } = 0xD9746A;

    /// <summary>0 gives the lips the colour of the skin, 1 looks like lipstick.</summary>
    public float LipColour { get; init; } = 0.45f;

    public float Width { get; init; } = 1;
    public float Jaw { get; init; } = 1;
    public float Chin { get; init; } = 1;
    public float Cheeks { get; init; } = 1;
    public float Nose { get; init; } = 1;
    public float NoseLength { get; init; } = 1;
    public float Ears { get; init; } = 1;
    public float BrowWeight { get; init; } = 1;
    public float Lashes { get; init; } = 1;
    public float Eyes { get; init; } = 1;

    /// <summary>Distance between the eyes.</summary>
    public float Gap { get; init; } = 1;

    /// <summary>How far the eyelids are open without an expression; 0.85 looks calm.</summary>
    public float Lids { get; init; } = 1;

    /// <summary>Height of the outer corners of the eyes: higher looks like a cat, lower looks gentle.</summary>
    public float Slant { get; init; } = 0.022f;

    public float Blush { get; init; } = 1;

    /// <summary>From 0 (none) to 1 (many).</summary>
    public float Freckles { get; init; }

    /// <summary>From 0 (none) to 1 (much).</summary>
    public float Stubble { get; init; }

    /// <summary>The depth of the lines beside the mouth, at the eyes and on the forehead, from 0 to 1.</summary>
    public float Age { get; init; }
}
