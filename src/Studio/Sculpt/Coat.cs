using System.Numerics;

namespace Harborside.Studio;

/// <summary>What a part of a figure is made of.</summary>
public sealed record Coat(Vector3 Colour)
{
    public Coat(uint hex) : this(Studio.Colour.Linear(hex)) { }

    /// <summary>Changes the colour at a place, in the part's own coordinates.</summary>
    public Func<Vector3, Vector3, Vector3>? Pattern { get; init; }

    /// <summary>Strength of the highlight: skin 0.12, hair 0.35, metal 1.</summary>
    public float Gloss { get; init; }

    /// <summary>0 gives a white highlight, 1 one in the coat's own colour: hair, silk, gold.</summary>
    public float Tinted { get; init; }

    /// <summary>How far light creeps round the shape and glows red at the edge of shadow: 1 for skin, 0.3 for cloth.</summary>
    public float Soft { get; init; } = 0.3f;

    /// <summary>Part of the colour that needs no light: eyes.</summary>
    public float Glow { get; init; }

    public Vector3 At(Vector3 p) => Pattern is null ? Colour : Pattern(p, Colour);
}
