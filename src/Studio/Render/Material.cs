using System.Numerics;

namespace Harborside.Studio;

/// <summary>Returns the colour at a position of a surface, from its base colour. uv is in tiles: x along the face, y up.</summary>
public delegate Vector3 Pattern(Vector2 uv, Vector3 colour);

public sealed record Material(Vector3 Colour)
{
    public Pattern? Pattern { get; init; }

    /// <summary>Strength of the highlight of the sun: 0 for plaster, 0.3 for lacquer, 1 for chrome.</summary>
    public float Gloss { get; init; }

    /// <summary>Part of the colour that is visible without light, for window glass and lamps.</summary>
    public float Glow { get; init; }

    /// <summary>Whether the surface shows letters or a picture that must not be mirrored.</summary>
    public bool Readable { get; init; }

    /// <summary>For sloping roofs: number of rows of tiles at the eave without snow.</summary>
    public float BareRows { get; init; }

    public Vector3 At(Vector2 uv) => Pattern is null ? Colour : Pattern(uv, Colour);
}
