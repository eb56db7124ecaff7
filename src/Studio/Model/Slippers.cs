/*
 * Builds one slipper per method, each as a new mesh around its own origin with the toe towards +u.
 * Slipper supplies the common sole and toe cap, and the methods add their decoration to it; Beach
 * builds its own sole, because it has straps instead of a cap.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>A slipper in the style of each island, 0.2 long, pointing along u.</summary>
public static class Slippers
{
    private static Mesh Slipper(Material sole, Material upper)
    {
        var mesh = new Mesh();
        mesh.Oval(Vector3.Zero, new(0.095f, 0.042f), [new(1, 0), new(1.04f, 0.012f), new(1, 0.024f), new(0, 0.024f)], sole);
        mesh.Ellipsoid(new(0.035f, 0, 0.026f), new(0.060f, 0.043f, 0.042f), upper, 12);
        return mesh;
    }

    public static Mesh Lawn()
    {
        var mesh = Slipper(Paint.Plaster(0xFFF4DC), Paint.Hedge);
        // The sine of steps of 2.2 radians scatters the blossoms to both sides while they advance
        // towards the toe.
        for (var i = 0; i < 5; i++) mesh.Ellipsoid(new(0.01f + 0.018f * i, 0.022f * MathF.Sin(i * 2.2f), 0.062f), new(0.012f),
            Plants.Blossom(i), 6);
        return mesh;
    }

    public static Mesh Beach()
    {
        var mesh = new Mesh();
        mesh.Oval(Vector3.Zero, new(0.095f, 0.044f), [new(1, 0), new(1, 0.028f), new(0, 0.028f)], Paint.Lacquer(0xFFC81E));
        // Both straps start together near the toe and end at z = 0.02, inside the 0.028 thick
        // sole, which hides their open ends.
        foreach (var side in new[] { -1, 1 }) mesh.Tube(Shaping.Bow(new(0.055f, 0, 0.03f), new(0.05f, side * 0.01f, 0.07f),
            new(0.01f, side * 0.045f, 0.06f), new(-0.015f, side * 0.040f, 0.02f)), 0.010f, Paint.Lacquer(0xF0487C), 10, 8);
        return mesh;
    }

    public static Mesh Desert()
    {
        var silk = Paint.Lacquer(0x8A5AD8);
        var mesh = Slipper(Paint.Gold, silk);
        mesh.Tube(Shaping.Bow(new(0.07f, 0, 0.02f), new(0.14f, 0, 0.01f), new(0.15f, 0, 0.08f), new(0.105f, 0, 0.08f)),
            t => 0.026f - 0.016f * t, silk, 12, 8);
        // Covers the open end of the curled toe, whose radius has shrunk to 0.010 there.
        mesh.Ellipsoid(new(0.105f, 0, 0.082f), new(0.015f), Paint.Gold, 8);
        return mesh;
    }

    public static Mesh Lava()
    {
        var leather = Paint.Plaster(0x8A4A2C);
        var mesh = Slipper(Paint.Dark, leather);
        // The profile turns inwards at the top and falls to 0.08 in the middle, so the shaft looks
        // hollow.
        mesh.Lathe(new(-0.035f, 0, 0.01f), [new(0.040f, 0), new(0.042f, 0.09f), new(0.050f, 0.10f), new(0.034f, 0.11f), new(0, 0.08f)],
            leather, 14);
        return mesh;
    }

    public static Mesh Snow()
    {
        var mesh = Slipper(Paint.White, Wool.Striped(0.5f, false, 0xE8392F, 0xFFFFFF));
        mesh.Ellipsoid(new(0.04f, 0, 0.072f), new(0.024f), Paint.White, 10);
        mesh.Ring(new(-0.012f, 0, 0.035f), new(0.02f, 0, 0.012f), new(0, 0.038f, 0), 0.014f, Paint.White, 16, 8);
        return mesh;
    }
}
