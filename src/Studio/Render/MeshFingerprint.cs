using System.Numerics;

namespace Harborside.Studio;

/// <summary>Adds everything that determines the picture of a mesh to a fingerprint.</summary>
public sealed partial class Mesh
{
    private const int Samples = 64, PictureSamples = 1024;
    private const float Weight = 100;   // so that small differences of colours, which are visible, exceed the tolerance of fingerprints

    public void Describe(Fingerprint fingerprint)
    {
        DescribeForm(fingerprint);
        fingerprint.Add(Snowy);
        var materials = new Dictionary<Material, int>(ReferenceEqualityComparer.Instance);
        foreach (var triangle in Triangles)
        {
            if (materials.TryAdd(triangle.Material, materials.Count)) Describe(triangle.Material, fingerprint);
            fingerprint.Add(materials[triangle.Material]);
        }
    }

    /// <summary>Adds only positions and normals, on which the shadow depends.</summary>
    public void DescribeForm(Fingerprint fingerprint)
    {
        foreach (var triangle in Triangles) fingerprint.Add(triangle.A).Add(triangle.B).Add(triangle.C);
    }

    /// <summary>A pattern is code, so the fingerprint contains its colours at evenly distributed positions.</summary>
    private static void Describe(Material material, Fingerprint fingerprint)
    {
        fingerprint.Add(material.Gloss).Add(material.Glow).Add(material.BareRows).Add(material.Readable);
        var colours = new Vector3[material.Pattern is null ? 1 : material.Readable ? PictureSamples : Samples];
        for (var i = 0; i < colours.Length; i++)
            colours[i] = material.At(new(i * 0.7548777f % 1, i * 0.5698403f % 1)) * Weight;
        fingerprint.Add<Vector3>(colours);
    }
}
