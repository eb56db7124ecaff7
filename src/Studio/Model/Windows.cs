/*
 * Adds round and arched openings to a wall, in the wall's own coordinates. Arched windows and
 * doors share one private method that builds filling, frame and sill; the door then adds its step
 * and knob. Round windows are turned around the wall's outward direction instead.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Windows and doors that aren't rectangular.</summary>
public static class Windows
{
    /// <summary>Adds a round window.</summary>
    public static void Porthole(this Wall wall, float x, float y, float radius, Material? frame = null)
    {
        // The profile goes out along the outer edge, across the front and back in to 0.01, just
        // behind the glass at 0.012, so no gap shows between them.
        wall.Mesh.Turn(wall.Place(x, y, 0), wall.Out, [new(radius * 1.28f, 0), new(radius * 1.28f, 0.03f), new(radius, 0.035f),
            new(radius, 0.01f)], frame ?? Paint.White, 24, sharp: true);
        wall.Mesh.Disc(wall.Place(x, y, 0.012f), wall.Along * radius, Vector3.UnitZ * radius, Paint.Glass, 24);
    }

    /// <summary>Adds a window with a round top. The height includes it.</summary>
    public static void Arched(this Wall wall, float x, float y, float width, float height, Material? frame = null, bool cross = true,
        Material? pane = null) =>
        wall.Arch(x, y, width, height, pane ?? Paint.Glass, frame ?? Paint.White, cross);

    /// <summary>Adds a door with a round top.</summary>
    public static void ArchedDoor(this Wall wall, float x, Material leaf, float width = Wall.DoorWidth, float height = 0.40f,
        Material? frame = null)
    {
        wall.Arch(x, 0, width, height, leaf, frame ?? Paint.White, cross: false);
        // The step is deeper than the sill that Arch adds and covers the part of it above the
        // ground.
        wall.Panel(x - 0.03f, 0, width + 0.06f, 0.025f, 0.09f, Paint.Concrete);
        wall.Panel(x + width * 0.78f, height * 0.38f, 0.02f, 0.02f, 0.035f, Paint.Gold);
    }

    /// <summary>
    /// Needs a height of at least half the width; otherwise the arc would start below the bottom.
    /// </summary>
    private static void Arch(this Wall wall, float x, float y, float width, float height, Material filling, Material frame, bool cross)
    {
        const int steps = 12;
        // A width of 0.2 and a height of 0.4 give a half of 0.1 and an arc that starts at 0.3 and
        // peaks at 0.4.
        var (half, straight) = (width / 2, height - width / 2);
        Vector2 Edge(int i)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / steps);
            return new(half - cos * half, straight + sin * half);
        }
        // Texture coordinates span the whole opening, so a pattern runs across all triangles
        // without a break.
        Vertex At(Vector2 p) => new(wall.Place(x + p.X, y + p.Y, 0.010f), wall.Out, new(p.X / width, p.Y / height));
        // Runs from the lower left corner over the arc to the lower right: 15 points, 14 edges.
        // The bottom edge is left open, because the sill covers it.
        Vector2[] outline = [new(0, 0), .. Enumerable.Range(0, steps + 1).Select(Edge), new(width, 0)];
        for (var i = 0; i + 1 < outline.Length; i++)
        {
            // All triangles share the middle of the bottom edge, from which the whole outline is
            // visible.
            wall.Mesh.Add(At(new(half, 0)), At(outline[i]), At(outline[i + 1]), filling);
            Vector3 a = wall.Place(x + outline[i].X, y + outline[i].Y, 0.018f),
                b = wall.Place(x + outline[i + 1].X, y + outline[i + 1].Y, 0.018f);
            wall.Mesh.Beam(a, b, 0.034f, frame);
        }
        wall.Panel(x - 0.04f, y - 0.028f, width + 0.08f, 0.032f, 0.055f, frame);
        if (!cross) return;
        wall.Panel(x + half - 0.007f, y, 0.014f, height, 0.018f, frame);
        wall.Panel(x, y + straight, width, 0.014f, 0.018f, frame);
    }
}
