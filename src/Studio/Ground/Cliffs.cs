using System.Numerics;

namespace Harborside.Studio;

/// <summary>Where turf is cut off: by waves above a beach, or high above the sea.</summary>
/// <param name="turfAt">How deep a place lies within turf.</param>
public sealed class Cliffs(Earth earth, Surface soil, Func<Vector2, float> turfAt)
{
    /// <param name="height">How much of it can be seen there, in tiles down the screen's diagonal.</param>
    public Vector3 ColourAt(Vector2 p, float height)
    {
        // How far down the place lies: turf begins somewhere above it.
        var (down, above) = (0f, height);
        for (var i = 0; i < 6; i++)
        {
            var middle = (down + above) / 2;
            if (turfAt(p - new Vector2(middle)) > 0) above = middle;
            else down = middle;
        }
        var (share, across) = (above / height, (p.X - p.Y) * 3.2f);
        return height < 0.12f ? Vector3.Lerp(earth.Edge, earth.Bank, share)
            : soil is Surface.Snow or Surface.Mud ? Columns(across, share)
            : Layers(p, across, share);
    }

    /// <summary>Grass hangs over the edge, and layers of earth run along below it.</summary>
    private Vector3 Layers(Vector2 p, float across, float share)
    {
        var fringe = 0.10f + 0.20f * Noise.Smooth(new(across * 3.1f, 0), 17);
        if (share < fringe && soil == Surface.Grass) return Colour.Linear(share < fringe * 0.6f ? 0x6FA42Eu : 0x4F7E26u);
        var layer = Noise.Smooth(new(across * 0.35f, share * 5 + 0.6f * Noise.Smooth(p * 1.7f, 18)), 19);
        var colour = Vector3.Lerp(earth.Edge, earth.Bank, Noise.Step(0.15f, 1, share)) * (0.88f + 0.24f * layer);
        // The side that looks to the left is sunny.
        var (toRight, toLeft) = (turfAt(p + new Vector2(0.3f, -0.3f)), turfAt(p + new Vector2(-0.3f, 0.3f)));
        return colour * Vector3.Lerp(new(0.66f, 0.64f, 0.72f), new(1.16f, 1.12f, 1.04f), Noise.Step(-0.45f, 0.45f, toRight - toLeft));
    }

    /// <summary>Rock and ice stand like organ pipes.</summary>
    private Vector3 Columns(float across, float share)
    {
        var column = (int)MathF.Floor(across + 0.6f * Noise.Smooth(new(across, share * 2), 17));
        var stone = Vector3.Lerp(earth.Edge, earth.Bank, Noise.Step(0.05f, 0.9f, share + 0.3f * (Noise.Hash(column, 0, 18) - 0.5f)));
        return stone * (0.86f + 0.28f * Noise.Hash(column, 0, 19)) * (share < 0.12f ? 1.2f : 1);
    }
}
