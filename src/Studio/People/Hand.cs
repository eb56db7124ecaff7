using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// How far each finger is bent, from 0 (straight) to 1 (closed): from the forefinger to the little finger, then the thumb.
/// </summary>
public sealed record Grip(float First, float Second, float Third, float Fourth, float Thumb, float Spread = 0)
{
    public static readonly Grip Open = new(0.10f, 0.06f, 0.10f, 0.18f, 0.05f, 0.30f);
    public static readonly Grip Relaxed = new(0.28f, 0.36f, 0.42f, 0.48f, 0.35f, 0.06f);
    public static readonly Grip Point = new(0.02f, 0.85f, 0.92f, 0.95f, 0.75f);
    public static readonly Grip Hold = new(0.62f, 0.64f, 0.66f, 0.68f, 0.55f);
    public static readonly Grip Flat = new(0.05f, 0.04f, 0.06f, 0.10f, 0.30f);
    public static readonly Grip Pinch = new(0.60f, 0.72f, 0.82f, 0.88f, 0.45f);
    public static readonly Grip Fist = new(0.92f, 0.95f, 0.95f, 0.95f, 0.85f);
    public static readonly Grip ThumbUp = new(0.95f, 0.97f, 0.97f, 0.97f, -0.35f);

    public float Of(int finger) => finger switch { 0 => First, 1 => Second, 2 => Third, _ => Fourth };
}

/// <summary>Builds a hand: palm, four fingers with two joints each, and a thumb. It is slightly too large, as usual in cartoons.</summary>
public static class Hand
{
    private const float Size = 1.22f;
    private static readonly float[] Lengths = [0.20f, 0.23f, 0.21f, 0.16f];

    /// <param name="fingers">Direction of the fingers if they were straight.</param>
    /// <param name="palm">Direction that the palm faces.</param>
    /// <param name="thumb">Side of the thumb, seen from the back of the hand: -1 or 1.</param>
    public static Shape Make(Vector3 wrist, Vector3 fingers, Vector3 palm, int thumb, Grip grip)
    {
        var ahead = Vector3.Normalize(fingers);
        var down = Vector3.Normalize(palm - ahead * Vector3.Dot(palm, ahead));
        var side = Vector3.Cross(ahead, down) * thumb;
        Vector3 At(float a, float s, float d) => wrist + (ahead * a + side * s + down * d) * Size;
        List<Shape> palmParts = [Shape.Limb(At(0, 0, 0), At(0.15f, 0, 0), 0.095f * Size, 0.10f * Size)];
        for (var i = 0; i < 4; i++) palmParts.Add(Shape.Limb(At(0.06f, 0.05f - i * 0.035f, 0), At(0.255f, 0.115f - i * 0.077f, 0),
            0.065f * Size, 0.060f * Size));

        List<Shape> hand = [Shape.Melt(0.05f, palmParts)];
        for (var i = 0; i < 4; i++)
        {
            var bent = grip.Of(i);
            var place = At(0.27f, 0.115f - i * 0.077f, 0);
            var heading = ahead + side * (1.5f - i) * grip.Spread * 0.45f;
            var thick = (i == 3 ? 0.046f : 0.053f) * Size;
            foreach (var (share, angle) in new[] { (0.50f, bent * 1.45f), (0.50f, bent * 3.0f) })
            {
                var direction = Vector3.Normalize(heading) * MathF.Cos(angle) + down * MathF.Sin(angle);
                var next = place + direction * (Lengths[i] * share * Size * 1.1f);
                hand.Add(Shape.Limb(place, next, thick, thick * 0.92f));
                (place, thick) = (next, thick * 0.92f);
            }
        }
        var root = At(0.07f, 0.09f, 0.02f);
        var outward = Vector3.Normalize(side * (1.0f - grip.Thumb) + ahead * (0.75f + 0.2f * grip.Thumb) + down
            * (0.15f + 0.75f * MathF.Max(0, grip.Thumb)));
        var joint = root + outward * 0.15f * Size;
        var tip = joint + Vector3.Normalize(outward + ahead * 0.35f - side * MathF.Max(0, grip.Thumb) * 0.9f) * 0.13f * Size;
        hand.Add(Shape.Limb(root, joint, 0.066f * Size, 0.056f * Size));
        hand.Add(Shape.Limb(joint, tip, 0.056f * Size, 0.050f * Size));
        return Shape.Melt(0.022f, hand);
    }
}
