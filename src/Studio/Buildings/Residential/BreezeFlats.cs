/*
 * Builds two towers of flats joined by bridges in three colour schemes, which Works hands to the
 * catalogue. Flats calls Tower twice and must do so first, because the bridges and the hat are
 * placed from the solids it returns. Tower hangs a Curtain at each window that Storeys gives it.
 * The hall, the plants and the umbrella have fixed places, and everything ends up in the plot's
 * one mesh.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class BreezeFlats : ICatalogue
{
    /// <summary>
    /// Side of both square towers. The bridges, the slots and the cap are measured from it.
    /// </summary>
    private const float Wide = 0.56f;

    public IEnumerable<IStudioWork> Works => GridObject.Building("breezeFlats", 2,
        () => Flats(new(0xFFD876, 0xFF8468, 0x8A5AD0)),
        () => Flats(new(0xFFB49A, 0xFFE08A, 0x2499B0)),
        () => Flats(new(0xFFF0D2, 0x3FB0B4, 0xE8603C)));

    /// <summary>Flats with wind towers on 2×2 tiles. On the highest balcony the wind carries off a hat.</summary>
    private static Mesh Flats(Scheme scheme)
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xF3DEB4, 0.17f));
        var mesh = plot.Mesh;
        var tall = Tower(plot, 0.16f, 0.80f, 6, scheme);
        var low = Tower(plot, 1.26f, 0.14f, 5, scheme);
        // Each bridge runs level from the tall tower's face towards u to the low tower's face
        // towards v, so it crosses the gap at a slant. The highest, at 3.9 storeys, still meets
        // the low tower, which has five.
        foreach (var storey in new[] { 1.9f, 2.9f, 3.9f })
            Bridge(mesh, new(tall.Min.X + Wide, 0.98f, storey * Solid.StoreyHeight), new(1.42f, low.Min.Y + Wide, storey
                * Solid.StoreyHeight), scheme);
        Hat(mesh, new(0.30f, 1.62f, tall.Min.Z + Solid.StoreyHeight * 5.4f), scheme.Accent);

        var hall = plot.Box(0.80f, 0.30f, 0.42f, 0.56f, 0.44f, Paint.Plaster(scheme.Roof));
        hall.Flat(Paint.Tiles(0xF0D8B0, 0.09f), Paint.White);
        hall.Left.ArchedDoor(0.11f, Paint.Planks(scheme.Accent), 0.20f, 0.36f);
        plot.Box(0.90f, 0.88f, 0.24f, 1.06f, 0.012f, Paint.Tiles(0xFFF0D0, 0.12f));
        mesh.Palm(1.76f, 1.56f, 0.62f, 4);
        foreach (var (u, v, size) in new[] { (0.34f, 1.70f, 0.16f), (0.66f, 1.80f, 0.11f), (1.36f, 1.74f, 0.14f) })
            mesh.Agave(new(u, v, 0.02f), size, size > 0.12f ? 0x6ABFA0u : 0x8ACB8Au);
        foreach (var (u, v) in new[] { (0.82f, 1.52f), (1.24f, 1.06f) })
            mesh.Lathe(new(u, v, Plot.Slab), [new(0.05f, 0), new(0.085f, 0.08f), new(0.06f, 0.16f), new(0.075f, 0.18f), new(0.045f, 0.17f)],
                Paint.Plaster(0xD8704A), 18);
        mesh.Put(Umbrellas.Umbrella(scheme.Accent, 0xFFFFFF, 0.24f, 0.46f), new(1.44f, 1.24f, Plot.Slab));
        return mesh;
    }

    /// <summary>Adds a tower with slots at its top, which lead the wind down through all flats.</summary>
    private static Solid Tower(Plot plot, float u, float v, int storeys, Scheme scheme)
    {
        var (mesh, wall) = (plot.Mesh, Paint.Plaster(scheme.Wall));
        var tower = plot.Box(u, v, Wide, Wide, Solid.StoreyHeight * storeys, wall);
        tower.Band(0, 0.08f, Paint.Stone(0xE4CFA8), 0.025f);
        // Here floor is a height on the face, not a number of a storey. It also shifts the
        // curtains' phase, so that they flutter differently from storey to storey.
        foreach (var (face, floor) in tower.Storeys(storeys, 1))
        {
            face.Arched(0.17f, floor + 0.05f, 0.22f, 0.30f, cross: false);
            Curtain(face, 0.19f, floor + 0.33f, floor * 4);
            face.Balcony(0.06f, floor - 0.02f, 0.44f, Paint.Plaster(scheme.Roof), Paint.Plaster(scheme.Roof), 0.15f);
            face.Panel(0.07f, floor + 0.01f, 0.42f, 0.085f, 0.02f, Paint.Plaster(scheme.Roof), 0.125f);
        }
        tower.Left.Arched(0.18f, 0.10f, 0.20f, 0.24f, cross: false);
        tower.Right.Arched(0.18f, 0.10f, 0.20f, 0.24f, cross: false);
        tower.Band(tower.Size.Z - 0.02f, 0.05f, Paint.White, 0.05f);

        const float slots = 0.46f;
        var dark = wall with { Colour = wall.Colour * 0.30f };
        // A dark core stands 0.07 inside the wall and shows through the slots as shadow. It is set
        // in less than the pillars' 0.08, so they touch it.
        plot.Box(u + 0.07f, v + 0.07f, Wide - 0.14f, Wide - 0.14f, slots, dark, tower.Top);
        // Five pillars of 0.08 at steps of 0.12 fill a side exactly, 4 × 0.12 + 0.08 = 0.56, with
        // slots of 0.04 between them. A new Wide needs a new step.
        for (var i = 0; i < 5; i++)
            foreach (var (du, dv) in new[] { (i * 0.12f, 0), (i * 0.12f, Wide - 0.08f), (0, i * 0.12f), (Wide - 0.08f, i * 0.12f) })
                plot.Box(u + du, v + dv, 0.08f, 0.08f, slots, wall, tower.Top);
        var cap = plot.Box(u - 0.05f, v - 0.05f, Wide + 0.10f, Wide + 0.10f, 0.07f, Paint.White, tower.Top + slots);
        mesh.Lathe(new(u + Wide / 2, v + Wide / 2, cap.Top), [new(0.25f, 0), new(0.245f, 0.07f), new(0.18f, 0.17f), new(0, 0.23f)],
            Paint.Plaster(scheme.Roof), 32);
        mesh.Lathe(new(u + Wide / 2, v + Wide / 2, cap.Top + 0.22f), [new(0.02f, 0), new(0.035f, 0.04f), new(0, 0.10f)], Paint.Gold, 12);
        // Returns only the body, so its Top lies below the slots, the cap and the dome.
        return tower;
    }

    /// <summary>Adds a curtain that the wind from u blows out of its window.</summary>
    private static void Curtain(Wall wall, float x, float top, float phase)
    {
        // Part of the wall's own direction is added to the wind, so that the cloth blows clear of
        // either face.
        var wind = Vector3.Normalize(new Vector3(0.85f, 0.25f, 0) + wall.Out * 0.35f);
        // At t = 0 the cloth hangs at the window's top; further along it drifts with the wind and
        // narrows by 35%. The drop follows a sine that peaks near t = 0.83, so the loose end lifts
        // again.
        wall.Mesh.Sheet((across, t) => wall.Place(x + across * 0.18f * (1 - 0.35f * t), top, 0.02f) + wind * 0.34f * t
            - new Vector3(0, 0, (0.17f + 0.05f * across) * MathF.Sin(t * 1.9f)) + (wall.Out + Vector3.UnitZ) * 0.022f
            * MathF.Sin(t * 9 + phase + across * 3), Paint.Plaster(0xFFFFFF) with { Glow = 0.25f }, 10, 14);
    }

    private static void Bridge(Mesh mesh, Vector3 from, Vector3 to, Scheme scheme)
    {
        // Half the width of the bridge, level and square to its run. The ends must differ on the
        // ground, or Normalize would divide by zero.
        var across = Vector3.Normalize(Vector3.Cross(to - from, Vector3.UnitZ)) * 0.085f;
        mesh.Box(from - across, to - from, across * 2, new(0, 0, 0.045f), Paint.White);
        // Each parapet is a quarter of the half width thick: from -1 to -0.75 and from 0.75 to 1,
        // flush with the deck's edges.
        foreach (var side in new[] { -1f, 0.75f })
            mesh.Box(from + across * side + new Vector3(0, 0, 0.045f), to - from, across * 0.25f, new(0, 0, 0.10f),
                Paint.Plaster(scheme.Roof));
    }

    private static void Hat(Mesh mesh, Vector3 place, uint ribbon)
    {
        // Brim, ribbon and crown are built upright in a mesh of their own, so that Put tilts them
        // as one.
        var hat = new Mesh();
        hat.Lathe(Vector3.Zero, [new(0, 0), new(0.13f, -0.01f), new(0.13f, 0.005f), new(0.068f, 0.012f)], Paint.Plaster(0xFFF0C4), 24);
        hat.Lathe(Vector3.Zero, [new(0.070f, 0.01f), new(0.068f, 0.04f)], Paint.Lacquer(ribbon), 24);
        hat.Lathe(Vector3.Zero, [new(0.067f, 0.04f), new(0.058f, 0.08f), new(0, 0.09f)], Paint.Plaster(0xFFF0C4), 24);
        mesh.Put(hat, place, heading: 20, lean: 28);
    }
}
