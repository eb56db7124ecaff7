using System.Numerics;

namespace Harborside.Studio;

public sealed record Part(Shape Shape, FigureMaterial Material, Pose Pose)
{
    public Vector3 Centre { get; } = Pose.Outside(Shape.Centre);

    public float Far(Vector3 p) => Vector3.Distance(p, Centre) - Shape.Radius;
}

/// <summary>All parts of a portrait. x runs to the right, y up, z towards the viewer; a head is 2 high.</summary>
public sealed class Figure
{
    public List<Part> Parts { get; } = [];

    /// <summary>Pose of the whole figure. It applies to parts that are added later.</summary>
    public Pose Stance { get; init; } = Pose.None;

    public void Add(Shape shape, FigureMaterial material, Pose? pose = null) => Parts.Add(new(shape, material, Stance.Holding(pose ?? Pose.None)));

    /// <summary>
    /// Adds the appearance to a fingerprint. Shapes and patterns are code, so they are evaluated at evenly distributed positions of each
    /// part.
    /// </summary>
    public void Describe(Fingerprint fingerprint)
    {
        const int samples = 96;
        foreach (var (shape, material, pose) in Parts)
        {
            fingerprint.Add(pose).Add(shape.Centre).Add(shape.Radius).Add(material.Gloss).Add(material.Tinted).Add(material.Soft).Add(material.Glow);
            for (var i = 0; i < samples; i++)
            {
                var spread = new Vector3(i * 0.8191725f % 1, i * 0.6710436f % 1, i * 0.5497005f % 1) * 2 - Vector3.One;
                var place = shape.Centre + spread * MathF.Min(shape.Radius, 3);
                fingerprint.Add(shape.At(place)).Add(material.At(place));
            }
        }
    }
}
