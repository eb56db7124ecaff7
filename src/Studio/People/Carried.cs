/*
 * Adds luggage, tools, a balloon and a dog to a walker, as shapes in the walker's own space with y
 * up and z to the front. Things in a hand take their place from RightHand, LeftHand or a given
 * position, while those worn on the trunk have fixed places. The dog also reads Phase, which
 * drives its gait. Pose values are read once, when a method runs, so the walker must have its pose
 * before the call.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Things and animals that pedestrians carry, push or lead.</summary>
public static class Carried
{
    /// <summary>
    /// Grey is shared by the camera and the handle of the toolbox, Rope by the dog's collar and
    /// lead.
    /// </summary>
    private static readonly FigureMaterial Grey = new(0x5A6072), Rope = new(0xC8503C);

    public static void Briefcase(this Walker w, uint colour)
    {
        w.Add(Shape.Box(w.RightHand + new Vector3(0, -0.46f, 0), new(0.10f, 0.28f, 0.42f), 0.06f), new(colour));
        w.Add(Shape.Box(w.RightHand + new Vector3(0, -0.14f, 0), new(0.05f, 0.05f, 0.14f), 0.04f), new(0x5A3420));
    }

    /// <summary>
    /// The hand is a parameter, so a walker can have a bag on either side or on both.
    /// </summary>
    public static void Bag(this Walker w, Vector3 hand, uint colour)
    {
        w.Add(Shape.Box(hand + new Vector3(0, -0.62f, 0), new(0.17f, 0.32f, 0.28f), 0.05f), new(colour));
        w.Add(Shape.Limb(hand, hand + new Vector3(0, -0.32f, 0), 0.05f, 0.05f), new(0xFFF6E6));
    }

    public static void Cane(this Walker w)
    {
        // The tip has a fixed height near the ground and only follows the hand sideways and
        // forwards. A hand that rises therefore makes the cane longer instead of lifting it.
        var tip = new Vector3(w.RightHand.X + 0.06f, -4.36f, w.RightHand.Z + 0.28f);
        w.Add(Shape.Limb(w.RightHand + new Vector3(0, 0.05f, 0.04f), tip, 0.06f, 0.05f), new(0x7A4A28));
        w.Add(Shape.Limb(w.RightHand + new Vector3(0, 0.08f, -0.14f), w.RightHand + new Vector3(0, 0.08f, 0.14f), 0.07f, 0.07f),
            new(0x7A4A28));
    }

    /// <summary>
    /// Hangs at a fixed place on the chest, so it doesn't swing with the hands.
    /// </summary>
    public static void Camera(this Walker w)
    {
        w.Add(Shape.Box(new(0, -2.05f, 0.62f), new(0.22f, 0.15f, 0.10f), 0.04f), Grey);
        w.Add(Shape.Ball(new(0, -2.05f, 0.74f), 0.11f), new(0x2A3048) { Gloss = 1 });
        foreach (var side in new[] { -1, 1 }) w.Add(Shape.Limb(new(side * 0.34f, -1.40f, 0.20f), new(side * 0.18f, -1.95f, 0.56f), 0.045f,
            0.045f), new(0xE8403E));
    }

    public static void Toolbox(this Walker w)
    {
        w.Add(Shape.Box(w.RightHand + new Vector3(0, -0.42f, 0), new(0.18f, 0.20f, 0.42f), 0.05f), new(0xE8403E));
        w.Add(Shape.Limb(w.RightHand + new Vector3(0, -0.08f, -0.22f), w.RightHand + new Vector3(0, -0.08f, 0.22f), 0.05f, 0.05f), Grey);
        // This glowing slab passes through the trunk, so it shows as a band only where it is wider
        // than the body and its clothes.
        w.Add(Shape.Box(new(0, -1.95f, 0.02f), new(0.66f, 0.09f, 0.50f), 0.08f), new(0xFFF0A0) { Glow = 0.4f });
    }

    public static void Backpack(this Walker w, uint colour)
    {
        w.Add(Shape.Box(new(0, -1.95f, -0.58f), new(0.42f, 0.52f, 0.24f), 0.16f), new(colour));
        w.Add(Shape.Box(new(0, -2.12f, -0.82f), new(0.28f, 0.22f, 0.10f), 0.08f), new(0xE8503C));
    }

    public static void Balloon(this Walker w, uint colour)
    {
        // The balloon takes over only 0.3 of the hand's motion in z and trails 0.5 behind: hands
        // at z = 0.4 and -0.4 give -0.38 and -0.62. The ball's centre is 0.62 above this point and
        // its radius 0.64, so the string ends just inside it.
        var top = new Vector3(w.LeftHand.X - 0.35f, 1.25f, w.LeftHand.Z * 0.3f - 0.5f);
        w.Add(Shape.Limb(w.LeftHand, top, 0.05f, 0.05f), new(0xFFFFFF));
        w.Add(Shape.Ball(top + new Vector3(0, 0.62f, 0), new Vector3(0.52f, 0.64f, 0.52f)), new(colour) { Gloss = 0.9f });
    }

    /// <summary>Adds a sack on the back, full of letters.</summary>
    public static void MailSack(this Walker w)
    {
        var canvas = new FigureMaterial(0xF2DCA8);
        w.Add(Shape.Melt(0.2f, Shape.Ball(new(0, -2.25f, -0.92f), new Vector3(0.66f, 0.74f, 0.52f)),
            Shape.Drum(new(0, -1.55f, -0.86f), 0.50f, 0.56f, 0.16f)), canvas);
        // Despite its name, tilt moves a letter up or down and doesn't turn it; it keeps the three
        // tops uneven.
        foreach (var (x, tilt) in new[] { (-0.26f, 0.1f), (0.04f, -0.06f), (0.30f, 0.08f) })
            w.Add(Shape.Box(new(x, -1.22f + tilt, -0.86f), new(0.20f, 0.26f, 0.06f), 0.02f), new(0xFFFFFF));
        w.Add(Shape.Limb(new(0.42f, -1.30f, 0.30f), new(-0.42f, -2.35f, 0.46f), 0.09f, 0.09f), new(0x8A5A34));
    }

    /// <summary>Adds a small dog on a lead that trots beside its owner.</summary>
    public static void Dog(this Walker w, uint fur)
    {
        var material = new FigureMaterial(fur);
        // The body bobs by 0.06. Head, tail, collar and hips are placed relative to this point, so
        // they move along.
        var chest = new Vector3(-1.35f, -3.62f + 0.06f * MathF.Sin(w.Phase * 2), 1.25f);
        w.Add(Shape.Melt(0.15f,
            Shape.Ball(chest, new Vector3(0.28f, 0.30f, 0.36f)), Shape.Ball(chest + new Vector3(0, 0, -0.52f),
                new Vector3(0.25f, 0.27f, 0.34f)),
            Shape.Limb(chest + new Vector3(0, 0.1f, 0.2f), chest + new Vector3(0, 0.42f, 0.36f), 0.18f, 0.17f),
            Shape.Ball(chest + new Vector3(0, 0.52f, 0.40f), 0.30f), Shape.Limb(chest + new Vector3(0, 0.46f, 0.55f),
                chest + new Vector3(0, 0.42f, 0.80f), 0.16f, 0.13f),
            Shape.Lock(chest + new Vector3(0, 0.12f, -0.80f), chest + new Vector3(0, 0.30f, -1.10f),
                chest + new Vector3(0.10f * MathF.Sin(w.Phase * 2), 0.62f, -1.02f), 0.10f, 0.06f)), material);
        foreach (var side in new[] { -1, 1 })
        {
            w.Add(Shape.Lock(chest + new Vector3(side * 0.20f, 0.74f, 0.34f), chest + new Vector3(side * 0.44f, 0.70f, 0.36f),
                chest + new Vector3(side * 0.34f, 0.32f, 0.38f), 0.13f, 0.08f), new(0x8A5430));
            w.Add(Shape.Ball(chest + new Vector3(side * 0.13f, 0.60f, 0.67f), 0.055f), new(0x2A1C1C) { Gloss = 0.8f });
            foreach (var end in new[] { 0.12f, -0.66f })
            {
                // Legs on a diagonal share a phase and the other pair is half a turn behind, as in
                // a trot. Right front (1, 0.12) and left back (-1, -0.66) both get 0.
                var swing = MathF.Sin(w.Phase * 2 + (side > 0 == end > 0 ? 0 : MathF.PI)) * 0.18f;
                var hip = chest + new Vector3(side * 0.16f, -0.12f, end);
                // The foot keeps its height while the hip bobs, so the leg changes its length and
                // the paw stays on the ground.
                w.Add(Shape.Limb(hip, new(hip.X, -4.30f, hip.Z + swing), 0.11f, 0.09f), material);
            }
        }
        w.Add(Shape.Ball(chest + new Vector3(0, 0.48f, 0.93f), 0.075f), new(0x2A1C1C));
        w.Add(Shape.Ball(chest + new Vector3(0, 0.26f, 0.26f), new Vector3(0.22f, 0.08f, 0.22f)), Rope);
        // The middle point is 0.35 below the straight line from hand to dog, which lets the lead
        // hang slack.
        w.Add(Shape.Lock(w.LeftHand, (w.LeftHand + chest) / 2 - new Vector3(0, 0.35f, 0), chest + new Vector3(0.05f, 0.30f, 0.10f), 0.045f,
            0.045f), Rope);
    }
}
