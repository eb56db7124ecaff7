/*
 * Builds the mesh of an office tower and offers it to the catalogue as one work on 2×2 tiles.
 * Office stacks a wide hall, a low and a tall glass block that overlap, and the roof details on a
 * single plot. Paperclip and Party only append to the mesh or wall they are handed, so they run
 * once the block that carries them exists.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class PaperclipTower : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("officeTower", 2, () => Office(new(0xC7CCD6, 0xFFFFFF, 0xFFB52E)));

    /// <summary>An office tower of glass on 2×2 tiles, with a mast in the shape of a paper clip.</summary>
    public static Mesh Office(Scheme scheme, int storeys = 9)
    {
        var plot = new Plot(2, 2, Paint.Paving);
        var trim = Paint.Plaster(scheme.Trim);
        var height = storeys * 0.26f;
        var hall = plot.Box(0.18f, 0.18f, 1.54f, 1.54f, 0.40f, Paint.Stone(scheme.Wall));
        foreach (var face in hall.Walls)
        {
            face.Windows(4, 0.04f, 0.26f, 0.28f, cross: false);
            face.Panel(0.40f, 0.34f, face.Width - 0.80f, 0.05f, 0.22f, Paint.Plaster(scheme.Accent));
        }
        hall.Flat(Paint.Lawn, trim);
        var low = plot.Box(0.28f, 0.62f, 1.32f, 0.98f, height * 0.66f, Paint.Curtain, z: 0.42f);
        low.Flat(Paint.Concrete, trim, 0.06f);
        // The strip starts at 0.28 + 1.0 = 1.28, exactly where the tall block ends, so the
        // machines stay out of that block.
        new Solid(plot.Mesh, low.Min + new Vector3(1.0f, 0, 0), low.Size with { X = 0.3f }).Machines(1);
        var tall = plot.Box(0.28f, 0.28f, 1.00f, 0.90f, height, Paint.Curtain, z: 0.42f);
        tall.Flat(Paint.Concrete, trim, 0.08f);
        plot.Box(0.40f, 0.40f, 0.30f, 0.26f, 0.14f, Paint.Concrete, z: tall.Top);
        Paperclip(plot.Mesh, new(0.84f, 0.76f, tall.Top), 1.15f);
        // Floor 5 covers heights 1.305 to 1.52 and fits below the low block's 9 * 0.26 * 0.66 =
        // 1.54. A smaller storey count lowers that limit.
        Party(low.Left, 5);
        foreach (var i in Enumerable.Range(0, 3)) plot.Mesh.Bush(1.84f, 0.40f + i * 0.50f, 0.09f, seed: i);
        return plot.Mesh;
    }

    /// <summary>Adds the mast: a single wire with four bends that faces the viewer.</summary>
    private static void Paperclip(Mesh mesh, Vector3 foot, float height)
    {
        List<Vector2> wire = [new(-0.62f, 0.80f)];
        // Appends half a circle as eleven points, from middle - radius over level + radius to
        // middle + radius. A negative radius runs from right to left through the bottom instead.
        // Each bend starts at the x where the last one ended, so the jump between them becomes a
        // straight upright wire.
        void Bend(float middle, float radius, float level, int way)
        {
            for (var i = 0; i <= 10; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 10);
                wire.Add(new(middle - way * radius * cos, level + way * radius * sin));
            }
        }
        Bend(0, 0.62f, 2.38f, 1);
        Bend(0.14f, -0.48f, 0.50f, 1);
        Bend(0, 0.34f, 1.98f, 1);
        wire.Add(new(0.34f, 0.95f));
        // The highest wire point is 2.38 + 0.62 = 3.0, so the division makes height the distance
        // from foot to tip.
        var size = height / 3;
        Vector3 At(Vector2 p) => foot + (Iso.ScreenRight * p.X * 0.95f + Vector3.UnitZ * p.Y) * size;
        for (var i = 1; i < wire.Count; i++)
        {
            mesh.Turn(At(wire[i - 1]), At(wire[i]) - At(wire[i - 1]),
                [new(0.038f, 0), new(0.038f, Vector3.Distance(At(wire[i - 1]), At(wire[i])))], Paint.Steel, 12);
            // A ball of the wire's radius fills the gap where two cylinders meet at an angle.
            mesh.Ellipsoid(At(wire[i]), new(0.038f), Paint.Steel, 8);
        }
        mesh.Ellipsoid(At(wire[0]), new(0.038f), Paint.Steel, 8);
    }

    /// <summary>Adds closed blinds on one floor, with a balloon behind the glass.</summary>
    private static void Party(Wall wall, int floor)
    {
        var blinds = Paint.Plaster(0xFFE6A8) with { Pattern = (uv, c) => uv.Y / 0.04f % 1 < 0.28f ? c * 0.72f : c };
        wall.Panel(0.02f, floor * 0.26f + 0.005f, wall.Width - 0.04f, 0.215f, 0.010f, blinds);
        wall.Mesh.Ellipsoid(wall.Place(0.80f, floor * 0.26f + 0.115f, 0.02f), new Vector3(0.085f, 0.030f, 0.100f), Paint.Lacquer(0xE9508C),
            14);
        wall.Mesh.Ellipsoid(wall.Place(0.52f, floor * 0.26f + 0.095f, 0.02f), new Vector3(0.070f, 0.025f, 0.085f), Paint.Lacquer(0x2FA0EE),
            14);
    }
}
