using System.Numerics;

namespace Harborside.Studio;

/// <summary>Material of a part of a figure.</summary>
public sealed record FigureMaterial(Vector3 Colour)
{
    public FigureMaterial(uint hex) : this(Studio.Colour.Linear(hex)) { }

    /// <summary>Returns the colour at a position, in coordinates of the part.</summary>
    public Func<Vector3, Vector3, Vector3>? Pattern { get; init; }

    /// <summary>Strength of the highlight: skin 0.12, hair 0.35, metal 1.</summary>
    public float Gloss { get; init; }

    /// <summary>Colour of the highlight: 0 is white, 1 is that of the material, as on hair, silk and gold.</summary>
    public float Tinted { get; init; }

    /// <summary>How far light reaches into the shaded side, where it becomes red: 1 for skin, 0.3 for cloth.</summary>
    public float Soft { get; init; } = 0.3f;

    /// <summary>Part of the colour that is visible without light, for eyes.</summary>
    public float Glow { get; init; }

    public Vector3 At(Vector3 p) => Pattern is null ? Colour : Pattern(p, Colour);
}
