/*
 * Builds a one-tile winter scene: an ice swan on a mound of snow, an egg in a striped woollen
 * cover and four glowing lanterns. Nest places everything relative to one middle point, so the
 * scene moves as a whole. Swan models the bird separately, and Lantern adds its parts directly to
 * the mesh it is given.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class IceSwan : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("iceSwan", 1, Nest);

    /// <summary>A swan of ice on 1×1 tile. The egg below it has a knitted cover.</summary>
    private static Mesh Nest()
    {
        var mesh = new Mesh();
        Vector3 middle = new(0.48f, 0.48f, 0);
        mesh.Lathe(middle, [new(0.46f, 0), new(0.45f, 0.07f), new(0.40f, 0.12f), new(0.37f, 0.12f), new(0.35f, 0.20f), new(0.29f, 0.24f),
            new(0, 0.25f)], Snow.White, 48);
        mesh.Put(Swan(), middle + new Vector3(-0.03f, -0.06f, 0.27f), heading: 112);
        // The egg's lower end is at 0.32 - 0.135 = 0.185, below the snow there, so the egg sits in
        // the mound.
        var egg = middle + new Vector3(0.12f, 0.27f, 0.32f);
        mesh.Ellipsoid(egg, new(0.105f, 0.105f, 0.135f), Paint.Lacquer(0xFFF4E0), 18);
        // The cover starts at the widest part of the egg with a radius of 0.114 against 0.105, and
        // ends at 0.15 against 0.135. It has to stay larger, or the shell would show through the
        // wool.
        mesh.Lathe(egg, [new(0.114f, 0), new(0.112f, 0.05f), new(0.085f, 0.11f), new(0, 0.15f)],
            Wool.Striped(0.045f, false, 0xE8403C, 0xFFFFFF, 0x2F7FC8), 28);
        mesh.Ellipsoid(egg + new Vector3(0, 0, 0.16f), new(0.035f), Paint.Plaster(0xFFFFFF), 10);
        for (var i = 0; i < 4; i++)
        {
            // Quarter turns put lanterns 0 and 2 opposite each other, as well as 1 and 3, so
            // opposite lanterns share a colour.
            var (sin, cos) = MathF.SinCos(MathF.PI / 4 + i * MathF.PI / 2 + 0.40f);
            Lantern(mesh, middle + new Vector3(cos * 0.41f, sin * 0.41f, 0.10f), i % 2 == 0 ? 0xFF7AB0u : 0xFFB43Cu);
        }
        return mesh;
    }

    private static void Lantern(Mesh mesh, Vector3 foot, uint light)
    {
        mesh.Lathe(foot, [new(0.062f, 0), new(0.062f, 0.02f), new(0.048f, 0.02f), new(0.058f, 0.13f), new(0.04f, 0.13f)],
            Paint.Lamp(light), 12, sharp: true);
        mesh.Lathe(foot + new Vector3(0, 0, 0.13f), [new(0.074f, 0), new(0.03f, 0.05f), new(0, 0.07f)], Snow.White, 12);
        mesh.Glow(foot + new Vector3(0, 0, 0.06f), light);
    }

    private static Mesh Swan() => Clay.Model(0.60f, figure =>
    {
        // The colour goes from deep to pale blue with height: p.Y of 0.5 gives 0.4 of the way, and
        // from 1.25 on it is palest. Lerp doesn't limit its amount, so the clamp does.
        var ice = new FigureMaterial(0x7CC8F4)
        {
            Gloss = 1,
            Glow = 0.24f,
            Pattern = (p, c) => Vector3.Lerp(c * new Vector3(0.62f, 0.80f, 0.95f), new Vector3(0.78f, 0.94f, 1), Math.Clamp(p.Y * 0.80f,
                0, 1)),
        };
        var head = new Vector3(0, 1.18f, 0.50f);
        figure.Add(Shape.Melt(0.14f, Shape.Ball(new(0, 0.30f, -0.04f), new Vector3(0.33f, 0.30f, 0.48f)),
            Shape.Limb(new(0, 0.36f, -0.36f), new(0, 0.62f, -0.70f), 0.17f, 0.03f)), ice);
        // The neck consists of two locks that meet at (0, 0.84, 0.42) with the same thickness of
        // 0.10. Change both together, or the neck gets a step.
        figure.Add(Shape.Melt(0.06f, Shape.Lock(new(0, 0.34f, 0.28f), new(0, 0.56f, 0.72f), new(0, 0.84f, 0.42f), 0.17f, 0.10f),
            Shape.Lock(new(0, 0.84f, 0.42f), new(0, 1.10f, 0.20f), head, 0.10f, 0.10f), Shape.Ball(head, new Vector3(0.11f, 0.11f, 0.14f)),
            Shape.Limb(head, head + new Vector3(0, -0.10f, 0.28f), 0.08f, 0.035f)), ice);
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 6; i++)
            {
                // From the first feather to the sixth, the tips move outwards from 0.58 to 0.83,
                // down from 1.16 to 0.51 and backwards, which spreads the wing like a fan.
                var root = new Vector3(side * 0.26f, 0.40f + i * 0.02f, 0.22f - i * 0.09f);
                var tip = new Vector3(side * (0.58f + 0.05f * i), 1.16f - i * 0.13f, -0.12f - i * 0.13f);
                figure.Add(Shape.Lock(root, new Vector3(side * (0.62f + 0.03f * i), 0.58f - i * 0.03f, 0.10f - i * 0.10f), tip, 0.10f,
                    0.045f),
                    ice);
            }
    }, 0.035f);
}
