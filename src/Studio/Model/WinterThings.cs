/*
 * Builds small props, each in a new mesh that the caller can place. Parts are set in fixed
 * coordinates with z up, and they overlap slightly where they meet, so that no gaps show. Keep
 * those overlaps when you change a height.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Winter equipment that stands or lies in front of doors. Everything stands on its origin.</summary>
public static class WinterThings
{
    /// <summary>A sledge that lies along u, 0.3 long.</summary>
    public static Mesh Sledge(uint seat = 0xE8503C)
    {
        var mesh = new Mesh();
        foreach (var v in new[] { -0.055f, 0.055f })
        {
            // The last point lies above and behind the third, which curls the front of the runner
            // up.
            mesh.Tube(Shaping.Bow(new(-0.16f, v, 0.015f), new(0.10f, v, 0.015f), new(0.22f, v, 0.02f), new(0.16f, v, 0.10f)), 0.013f,
                Paint.Wood, 14, 6);
            // The posts end at 0.075, inside the slats, which start at 0.07.
            foreach (var u in new[] { -0.10f, 0.06f }) mesh.Beam(new(u, v, 0.01f), new(u, v, 0.075f), 0.022f, Paint.Wood);
        }
        // Slats are 0.042 wide and start 0.055 apart, which leaves gaps of 0.013.
        foreach (var v in new[] { -0.07f, -0.015f, 0.04f })
            mesh.Box(new(-0.16f, v, 0.07f), new(0.27f, 0, 0), new(0, 0.042f, 0), new(0, 0, 0.022f), Paint.Lacquer(seat));
        return mesh;
    }

    /// <summary>Two skis with their poles, stuck into the snow, facing u.</summary>
    public static Mesh Skis(uint colour = 0x2F86C8)
    {
        var mesh = new Mesh();
        foreach (var v in new[] { -0.045f, 0.045f })
        {
            // The factors on v bring the skis together towards the top, from 0.045 to 0.0135 off
            // the middle.
            mesh.Tube(Shaping.Bow(new(0, v, 0), new(0, v * 0.9f, 0.2f), new(-0.03f, v * 0.4f, 0.4f), new(0.03f, v * 0.3f, 0.52f)), 0.021f,
                Paint.Lacquer(colour), 12, 6);
            // The poles start outside the skis, at three times their distance, and lean inwards.
            mesh.Beam(new(0.02f, v * 3, 0), new(-0.02f, v * 1.5f, 0.36f), 0.016f, Paint.Steel);
        }
        return mesh;
    }

    /// <summary>A lantern on the ground, 0.2 high.</summary>
    public static Mesh Lantern(uint iron = 0xD8483C)
    {
        var (mesh, frame) = (new Mesh(), Paint.Lacquer(iron));
        mesh.Lathe(Vector3.Zero, [new(0.055f, 0), new(0.055f, 0.025f), new(0, 0.025f)], frame, 14, sharp: true);
        // This cylinder has no ends of its own; the base closes it below and the roof at 0.125
        // above.
        mesh.Lathe(new(0, 0, 0.025f), [new(0.042f, 0), new(0.042f, 0.10f)], Paint.Lamp(0xFFC850), 12);
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2);
            // Posts stand at 0.046, just outside the glass at 0.042, and run 0.005 into both base
            // and roof.
            mesh.Beam(new(cos * 0.046f, sin * 0.046f, 0.02f), new(cos * 0.046f, sin * 0.046f, 0.13f), 0.014f, frame);
        }
        mesh.Lathe(new(0, 0, 0.125f), [new(0.060f, 0), new(0.022f, 0.045f), new(0, 0.05f)], frame, 14);
        // The upright ring dips to 0.16, below the roof's peak at 0.175, so the handle is
        // attached.
        mesh.Ring(new(0, 0, 0.19f), new(0.020f, -0.020f, 0), new(0, 0, 0.030f), 0.007f, frame, 12, 6);
        return mesh;
    }

    /// <summary>A snow shovel, stuck into the snow; its blade faces u.</summary>
    public static Mesh Shovel(uint blade = 0xF5A92E)
    {
        var mesh = new Mesh();
        mesh.Beam(new(0, 0, 0.10f), new(-0.05f, 0, 0.46f), 0.020f, Paint.Wood);
        mesh.Beam(new(-0.05f, -0.045f, 0.46f), new(-0.05f, 0.045f, 0.46f), 0.022f, Paint.Wood);
        // The blade leans back like the shaft and rises to 0.16, so it encloses the shaft's lower
        // end at 0.10.
        mesh.Box(new(0.01f, -0.075f, 0), new(0, 0.15f, 0), new(0.018f, 0, 0), new(-0.02f, 0, 0.16f), Paint.Lacquer(blade));
        return mesh;
    }
}
