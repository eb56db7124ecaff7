using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Hull of a boat, for things that float or are built from an old boat. It lies along u with its middle on the origin; z = 0 is the water.
/// Stern is the width of its rear end (0 to 1), Sheer how far bow and stern rise above the middle.
/// </summary>
public sealed record Hull(float Length, float Width, float Height)
{
    public float Stern { get; init; } = 0.75f;
    public float Sheer { get; init; } = 0.06f;
    public float Draught { get; init; } = 0.02f;

    /// <summary>Returns a position on the rim: t runs from stern (0) to bow (1), side is -1 or 1, and closer to 0 further inside.</summary>
    public Vector3 Rail(float t, float side) => new((t - 0.5f) * Length, side * Half(t), Height + Rise(t));

    /// <summary>Returns the position where the hull meets the water.</summary>
    public Vector3 Waterline(float t, float side) => Skin(t, side, Draught / (Draught + Height + Rise(t)));

    /// <summary>Builds the mesh. Sunk is how far the deck lies below the rail.</summary>
    public Mesh Build(Material paint, Material deck, Material rail, Material? band = null, float sunk = 0.04f)
    {
        var mesh = new Mesh();
        foreach (var side in new[] { -1, 1 })
        {
            mesh.Sheet((t, up) => Skin(t, side, up), paint, 28, 8, new(Length, Height));
            if (band is not null) mesh.Sheet((t, up) => Skin(t, side, 0.66f + up * 0.16f) + new Vector3(0, side * 0.008f, 0), band, 28, 2);
            mesh.Tube(t => Rail(t, side) + new Vector3(0, 0, 0.005f), 0.022f, rail, 28, 6);
        }
        mesh.Sheet((x, up) => Vector3.Lerp(Skin(0, -1, up), Skin(0, 1, up), x), paint, 2, 6, new(Width, Height));
        mesh.Tube(t => Rail(0, t * 2 - 1) + new Vector3(0, 0, 0.005f), 0.022f, rail, 6, 6);
        mesh.Sheet((t, across) => Rail(t, (across * 2 - 1) * 0.97f) - new Vector3(0, 0, sunk), deck, 28, 2, new(Length, Width));
        return mesh;
    }

    /// <summary>
    /// Returns a position on the outside, from the keel (up = 0) to the rim (1). The sides bulge, and both ends lean outwards.
    /// </summary>
    public Vector3 Skin(float t, float side, float up)
    {
        var rim = Rail(t, side);
        var (toBow, toStern) = (t * t * t * t, (1 - t) * (1 - t) * (1 - t));
        var rake = Length * 0.08f * (1 - up) * (toBow - 0.4f * toStern);
        return new(rim.X - rake, rim.Y * (0.62f + 0.38f * MathF.Sin(up * 1.571f)), float.Lerp(-Draught, rim.Z, up));
    }

    private float Half(float t)
    {
        var towardsBow = MathF.Max(0, (t - 0.42f) / 0.58f);
        var towardsStern = MathF.Max(0, (0.42f - t) / 0.42f);
        return Width / 2 * MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(towardsBow, 2.3f))) * (1 - (1 - Stern) * towardsStern * towardsStern);
    }

    private float Rise(float t) => Sheer * (t > 0.42f ? 1.4f * MathF.Pow((t - 0.42f) / 0.58f, 2)
        : 0.6f * MathF.Pow((0.42f - t) / 0.42f, 2));
}
