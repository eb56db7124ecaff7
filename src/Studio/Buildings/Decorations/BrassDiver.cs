/*
 * Builds a statue of a diver on a stone base, with an air hose from his helmet into the ground and
 * a shell beside it. Diver and shell are modelled about their own origins, and OnItsBase turns and
 * places them with Put; base, hose and soil go straight into the final mesh. The figure is made of
 * soft shapes through Clay.Model, where Y points up and the face looks along Z, whereas in the
 * mesh Z points up.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class BrassDiver : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("brassDiver", 1, OnItsBase);

    /// <summary>A brass diver on 1×1 tile, with a goldfish in his helmet.</summary>
    private static Mesh OnItsBase()
    {
        var mesh = new Mesh();
        var (middle, stone) = (new Vector3(0.46f, 0.46f, 0), Paint.Stone(0xD8CCB8));
        mesh.Lathe(middle, [new(0.36f, 0), new(0.36f, 0.07f), new(0.30f, 0.07f), new(0.28f, 0.17f), new(0.31f, 0.18f), new(0.31f, 0.22f),
            new(0, 0.22f)], stone, 8, sharp: true);
        // 0.22 is the top of the base in the profile above, so the two must change together. The
        // start of the hose below is a fixed point too and does not follow the figure.
        mesh.Put(Diver(), middle + new Vector3(0, 0, 0.22f), heading: 45);
        var back = middle + new Vector3(-0.05f, 0.13f, 1.06f);
        // The ribs come from the parity of uv.Y × 24: 0.05 gives 1 and is darkened, 0.09 gives 2
        // and stays plain. The hose ends at -0.04, so it disappears into the ground.
        mesh.Tube(Shaping.Bow(back, back + new Vector3(-0.10f, 0.42f, 0.10f), new(0.02f, 0.92f, 0.62f), new(0.16f, 0.90f, -0.04f)), 0.028f,
            Paint.Plaster(0xD8503C) with { Pattern = (uv, c) => (int)(uv.Y * 24) % 2 == 0 ? c : c * 0.72f }, 44, 10);
        for (var i = 0; i < 9; i++)
        {
            // Nine steps of 0.7 radians make 6.3, almost exactly one turn, so the lumps of soil
            // form a closed ring around the end of the hose.
            var (sin, cos) = MathF.SinCos(i * 0.7f);
            mesh.Ellipsoid(new(0.16f + cos * 0.07f, 0.90f + sin * 0.05f, 0), new(0.042f, 0.036f, 0.030f), Paint.Soil, 8);
        }
        mesh.Put(Scallop(), new(0.78f, 0.80f, 0.02f), heading: 30);
        return mesh.AboveGround();
    }

    private static Mesh Scallop()
    {
        var mesh = new Mesh();
        // x fans the sheet out over 2.5 radians, and y runs from the hinge to the edge. 44 radians
        // make about seven ribs; multiplied by y, they vanish at the hinge, where the points
        // coincide.
        mesh.Sheet((x, y) =>
        {
            var (sin, cos) = MathF.SinCos((x - 0.5f) * 2.5f);
            return new(sin * y * 0.09f, cos * y * 0.09f, 0.012f + 0.035f * MathF.Sin(y * 2.6f) + 0.007f * y * MathF.Sin(x * 44));
        }, Paint.Plaster(0xFFB4A0), 28, 6);
        return mesh;
    }

    private static Mesh Diver() => Clay.Model(0.335f, figure =>
    {
        FigureMaterial canvas = new(0xF6C886), brass = new(0xF2B436) { Gloss = 1, Tinted = 0.5f }, lead = new(0x8A94A8) { Gloss = 0.6f },
            glass = new(0x9AE4F4) { Gloss = 1, Glow = 0.4f };
        float Folds(Vector3 p) => 0.018f * MathF.Sin(p.Y * 24 + p.X * 5);
        // Melting trunk, legs and arms into one shape rounds the joints. Carving comes afterwards,
        // so the folds run across them without a break.
        figure.Add(Shape.Melt(0.22f, Shape.Ball(new(0, 1.22f, 0), new Vector3(0.50f, 0.56f, 0.38f)),
            Shape.Limb(new(-0.24f, 0.85f, 0), new(-0.30f, 0.22f, 0.02f), 0.25f, 0.19f),
                Shape.Limb(new(0.24f, 0.85f, 0), new(0.30f, 0.22f, 0.02f), 0.25f, 0.19f),
            Shape.Limb(new(-0.42f, 1.52f, 0), new(-0.80f, 0.98f, 0.14f), 0.20f, 0.15f),
                Shape.Limb(new(0.42f, 1.52f, 0), new(0.80f, 0.98f, 0.14f), 0.20f, 0.15f)).Carved(Folds), canvas);
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Box(new(side * 0.32f, 0.10f, 0.09f), new(0.19f, 0.11f, 0.32f), 0.07f), lead);
            figure.Add(Shape.Box(new(side * 0.32f, 0.15f, 0.30f), new(0.20f, 0.10f, 0.12f), 0.06f), brass);
            figure.Add(Shape.Drum(new(side * 0.80f, 0.95f, 0.14f), 0.17f, 0.17f, 0.06f), brass);
            figure.Add(Shape.Ball(new(side * 0.83f, 0.80f, 0.17f), new Vector3(0.14f, 0.17f, 0.15f)), new(0x7A4A30));
            figure.Add(Shape.Ball(new(side * 0.47f, 2.28f, 0.04f), new Vector3(0.12f, 0.20f, 0.20f)), brass);
            figure.Add(Shape.Ball(new(side * 0.53f, 2.28f, 0.04f), new Vector3(0.09f, 0.14f, 0.14f)), glass);
        }
        figure.Add(Shape.Drum(new(0, 1.10f, 0), 0.52f, 0.52f, 0.06f), new(0x7A4A30));
        figure.Add(Shape.Box(new(0, 1.10f, 0.48f), new(0.11f, 0.09f, 0.05f), 0.02f), brass);
        figure.Add(Shape.Drum(new(0, 1.72f, 0), 0.58f, 0.42f, 0.12f), brass);
        figure.Add(Shape.Drum(new(0, 1.86f, 0), 0.46f, 0.46f, 0.05f), new(0xC8862A) { Gloss = 1 });
        figure.Add(Shape.Ball(new(0, 2.28f, 0), 0.50f), brass);
        figure.Add(Shape.Ring(new(0, 2.26f, 0.43f), 0.34f, 0.34f, 0.075f), brass);
        // The glass reaches z 0.40 + 0.13 = 0.53 and the helmet 0.50, so the pane bulges out. The
        // fish below reaches 0.52 + 0.05 = 0.57 and so shows in front of the glass.
        figure.Add(Shape.Ball(new(0, 2.26f, 0.40f), new Vector3(0.33f, 0.33f, 0.13f)), glass);
        var gold = new FigureMaterial(0xFF6A1E) { Glow = 0.3f };
        figure.Add(Shape.Ball(new(0.02f, 2.25f, 0.52f), new Vector3(0.17f, 0.115f, 0.05f)), gold);
        figure.Add(Shape.Ball(new(-0.18f, 2.31f, 0.52f), new Vector3(0.055f, 0.06f, 0.03f)), gold);
        figure.Add(Shape.Ball(new(-0.18f, 2.19f, 0.52f), new Vector3(0.055f, 0.06f, 0.03f)), gold);
        figure.Add(Shape.Ball(new(0.09f, 2.28f, 0.565f), 0.026f), new(0x2A2230));
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            figure.Add(Shape.Ball(new(cos * 0.31f, 2.26f + sin * 0.31f, 0.50f), 0.042f), new(0xFFE08A) { Gloss = 1 });
        }
        figure.Add(Shape.Drum(new(0, 2.80f, 0), 0.10f, 0.10f, 0.07f), brass);
    }, 0.045f);
}
