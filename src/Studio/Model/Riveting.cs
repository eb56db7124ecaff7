using System.Numerics;

namespace Harborside.Studio;

/// <summary>Metal sheets, bands and rivets for boilers, kettles and hulls.</summary>
public static class Riveting
{
    /// <summary>Metal beaten by hand: every dent of the hammer is a little brighter in its middle.</summary>
    public static Material Sheets(uint metal, float blow = 0.06f) => Paint.Metal(metal) with
    {
        Pattern = (uv, colour) => colour * (1.06f - 0.20f * Noise.Spots(uv / blow).Nearest),
    };

    /// <summary>Adds a band around something round and upright, with rivets only on the visible side.</summary>
    public static void RivetedBand(this Mesh mesh, Vector3 foot, float radius, float height, Material metal, int rivets)
    {
        mesh.Lathe(foot, [new(radius, 0), new(radius + 0.018f, 0), new(radius + 0.018f, height), new(radius, height)], metal, 56,
            sharp: true);
        for (var i = 0; i < rivets; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / rivets);
            if (sin + cos < -0.1f) continue;
            mesh.Ellipsoid(foot + new Vector3(cos * (radius + 0.018f), sin * (radius + 0.018f), height / 2), new(0.017f),
                metal with { Colour = metal.Colour * 1.25f }, 6);
        }
    }
}
