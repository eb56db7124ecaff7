using System.Numerics;

namespace Harborside.Studio;

/// <summary>Clothes: layers around the bare body, cut out by flat outlines seen from the front.</summary>
public static class Clothes
{
    /// <summary>Adds a pullover or shirt. The neckline is an oval around the base of the neck.</summary>
    public static void Shirt(this Body body, FigureMaterial material, float neckWidth = 0.44f, float neckDepth = 0.26f, float thick = 0.04f)
    {
        var neckline = Shape.Ball(new(0, -1.36f, 0), new Vector3(neckWidth, neckDepth, 2));
        body.Add(body.Bare.Grown(thick).Carved(Creases, 0.022f).Without(neckline, 0.03f).Without(Above(-1.42f), 0.03f), material);
    }

    /// <summary>Adds a jacket with lapels, open in a V that ends at a button.</summary>
    public static void Jacket(this Body body, FigureMaterial material, FigureMaterial lapels, float button = -3.05f, float wide = 0.40f, float thick = 0.085f)
    {
        var opening = new Outline((-1, -0.9f), (wide, -0.9f), (wide, -1.50f), (0.02f, button), (0.10f, -5), (-1, -5));
        var lapel = new Outline((wide - 0.08f, -1.34f), (wide + 0.10f, -1.38f), (wide + 0.25f, -1.98f), (wide + 0.11f, -2.03f),
            (wide + 0.15f, -2.15f), (0.03f, button + 0.02f), (wide - 0.05f, -1.50f));
        body.Add(body.Bare.Grown(thick).Carved(Creases, 0.022f).Without(Front(opening, 0), 0.03f).Without(Above(-1.40f), 0.04f), material);
        body.Add(body.Bare.Grown(thick + 0.035f).Within(Front(lapel, 0.02f), 0.03f), lapels);
    }

    /// <summary>Adds a sports jacket: stand-up collar, half-open zip and a stripe over each shoulder.</summary>
    public static void TrackTop(this Body body, FigureMaterial material, FigureMaterial stripe, FigureMaterial zip)
    {
        var opening = Front(new Outline((-1, -0.7f), (0.30f, -0.7f), (0.26f, -1.40f), (0.012f, -2.15f), (0.012f, -5), (-1, -5)), 0);
        body.Add(body.Bare.Grown(0.065f).Carved(Creases, 0.022f).Without(opening, 0.02f).Without(Above(-1.42f), 0.03f), material);
        var stand = new Shape(p => MathF.Abs(p.Y + 1.30f + 0.30f * (p.Z + 0.2f)) - 0.17f, new(0, -1.3f, 0), 9);
        body.Add(body.Bare.Grown(0.10f).Within(stand, 0.05f).Without(opening, 0.02f), material);
        body.Add(body.Bare.Grown(0.080f).Within(Front(new((0.56f, -1.20f), (0.68f, -1.20f), (0.74f, -2.2f), (0.62f, -2.2f)), 0), 0.02f),
            stripe);
        body.Add(Shape.Limb(body.Front(0, -2.13f, 0.08f), body.Front(0, -2.26f, 0.08f), 0.035f, 0.045f), zip);
    }

    /// <summary>Adds a collar with two pointed flaps.</summary>
    public static void Collar(this Body body, FigureMaterial material, float length = 0.30f, float open = 0.06f, float thick = 0.085f)
    {
        var flap = new Outline((open, -1.50f), (0.34f, -1.24f), (0.46f, -1.34f), (open + 0.20f, -1.56f - length));
        body.Add(body.Bare.Grown(thick).Within(Front(flap, 0.015f), 0.02f), material);
        body.Band(material, -1.36f, 0.09f, 0.07f);
    }

    /// <summary>Adds a ring around the neck, lower in front: the collar of a jacket or a turtleneck.</summary>
    public static void Band(this Body body, FigureMaterial material, float y, float half, float thick, float tip = 0.30f)
    {
        var slab = new Shape(p => MathF.Abs(p.Y - y + tip * (p.Z + 0.2f)) - half, new(0, y, 0), 9);
        body.Add(body.Bare.Grown(thick).Within(slab, 0.06f), material);
    }

    /// <summary>Adds a thick scarf: two loose turns and an end that hangs down on the viewer's right.</summary>
    public static void Scarf(this Body body, FigureMaterial material, float length = 1)
    {
        static Shape Turn(float y, float width, float thick, float slant) => new(p =>
        {
            var height = p.Y - y + 0.34f * (p.Z + 0.2f) - slant * p.X;
            var round = new Vector2(p.X, (p.Z + 0.12f) * 1.12f).Length() - width;
            return (MathF.Sqrt(round * round + height * height * 0.7f) - thick) * 0.8f;
        }, new(0, y, 0), width + thick + 0.3f);
        var turns = Shape.Melt(0.05f, Turn(-1.46f, 0.53f, 0.19f, 0.10f), Turn(-1.24f, 0.45f, 0.15f, -0.14f));
        body.Add(turns.Carved(p => 0.010f * MathF.Sin((p.Y + 0.3f * p.X) * 40), 0.02f), material);
        var end = new Outline((0.16f, -1.60f), (0.44f, -1.56f), (0.52f, -1.66f - length), (0.20f, -1.70f - length));
        body.Patch(material, end, 0.17f);
    }

    public static void Tie(this Body body, FigureMaterial material, float end = -2.9f)
    {
        var tie = new Outline((-1, -1.62f), (0.06f, -1.62f), (0.13f, end + 0.12f), (0, end), (-1, end));
        body.Add(body.Bare.Grown(0.075f).Within(Front(tie, 0.015f), 0.03f), material);
        body.Add(Shape.Ball(body.Front(0, -1.58f, 0.06f), new Vector3(0.10f, 0.085f, 0.07f)), material);
    }

    public static void BowTie(this Body body, FigureMaterial material, float size = 1)
    {
        var knot = body.Front(0, -1.54f, 0.12f);
        foreach (var side in new[] { -1, 1 })
            body.Add(Shape.Melt(0.05f, Shape.Limb(knot, knot + new Vector3(side * 0.24f, 0.06f, 0) * size, 0.05f * size, 0.10f * size),
                Shape.Limb(knot, knot + new Vector3(side * 0.24f, -0.07f, 0) * size, 0.05f * size, 0.10f * size)), material);
        body.Add(Shape.Ball(knot + new Vector3(0, 0, 0.03f), new Vector3(0.075f, 0.085f, 0.08f) * size), material);
    }

    public static void Buttons(this Body body, FigureMaterial material, float x, float from, float step, int count, float above = 0.10f,
        float size = 0.042f)
    {
        for (var i = 0; i < count; i++) body.Add(Shape.Ball(body.Front(x, from - i * step, above), new Vector3(size, size, size * 0.6f)),
            material);
    }

    /// <summary>Adds something flat on the chest: a pocket, a badge, a stripe.</summary>
    public static void Patch(this Body body, FigureMaterial material, Outline drawing, float thick = 0.06f, float round = 0.02f) =>
        body.Add(body.Bare.Grown(thick).Within(Shape.Prism((x, y) => drawing.At(x, y) - round, -0.15f, 2), 0.02f), material);

    /// <summary>Creases from the armpits to the waist, so that clothes don't look like plastic.</summary>
    private static float Creases(Vector3 p)
    {
        float x = MathF.Abs(p.X) - 0.78f, y = p.Y + 2.02f, away = MathF.Sqrt(x * x + y * y);
        var armpit = MathF.Max(0, 1 - MathF.Abs(away - 0.48f) / 0.30f) * MathF.Cos(MathF.Atan2(y, x) * 8 + MathF.Sign(p.X));
        var waist = MathF.Max(0, 1 - MathF.Abs(p.Y + 2.95f) / 0.45f) * MathF.Cos(p.Y * 24 + p.X * 5 + 3 * MathF.Sin(p.X * 3)) * MathF.Min(1,
            MathF.Abs(p.X) * 2);
        return 0.011f * (armpit + 0.8f * waist);
    }

    private static Shape Above(float y) => new(p => y - 0.30f * (p.Z + 0.2f) - p.Y, new(0, 9, 0), 9);

    private static Shape Front(Outline drawing, float round) => Shape.Prism((x, y) => drawing.Mirrored(x, y) - round, -0.15f, 2);
}
