/*
 * Colours a disc by turning its uv into a place around the middle, then reading the ring from the
 * distance and the tile from the angle.
 */
using System.Numerics;

namespace Harborside.Studio;

public static class Mosaics
{
    /// <summary>Creates a material for a <see cref="Shaping.Disc"/>: small tiles in rings, each ring in the next colour.</summary>
    public static Material Rings(float radius, float tile, params uint[] colours)
    {
        // At least one colour is needed, because the first is also the base colour.
        var glazes = colours.Select(Colour.Linear).ToArray();
        return new(glazes[0])
        {
            Pattern = (uv, _) =>
            {
                var place = (uv * 2 - Vector2.One) * radius;
                var reach = place.Length() / tile;
                var ring = (int)reach;
                // The rounded tile count lets the joints meet after a full turn; ring 2 gets 16
                // tiles, from 15.7.
                var across = (MathF.Atan2(place.Y, place.X) / MathF.Tau + 1) * MathF.Max(1, MathF.Round(MathF.Tau * (ring + 0.5f)));
                var isJoint = reach - ring < 0.10f || (across - MathF.Floor(across)) < 0.10f;
                var tone = isJoint ? 0.82f : 0.94f + 0.12f * Noise.Hash(ring, (int)across);
                return glazes[ring % glazes.Length] * tone;
            },
        };
    }
}
