/*
 * Builds a lifeguard tower on one tile, in two colour schemes that Works passes as separate
 * builders. Beach places the same Tower twice, once at full size and once at a third without its
 * flag, and sets a duck on the small one. Tower works upwards from legs to deck, cabin and ladder,
 * with heights measured from its floor constant.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class LifeguardTower : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("lifeguardTower", 1,
        () => Beach(new(0xFFFFFF, 0xE8402F, 0xFFB01E)),
        () => Beach(new(0xFFF0C4, 0x2F86C8, 0xE9508C)));

    /// <summary>A lifeguard tower on 1×1 tile, with a second small one beside it.</summary>
    private static Mesh Beach(Scheme scheme)
    {
        var mesh = new Mesh();
        mesh.Put(Tower(scheme), new(0.08f, 0.08f, 0));
        mesh.Put(Tower(scheme, withCrew: false), new(0.72f, 0.70f, 0), scale: 0.33f);
        // 0.165 is the tower's floor of 0.50 times the scale 0.33, so this height has to follow
        // either of them.
        mesh.Put(Animals.Duck(), new(0.84f, 0.88f, 0.165f), heading: 60, scale: 0.8f);
        return mesh;
    }

    private static Mesh Tower(Scheme scheme, bool withCrew = true)
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        var white = Paint.Planks(0xFFFAF0);
        var red = Paint.Lacquer(scheme.Roof);
        const float floor = 0.50f;
        // Both arrays go round the square in the same order. The braces below rely on it: (i + 1)
        // % 4 is the neighbouring leg, and leg 3 pairs with leg 0. The tops sit 0.08 further in,
        // so the legs lean.
        Vector3[] feet = [new(0.04f, 0.04f, 0), new(0.66f, 0.04f, 0), new(0.66f, 0.66f, 0), new(0.04f, 0.66f, 0)];
        Vector3[] tops = [new(0.12f, 0.12f, floor), new(0.58f, 0.12f, floor), new(0.58f, 0.58f, floor), new(0.12f, 0.58f, floor)];
        for (var i = 0; i < 4; i++)
        {
            mesh.Beam(feet[i], tops[i], 0.055f, white);
            mesh.Beam(Vector3.Lerp(feet[i], tops[i], 0.1f), Vector3.Lerp(feet[(i + 1) % 4], tops[(i + 1) % 4], 0.92f), 0.032f, white);
            mesh.Beam(Vector3.Lerp(feet[i], tops[i], 0.92f), Vector3.Lerp(feet[(i + 1) % 4], tops[(i + 1) % 4], 0.1f), 0.032f, white);
        }
        plot.Box(0.04f, 0.04f, 0.64f, 0.70f, 0.045f, Paint.Wood, floor);
        var cabin = plot.Box(0.10f, 0.08f, 0.50f, 0.44f, 0.40f, Paint.Siding(scheme.Wall), floor + 0.04f);
        cabin.Band(0.02f, 0.06f, red, 0.012f);
        cabin.Hip(0.28f, Paint.RoofTiles(scheme.Roof), 0.07f);
        cabin.Right.Windows(1, 0.14f, 0.24f, 0.18f, cross: false);
        Lifebelt(mesh, new(0.35f, 0.56f, floor + 0.25f), 0.21f, red);
        mesh.Beam(new(0.64f, 0.70f, floor), new(0.64f, 0.70f, floor + 0.20f), 0.026f, white);
        mesh.Beam(new(0.64f, 0.70f, floor + 0.19f), new(0.64f, 0.08f, floor + 0.19f), 0.026f, white);
        foreach (var u in new[] { 0.10f, 0.24f }) mesh.Beam(new(u, 0.92f, 0), new(u, 0.70f, floor + 0.12f), 0.026f, Paint.Wood);
        // Six rungs at sevenths of the way leave out the ground and the deck itself.
        for (var rung = 1; rung < 7; rung++)
        {
            var place = Vector3.Lerp(new(0.10f, 0.92f, 0), new(0.10f, 0.72f, floor), rung / 7f);
            mesh.Beam(place, place + new Vector3(0.14f, 0, 0), 0.022f, Paint.Wood);
        }
        if (withCrew) mesh.Flag(new(0.35f, 0.30f, floor + 0.70f), 0.40f, scheme.Accent);
        return mesh;
    }

    /// <summary>Adds a lifebelt that faces v.</summary>
    private static void Lifebelt(Mesh mesh, Vector3 middle, float radius, Material red)
    {
        // The pattern cuts uv.Y into bands of 3.2 / 8 = 0.4, where even bands keep the red and odd
        // ones turn white. The added 0.5 shifts them by half a band: 0 gives band 0 and 3.2 gives
        // band 8, both red, so those ends match.
        mesh.Ring(middle, new(radius, 0, 0), new(0, 0, radius), radius * 0.32f, red with
        {
            Pattern = (uv, c) => (int)(uv.Y / 3.2f * 8 + 0.5f) % 2 == 0 ? c : Vector3.One,
        }, 32, 12);
    }
}
