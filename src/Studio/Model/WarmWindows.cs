/*
 * Adds glowing panes to the ordinary windows of a wall. Each method first builds the unlit window,
 * then lays an amber surface just in front of its glass but behind the bars. Depths therefore
 * depend on those used in Wall and Windows.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Lit windows for the buildings of the cold islands.</summary>
public static class WarmWindows
{
    public static readonly Material Amber = new(Colour.Linear(0xFFA62A))
    {
        Glow = 0.88f,
        Pattern = (uv, colour) => Vector3.Lerp(colour * new Vector3(0.92f, 0.52f, 0.25f), new Vector3(1, 0.74f, 0.26f),
            Math.Clamp(uv.Y, 0, 1)),
    };

    /// <summary>Like <see cref="Wall.Window"/>, lit, with a little snow on the sill.</summary>
    public static void Lit(this Wall wall, float x, float y, float width = 0.18f, float height = 0.20f, Material? frame = null,
        Material? shutters = null, bool snow = true)
    {
        wall.Window(x, y, width, height, frame, shutters);
        // 0.008 lies between the glass at 0.006 and the front of the bars at 0.018.
        wall.Mesh.Quad(wall.Place(x, y, 0.008f), wall.Along * width, Vector3.UnitZ * height, Amber, Vector2.One);
        if (!snow) return;
        // The low power makes the snow swell quickly from radius 0.006 at the ends to 0.026 in the
        // middle. Max keeps a sine rounded below zero from turning into NaN.
        wall.Mesh.Tube(t => wall.Place(x - 0.03f + t * (width + 0.06f), y + 0.006f, 0.034f),
            t => 0.006f + 0.020f * MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * t)), 0.3f), Snow.White, 12, 8);
    }

    /// <summary>Adds a lit round window.</summary>
    public static void LitPorthole(this Wall wall, float x, float y, float radius, Material? frame = null)
    {
        // Here x and y are the centre, not the lower left corner as in Lit. The porthole has no
        // bars, so they follow below.
        wall.Porthole(x, y, radius, frame);
        wall.Mesh.Disc(wall.Place(x, y, 0.016f), wall.Along * radius, Vector3.UnitZ * radius, Amber, 24);
        wall.Panel(x - radius, y - 0.008f, radius * 2, 0.016f, 0.024f, frame ?? Paint.White);
        wall.Panel(x - 0.008f, y - radius, 0.016f, radius * 2, 0.024f, frame ?? Paint.White);
    }
}
