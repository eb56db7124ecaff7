using System.Numerics;

namespace Harborside.Studio;

/// <summary>Changes the base colour at a place on the surface. uv is in tile units: x along the face, y up the face.</summary>
public delegate Vector3 Pattern(Vector2 uv, Vector3 colour);

public sealed record Material(Vector3 Colour)
{
    public Pattern? Pattern { get; init; }

    /// <summary>Strength of the sun's highlight: 0 for plaster, 0.3 for lacquer, 1 for chrome.</summary>
    public float Gloss { get; init; }

    /// <summary>Part of the colour that shines without light: window glass, lamps.</summary>
    public float Glow { get; init; }

    /// <summary>Letters and pictures, which must not be mirrored.</summary>
    public bool Readable { get; init; }

    /// <summary>On slopes: rows of tiles at the eave that snow leaves bare.</summary>
    public float BareRows { get; init; }

    public Vector3 At(Vector2 uv) => Pattern is null ? Colour : Pattern(uv, Colour);
}
