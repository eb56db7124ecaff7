/*
 * Builds headgear from simple shapes and adds the parts to the head one by one, each with its
 * material. Parts that must fit closely start from the enlarged skull, usually through Dome, and
 * are added upright. Free-standing parts such as brims and crowns go through Put, which turns them
 * about the origin of the head. Parts that belong together must share the same lean, or they come
 * apart. Shapes made from a function are negative inside, and come with a centre and a radius for
 * where they lie.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Adds hats, caps, helmets and headscarves. Pass the height of their edge to <see cref="Hair.Done"/>, so that no hair sticks out.
/// </summary>
public static class Hats
{
    /// <summary>A tight cap: the part of the enlarged skull above a slanted edge.</summary>
    private static Shape Dome(Head head, float thick, float edge, float slant = 0.10f) =>
        head.Skull.Grown(thick).Within(new(p => edge + slant * p.Z - p.Y, new(0, 9, 0), 9), 0.05f);

    /// <summary>Adds a hat that is tilted on the head.</summary>
    private static void Put(Head head, Shape shape, FigureMaterial material, Quaternion lean) => head.Add(shape.Moved(new(lean, Vector3.Zero)), material);

    /// <summary>
    /// Takes degrees. The tilt about X is applied first, then the one about Z. A negative back tips
    /// the top backwards and lifts the front edge; a negative aside tips the top towards positive
    /// X.
    /// </summary>
    private static Quaternion Lean(float aside, float back) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitZ, aside * MathF.PI / 180) * Quaternion.CreateFromAxisAngle(Vector3.UnitX,
            back * MathF.PI / 180);

    /// <summary>A brim with its sides curled up.</summary>
    private static Shape Brim(float y, float radius, float curl)
    {
        var disc = Shape.Drum(new(0, y, 0), radius, radius, 0.04f, 0.035f);
        // Shifting the sampled point bends the flat disc: with curl 0.13, the sides at X = 1.24
        // rise by 0.20 and the front sinks by 0.12. A negative curl does the reverse. Bending
        // makes the values grow faster than the true distance, which the factor 0.75 counters, and
        // the extra 0.3 of radius leaves room for the curl.
        return new(p => disc.At(p - new Vector3(0, curl * (p.X * p.X - 0.6f * p.Z * p.Z), 0)) * 0.75f, new(0, y, 0), radius + 0.3f);
    }

    public static void TopHat(this Head head, FigureMaterial felt, FigureMaterial band)
    {
        var lean = Lean(-7, -9);
        Put(head, Brim(0.66f, 1.24f, 0.13f), felt, lean);
        Put(head, Shape.Drum(new(0, 1.22f, -0.04f), 0.82f, 0.94f, 0.60f, 0.06f), felt, lean);
        // The band is about 0.05 wider than the crown at this height; with an equal radius the two
        // surfaces would coincide.
        Put(head, Shape.Drum(new(0, 0.82f, -0.04f), 0.875f, 0.89f, 0.12f), band, lean);
    }

    public static void Fedora(this Head head, FigureMaterial felt, FigureMaterial band, uint? feather = null)
    {
        var lean = Lean(6, -10);
        Put(head, Brim(0.60f, 1.42f, 0.15f), felt, lean);
        // The crown ends at 1.21 and the long, narrow ball reaches down to 1.16, so it presses a
        // crease into the top from front to back.
        var crown = Shape.Drum(new(0, 0.85f, -0.04f), 0.90f, 0.76f, 0.36f,
            0.12f).Without(Shape.Ball(new(0, 1.42f, 0.05f), new Vector3(0.24f, 0.26f, 0.85f)), 0.18f);
        Put(head, crown, felt, lean);
        Put(head, Shape.Drum(new(0, 0.70f, -0.04f), 0.925f, 0.90f, 0.09f), band, lean);
        if (feather is { } colour) Put(head, Shape.Lock(new(-0.84f, 0.74f, 0.30f), new(-1.10f, 1.55f, 0.15f), new(-1.62f, 1.46f, -0.10f),
            0.15f, 0.03f, 0.5f, 3), new(colour), lean);
    }

    /// <summary>Adds a police cap: band, wide crown, glossy peak and badge.</summary>
    public static void Peaked(this Head head, FigureMaterial cloth, FigureMaterial band, FigureMaterial badge)
    {
        var lean = Lean(-3, -7);
        Put(head, Shape.Drum(new(0, 0.70f, -0.04f), 0.91f, 0.93f, 0.13f), band, lean);
        // The drum widens upwards, and the flat ball melted into it turns its level top into a low
        // dome.
        Put(head, Shape.Melt(0.12f, Shape.Drum(new(0, 0.95f, -0.04f), 0.93f, 1.13f, 0.16f, 0.08f),
            Shape.Ball(new(0, 1.08f, -0.02f), new Vector3(1.05f, 0.24f, 1.08f))), cloth, lean);
        Put(head, Peak(0.60f, 0.95f), new(0x1E2434) { Gloss = 0.7f }, lean);
        // Subtracting 0.98 lifts the star to the front of the crown. The ball holds it whole,
        // since its farthest corner is only about 0.22 from the ball's centre.
        Put(head, Shape.Prism((x, y) => StarBadge.At(x, y - 0.98f), 0.9f, 1.12f).Within(Shape.Ball(new(0, 0.98f, 1), 0.3f)), badge, lean);
    }

    /// <summary>
    /// Ten corners, 36 degrees apart, alternate between the radii 0.19 and 0.10, which gives five
    /// points. The first has the angle 0 and points straight up.
    /// </summary>
    private static readonly Outline StarBadge = new([.. Enumerable.Range(0,
        10).Select(i => (MathF.Sin(i * MathF.PI / 5) * (i % 2 == 0 ? 0.19f : 0.10f),
        MathF.Cos(i * MathF.PI / 5) * (i % 2 == 0 ? 0.19f : 0.10f)))]);

    /// <summary>The peak of a cap, which points forwards and down.</summary>
    private static Shape Peak(float y, float forward) =>
        Shape.Ball(new(0, y - 0.02f, forward * 0.72f), new Vector3(0.74f, 0.30f, 0.66f)).Hollow(0.04f)
            .Within(new(p => y - 0.16f * (p.Z - 0.8f) - p.Y, new(0, y, forward), 2), 0.02f).Within(new(p => 0.45f - p.Z, new(0, y, 1), 2),
                0.03f);

    public static void BaseballCap(this Head head, FigureMaterial cloth, FigureMaterial peak)
    {
        head.Add(Dome(head, 0.13f, 0.50f), cloth);
        head.Add(new(Bill, new(0, 0.42f, 1.1f), 1.1f), peak);
        head.Add(Shape.Ball(new(0, 1.21f, -0.08f), new Vector3(0.09f, 0.05f, 0.09f)), peak);

        // Intersects a thin curved sheet with an ellipse seen from above. The sheet drops towards
        // the sides and the front, for example by 0.34 * 0.25 = 0.085 at X = 0.5, and the ellipse
        // ends at Z = 0.62 + 0.86 = 1.48.
        static float Bill(Vector3 p)
        {
            var q = p - new Vector3(0, 0.60f, 0.62f);
            var height = MathF.Abs(q.Y + 0.34f * q.X * q.X + 0.24f * MathF.Max(0, q.Z)) - 0.03f;
            return MathF.Max(height, (new Vector2(q.X / 0.80f, q.Z / 0.86f).Length() - 1) * 0.8f) * 0.75f;
        }
    }

    /// <summary>Adds a knitted hat with a turned-up rim and an optional bobble.</summary>
    public static void Beanie(this Head head, FigureMaterial wool, FigureMaterial rim, FigureMaterial? bobble = null, float edge = 0.46f)
    {
        // A whole number of ribs makes them meet evenly behind the head, where the angle jumps
        // from pi to -pi. Their depth of 0.013 stays below the 0.02 passed to Carved.
        static float Ribs(Vector3 p) => 0.013f * MathF.Cos(MathF.Atan2(p.X, p.Z) * 46);
        head.Add(Shape.Melt(0.2f, Dome(head, 0.15f, edge), Shape.Ball(new(0, 1.06f, -0.12f), new Vector3(0.52f, 0.26f, 0.52f))).Carved(Ribs,
            0.02f), wool);
        // The rim is a thicker dome cut off 0.26 above its lower edge. The slope of 0.10 must
        // match the default slant of Dome, or the rim would vary in height.
        head.Add(Dome(head, 0.215f, edge).Without(new(p => edge + 0.26f + 0.10f * p.Z - p.Y, new(0, 9, 0), 9), 0.06f).Carved(Ribs, 0.02f),
            rim);
        if (bobble is null) return;
        var centre = new Vector3(0, 1.46f, -0.14f);
        head.Add(Shape.Ball(centre, 0.27f).Carved(p => 0.035f
            * Noise.Smooth(new Vector2(MathF.Atan2(p.X, p.Z - centre.Z) * 7, (p.Y - centre.Y) * 26)), 0.04f), bobble);
    }

    public static void HardHat(this Head head, FigureMaterial shell)
    {
        head.Add(Dome(head, 0.17f, 0.46f), shell);
        // The ridge is a second dome, 0.05 thicker than the shell, of which only a strip 0.13 to
        // each side of the middle remains.
        head.Add(Dome(head, 0.22f, 0.58f).Within(Shape.Prism((x, _) => MathF.Abs(x) - 0.13f, -3, 3), 0.05f), shell);
        Put(head, Brim(0.52f, 1.17f, 0), shell, Lean(0, -3));
    }

    public static void ChefHat(this Head head)
    {
        var cloth = new FigureMaterial(0xFFFFFF);
        // Seven steps of 0.9 radians make 6.3, almost exactly a full turn, so the puffs close into
        // a ring. The larger ball fills the hole in the middle.
        var puffs = Enumerable.Range(0, 7).Select(i =>
            Shape.Ball(new(MathF.Cos(i * 0.9f) * 0.62f, 1.42f + 0.06f * (i % 2), MathF.Sin(i * 0.9f) * 0.62f),
            0.46f)).Append(Shape.Ball(new(0, 1.55f, 0), 0.62f));
        head.Add(Shape.Drum(new(0, 0.86f, -0.04f), 0.90f, 0.90f, 0.28f), cloth);
        head.Add(Shape.Melt(0.06f, [.. puffs]), cloth);
    }

    public static void StrawHat(this Head head, FigureMaterial band)
    {
        // The distance from the axis varies across the brim and the height varies along the crown,
        // so one function gives both a weave.
        static float Weave(Vector3 p) => 0.010f * MathF.Cos(new Vector2(p.X, p.Z).Length() * 60) * MathF.Cos(p.Y * 60);
        var (straw, lean) = (new FigureMaterial(0xF2CE7A), Lean(5, -12));
        Put(head, Brim(0.62f, 1.52f, -0.04f).Carved(Weave, 0.02f), straw, lean);
        Put(head, Shape.Drum(new(0, 0.86f, -0.04f), 0.90f, 0.84f, 0.32f, 0.14f).Carved(Weave, 0.02f), straw, lean);
        Put(head, Shape.Drum(new(0, 0.72f, -0.04f), 0.925f, 0.915f, 0.085f), band, lean);
    }

    public static void Crown(this Head head)
    {
        var lean = Lean(-5, -7);
        // Height of the jagged edge, negative above it. The absolute cosine of 3.5 times the angle
        // peaks seven times in a turn, with tips at 0.88 + 0.30 = 1.18 and valleys at 0.88. The
        // 0.04 centres the angle on the ring.
        static float Points(Vector3 p) => 0.6f * (0.88f + 0.30f * MathF.Abs(MathF.Cos(MathF.Atan2(p.X, p.Z + 0.04f) * 3.5f)) - p.Y);
        var ring = Shape.Drum(new(0, 0.92f, -0.04f), 0.74f, 0.90f, 0.34f, 0.02f).Hollow(0.035f).Without(new(Points, new(0, 9, 0), 9),
            0.03f);
        Put(head, ring, Fabric.Gold, lean);
        // The cushion fills the ring, so that cloth and not the hair shows between the points.
        Put(head, Shape.Ball(new(0, 0.86f, -0.04f), new Vector3(0.76f, 0.34f, 0.76f)), new(0xC0304C), lean);
        uint[] gems = [0x3CA8F0, 0xF0405C, 0x3CC878];
        for (var i = 0; i < 7; i++)
        {
            // SinCos returns the sine first, so angle 0 is in front, as in Points. Seven even
            // steps therefore put a pearl on every tip; change both counts together.
            var (x, z) = MathF.SinCos(i * MathF.Tau / 7);
            Put(head, Shape.Ball(new(x * 0.875f, 1.20f, z * 0.875f - 0.04f), 0.07f), new(0xFFF6E0) { Gloss = 0.6f }, lean);
            Put(head, Shape.Ball(new(x * 0.82f, 0.76f, z * 0.82f - 0.04f), new Vector3(0.075f, 0.09f, 0.075f)),
                new(gems[i % 3]) { Gloss = 0.9f, Glow = 0.25f }, lean);
        }
    }

    public static void Beret(this Head head, FigureMaterial felt)
    {
        var lean = Lean(-16, -8);
        // The wide part is shifted towards positive X, the side to which the lean also tips it, so
        // the beret hangs over there.
        Put(head, Shape.Melt(0.1f, Shape.Ball(new(0.10f, 0.92f, -0.06f), new Vector3(1.10f, 0.30f, 1.08f)),
            Shape.Drum(new(0, 0.74f, -0.04f), 0.88f, 0.90f, 0.10f, 0.05f)), felt, lean);
        Put(head, Shape.Limb(new(0.10f, 1.18f, -0.06f), new(0.13f, 1.34f, -0.08f), 0.04f, 0.03f), felt, lean);
    }

    public static void PartyHat(this Head head, FigureMaterial paper, FigureMaterial bobble)
    {
        var lean = Lean(-9, -6);
        // The cone narrows from 0.58 to 0.05 and ends at 1.82, inside the bobble, which covers the
        // blunt tip.
        Put(head, Shape.Drum(new(0, 1.32f, 0), 0.58f, 0.05f, 0.50f, 0.03f), paper, lean);
        Put(head, Shape.Ball(new(0, 1.88f, 0), 0.15f), bobble, lean);
    }

    public static void Mortarboard(this Head head, FigureMaterial cloth)
    {
        var lean = Lean(-4, -8);
        head.Add(Dome(head, 0.13f, 0.52f), cloth);
        // The board is turned about its own centre by 0.70 radians, about 40 degrees, before it is
        // raised and tilted, so one corner points roughly forwards. The cap below follows the
        // skull and stays upright.
        Put(head, Shape.Box(Vector3.Zero, new(1.02f, 0.035f, 1.02f), 0.03f).Moved(new(Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.70f),
            new(0, 1.20f, 0))), cloth, lean);
        // The cord runs from the middle of the board to a point beyond its edge and then hangs
        // down; the tassel starts 0.03 above the cord's end, so the two join.
        Put(head, Shape.Lock(new(0, 1.25f, 0), new(1.20f, 1.32f, 0.50f), new(1.20f, 0.55f, 0.50f), 0.03f, 0.03f), Fabric.Gold, lean);
        Put(head, Shape.Limb(new(1.20f, 0.58f, 0.50f), new(1.21f, 0.30f, 0.50f), 0.05f, 0.09f), Fabric.Gold, lean);
    }

    /// <summary>Adds a kerchief that covers the forehead and is tied behind.</summary>
    public static void Bandana(this Head head, FigureMaterial cloth)
    {
        // The slant is steeper than usual: the edge is at 0.60 for Z = 1 and at 0.28 for Z = -1,
        // so it sits high in front and low behind.
        head.Add(Dome(head, 0.12f, 0.44f, 0.16f).Carved(p => 0.010f * MathF.Sin((p.X + p.Y) * 14), 0.02f), cloth);
        // The knot and its two loose ends sit at the side with positive X, a little behind the
        // middle, where they show from the front.
        head.Add(Shape.Melt(0.05f, Shape.Ball(new(0.92f, 0.30f, -0.20f), 0.13f),
            Shape.Lock(new(0.95f, 0.28f, -0.2f), new(1.25f, 0.30f, -0.2f), new(1.28f, -0.12f, -0.2f), 0.10f, 0.13f),
            Shape.Lock(new(0.95f, 0.28f, -0.2f), new(1.10f, 0.10f, -0.2f), new(1.02f, -0.30f, -0.2f), 0.09f, 0.12f)), cloth);
    }

    /// <summary>Adds a scarf that covers hair, ears and neck, but not the face.</summary>
    public static void Headscarf(this Head head, FigureMaterial cloth)
    {
        var face = Shape.Ball(new(0, -0.14f, 1.10f), new Vector3(0.74f, 0.80f, 1.05f));
        var chin = Shape.Melt(0.3f, Shape.Ball(new(0, -0.95f, 0), new Vector3(0.66f, 0.40f, 0.62f)),
            Shape.Ball(new(0, -1.30f, 0.05f), new Vector3(0.80f, 0.30f, 0.62f)));
        // Skull and neck are blended first, then enlarged together, so the cloth runs smoothly
        // over both. The face is cut out last, because enlarging afterwards would narrow the
        // opening.
        head.Add(head.Skull.With(chin, 0.3f).Grown(0.11f).Without(face,
            0.06f).Carved(p => 0.012f * MathF.Sin((p.X * 0.6f + p.Y) * 16 + 3 * p.Z), 0.02f), cloth);
    }

    public static void Turban(this Head head, FigureMaterial cloth, FigureMaterial jewel)
    {
        var wrap = Shape.Melt(0.1f, Dome(head, 0.20f, 0.46f), Shape.Ball(new(0, 0.80f, -0.06f), new Vector3(1.06f, 0.50f, 1.06f)));
        // Folds follow lines of equal Y - 0.55 * |X|, so they rise from the middle to both sides
        // and meet in a V at X = 0, where the jewel sits.
        head.Add(wrap.Carved(p => 0.022f * MathF.Cos((p.Y - 0.55f * MathF.Abs(p.X)) * 26), 0.03f), cloth);
        head.Add(Shape.Ball(new(0, 0.80f, 1.00f), new Vector3(0.10f, 0.13f, 0.06f)), jewel);
    }

}
