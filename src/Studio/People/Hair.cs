using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Builds hair as a thin cap on the scalp with thick locks on it. Positions on the scalp are (round, up) in degrees: round is 0 in front,
/// 90 at the viewer's right and 180 behind; up is 90 at the crown.
/// </summary>
public sealed class Hair(Head head, uint colour)
{
    private readonly List<Shape> _locks = [];
    private readonly FigureMaterial _material = new(colour) { Gloss = 0.26f, Tinted = 0.7f, Soft = 0.5f, Pattern = Sheen };

    public Head Head => head;

    /// <summary>Adds short hair close to the head, combed towards a position. It gets thinner towards the face.</summary>
    /// <param name="line">Height of the hairline above the forehead: 0 is the middle of the head, 0.75 is usual.</param>
    /// <param name="nape">The height of the hair's lower edge behind, from where the edge rises to the temples.</param>
    public Hair Cap(float line = 0.74f, float thick = 0.08f, float towardsRound = 180, float towardsUp = 60, float groove = 0.007f,
        float nape = -0.50f)
    {
        var pole = Vector3.Normalize(head.Scalp(towardsRound, towardsUp));
        var side = Vector3.Normalize(Vector3.Cross(pole, MathF.Abs(pole.X) > 0.8f ? Vector3.UnitY : Vector3.UnitX));
        var other = Vector3.Cross(pole, side);
        var middle = (line - 1.15f) / 2;
        var face = Shape.Ball(new(0, middle, 1.02f), new Vector3(0.82f, line - middle, 1.02f));
        _locks.Add(new(Distance, head.Skull.Centre, head.Skull.Radius + thick));
        return this;

        float Distance(Vector3 p)
        {
            var bare = head.Skull.At(p);
            if (bare > 0.3f) return bare - thick;
            var ear = Vector3.Distance(p with { X = MathF.Abs(p.X) }, new(0.90f, -0.08f, -0.06f)) - 0.20f;
            var free = MathF.Min(face.At(p), MathF.Min(ear, (p.Y - nape - 0.50f * (p.Z + 0.8f)) * 0.9f));
            var grown = Noise.Step(-0.02f, 0.16f, free);
            var comb = groove * grown * MathF.Cos(44 * MathF.Atan2(Vector3.Dot(p, side), Vector3.Dot(p, other)));
            return MathF.Max(-0.04f - free, (bare + 0.03f - (thick + 0.03f) * grown + comb) * 0.85f);
        }
    }

    /// <summary>
    /// Adds a lock along the head that curves towards the position bend; above is the height of its middle over the scalp.
    /// </summary>
    public Hair Lock(Vector2 from, Vector2 bend, Vector2 to, float thick, float end = 0.02f, float above = 0.10f, float flat = 0.6f) =>
        Free(head.Scalp(from.X, from.Y, 0.03f), head.Scalp(bend.X, bend.Y, above * 2), head.Scalp(to.X, to.Y, 0.04f), thick, end, flat);

    /// <summary>Adds a lock through any positions.</summary>
    public Hair Free(Vector3 from, Vector3 bend, Vector3 to, float thick, float end = 0.02f, float flat = 0.7f)
    {
        _locks.Add(Shape.Lock(from, bend, to, thick, end, flat, strands: 2.5f));
        return this;
    }

    /// <summary>Adds a row of locks, interpolated between the first and the last.</summary>
    public Hair Row(int count, (Vector2 From, Vector2 Bend, Vector2 To) first, (Vector2 From, Vector2 Bend, Vector2 To) last, float thick,
        float end = 0.02f, float above = 0.10f, float uneven = 8)
    {
        for (var i = 0; i < count; i++)
        {
            var t = i / MathF.Max(1, count - 1f);
            var shift = (Noise.Hash(i, count, 5) - 0.5f) * uneven;
            Lock(Vector2.Lerp(first.From, last.From, t), Vector2.Lerp(first.Bend, last.Bend, t),
                Vector2.Lerp(first.To, last.To, t) + new Vector2(shift * 0.4f, shift), thick * (0.9f + 0.25f * Noise.Hash(i, count, 6)),
                end, above);
        }
        return this;
    }

    public Hair Ball(Vector3 centre, Vector3 radii)
    {
        _locks.Add(Shape.Ball(centre, radii));
        return this;
    }

    /// <summary>Adds curls, which are balls with a spiral groove, at positions of the scalp for which choose returns true.</summary>
    public Hair Curls(int count, float size, float above, Func<Vector3, bool> choose)
    {
        for (var i = 0; i < count; i++)
        {
            var place = head.Scalp(i * 137.5f, MathF.Asin(1 - 1.5f * (i + 0.5f) / count) * 180 / MathF.PI, above);
            if (choose(place)) _locks.Add(Curl(place, size * (0.85f + 0.4f * Noise.Hash(i, 7)), i));
        }
        return this;
    }

    private static Shape Curl(Vector3 centre, float size, float turn)
    {
        var axis = Vector3.Normalize(centre + new Vector3(0, 0, 0.7f));
        var side = Vector3.Normalize(Vector3.Cross(axis, Vector3.UnitY));
        var up = Vector3.Cross(side, axis);
        return Shape.Ball(centre, size).Carved(p =>
        {
            var q = (p - centre) / size;
            var (x, y) = (Vector3.Dot(q, side), Vector3.Dot(q, up));
            return size * 0.10f * Noise.Step(0, 0.45f, x * x + y * y)
                * (1 + MathF.Cos(MathF.Atan2(x, y) + turn + 7.5f * Vector3.Dot(q, axis)));
        }, size * 0.20f);
    }

    /// <param name="hat">Height of the edge of a hat: hair above it is pressed to the head.</param>
    public void Done(float? hat = null)
    {
        var hair = Shape.Melt(0.03f, _locks);
        if (hat is { } edge) hair = hair.Within(new(p => p.Y < edge ? -1 : head.Skull.At(p) - 0.09f, Vector3.Zero, 9));
        head.Add(hair, _material);
    }

    /// <summary>Hair is darker near the neck and has a soft highlight around the crown, with fine strands below it.</summary>
    private static Vector3 Sheen(Vector3 p, Vector3 colour)
    {
        var band = 1 - Noise.Step(0, 0.17f, MathF.Abs(p.Y - 0.60f - 0.12f * p.X + 0.05f * MathF.Sin(p.X * 14)));
        var strands = Noise.Smooth(new(MathF.Atan2(p.X, p.Z) * 26, p.Y * 1.3f),
            3) + 0.6f * Noise.Smooth(new(MathF.Atan2(p.X, p.Z) * 61, p.Y * 2), 4) - 0.8f;
        return colour * (0.72f + 0.32f * Noise.Step(-1.0f, 0.7f, p.Y) + 0.45f * band + 0.26f * strands);
    }
}
