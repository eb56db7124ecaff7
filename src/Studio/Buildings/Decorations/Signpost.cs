/*
 * Builds a crooked signpost with ten arrow boards, one more sign that curls back to the post, a
 * bird's nest and a lantern on top. The method Post turns a height from 0 to 1 into a point on the
 * bent post, and ToEverywhere uses it both to draw the post and to place what hangs on it, so a
 * change to the curve carries everything along. Nail, Nest and PointAtPost add their part to the
 * mesh they receive.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Signpost : ICatalogue
{
    private static readonly Vector3 Right = Iso.ScreenRight, Up = Vector3.UnitZ, Ahead = Vector3.Normalize(new(1, 1, 0));

    /// <summary>The signs on the post from the top: heading and tilt in degrees, length and colour.</summary>
    private static readonly (float Heading, float Tilt, float Length, uint Colour)[] Boards =
    [
        (-30, 6, 0.36f, 0xE8503C), (112, -4, 0.38f, 0x2F86D0), (-74, -7, 0.42f, 0xFFB62E), (137, 3, 0.64f, 0x2FA870),
        (2, 5, 0.38f, 0x9A5AD8), (166, 7, 0.36f, 0xFF8A3C), (-50, -3, 0.46f, 0x20A0B0), (86, -6, 0.40f, 0xE9508C),
        (-18, 7, 0.38f, 0x7DB538), (130, -3, 0.42f, 0xFFD23C),
    ];

    public IEnumerable<IStudioWork> Works => GridObject.Building("signpost", 1, ToEverywhere);

    /// <summary>A signpost with many signs on 1×1 tile. The eleventh points at the post itself.</summary>
    private static Mesh ToEverywhere()
    {
        var mesh = new Mesh();
        mesh.Tube(Post, t => 0.050f - 0.014f * t, Paint.Plaster(0xFFF6E6), 40, 12);
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            mesh.Rock(new(0.5f + cos * 0.13f, 0.5f + sin * 0.13f, 0), 0.060f + 0.03f * Noise.Hash(i, 4), i);
        }
        // A step of 0.066 on a post 1.50 high is 0.099, about the height of one board. The last
        // board is at 0.356, which leaves room for the curled sign at 0.19.
        for (var i = 0; i < Boards.Length; i++) Nail(mesh, Post(0.95f - i * 0.066f), Boards[i], i);
        // The 3 is the index of the longest board, 0.64, whose far end carries the nest. If Boards
        // is reordered or its lengths, headings or spacing change, this position must follow.
        var longest = Post(0.95f - 3 * 0.066f) - Right * 0.40f + Up * 0.075f;
        Nest(mesh, longest);
        PointAtPost(mesh, Post(0.19f));
        mesh.Put(WinterThings.Lantern(0x3F5A78), Post(1));
        mesh.Glow(Post(1) + Up * 0.08f);
        return mesh.AboveGround();
    }

    /// <summary>Returns a position on the crooked post.</summary>
    private static Vector3 Post(float t) => new Vector3(0.5f, 0.5f, 1.50f * t)
        + Right * (0.040f * MathF.Sin(t * 7.2f) + 0.04f * t) + Ahead * (0.02f * MathF.Sin(t * 5));

    private static void Nail(Mesh mesh, Vector3 post, (float Heading, float Tilt, float Length, uint Colour) board, int index)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(board.Heading));
        var (rise, run) = MathF.SinCos(float.DegreesToRadians(board.Tilt));
        // The three directions have length 1 and are at right angles: along the board, up across
        // it, and level out of its face.
        Vector3 along = new(cos * run, sin * run, rise), up = new(-cos * rise, -sin * rise, run), front = new(-sin, cos, 0);
        // Turns the face to the viewer's side without changing where the board points. A heading
        // of 112 is flipped, one of -30 is not.
        if (Vector3.Dot(front, Ahead) < 0) front = -front;
        var half = board.Length / 2;
        // The board's tail reaches 0.09 behind the post whatever its length. One of 0.36 runs from
        // -0.09 to 0.27.
        var middle = post + along * (half - 0.09f) + front * 0.034f;
        // The outline runs from -1 to 1, so dividing by half keeps the arrow tip 0.065 long on all
        // boards. With a half of 0.18 the tip starts at 0.64.
        var point = 1 - 0.065f / half;
        mesh.Plate(middle, along * half, up * 0.050f, front * 0.026f,
            [new(-1, -1), new(point, -1), new(1, 0), new(point, 1), new(-1, 1), new(-1 + 0.03f / half, 0)],
            Paint.Lacquer(board.Colour), Paint.Plaster(0xFFF4DC));
        // Symbols in place of names.
        Vector2[] mark = (index % 4) switch
        {
            0 => [.. Enumerable.Range(0, 10).Select(i => Around(i / 10f, i % 2 == 0 ? 1.15f : 0.55f))],
            1 => [new(-1, -0.8f), new(1, -0.8f), new(0, 1)],
            2 => [.. Enumerable.Range(0, 12).Select(i => Around(i / 12f, 0.9f))],
            _ => [new(0, -1), new(0.9f, 0), new(0, 1), new(-0.9f, 0)],
        };
        mesh.Plate(middle + along * (half - 0.115f) + front * 0.026f, along * 0.030f, up * 0.030f, front * 0.006f, mark, Paint.White);
    }

    private static Vector2 Around(float turn, float reach) => new(MathF.Sin(turn * MathF.Tau) * reach, MathF.Cos(turn * MathF.Tau) * reach);

    /// <summary>Adds the sign that bends back to the post.</summary>
    private static void PointAtPost(Mesh mesh, Vector3 post)
    {
        const float wide = 0.042f, bend = 0.085f, length = 0.20f;
        var (red, rim) = (Paint.Lacquer(0xE8402F), Paint.Plaster(0xFFF4DC));
        var start = post + Ahead * 0.036f;
        // Maps a distance along the strip to a straight run out, a half circle of radius bend and
        // a shorter run back below. The pieces meet at the same points, and side is added to the
        // radius, so wide must stay below bend.
        Vector3 At(float t, float side, float depth)
        {
            // The run back covers 0.62 of the length, so the strip stops 0.076 from its start,
            // where the arrowhead takes over.
            var (way, total) = (t * (length * 1.62f + bend * MathF.PI), length);
            var place = way < total ? Right * way + Up * (bend + side)
                : way < total + bend * MathF.PI ? Right * (total + MathF.Sin((way - total) / bend) * (bend + side))
                    + Up * (MathF.Cos((way - total) / bend) * (bend + side))
                : Right * (total * 2 + bend * MathF.PI - way) - Up * (bend + side);
            return start + place + Ahead * depth;
        }
        mesh.Sheet((t, x) => At(t, (x * 2 - 1) * wide, 0.03f), red, 40, 1);
        foreach (var side in new[] { -wide, wide }) mesh.Sheet((t, x) => At(t, side, x * 0.03f), rim, 40, 1);
        // The arrowhead is centred on the lower run, its tip 0.040 from the start and its base at
        // 0.1525, so it overlaps the strip's end. At 0.032 deep it stands just in front of the
        // strip's 0.03.
        mesh.Plate(start + Right * 0.115f - Up * bend, Right * 0.075f, Up * 0.085f, Ahead * 0.032f,
            [new(-1, 0), new(0.5f, -1), new(0.5f, 1)], red, rim);
    }

    private static void Nest(Mesh mesh, Vector3 place)
    {
        // The profile falls from the rim at 0.060 to 0.035 in the centre, which makes the hollow.
        // The bird is put at 0.03, so it sits slightly inside.
        mesh.Lathe(place, [new(0.040f, 0), new(0.080f, 0.030f), new(0.088f, 0.058f), new(0.062f, 0.060f), new(0, 0.035f)],
            Paint.Planks(0xB88A4A), 14);
        for (var i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var twig = place + new Vector3(cos * 0.078f, sin * 0.078f, 0.028f + 0.022f * (i % 2));
            // The twigs run along the rim and rise a little towards one end, at two alternating
            // heights, which makes them look woven.
            mesh.Beam(twig - new Vector3(-sin, cos, 0.3f) * 0.045f, twig + new Vector3(-sin, cos, 0.3f) * 0.045f, 0.014f,
                Paint.Plaster(i % 2 == 0 ? 0xD8B070u : 0x96683Au));
        }
        var bird = Clay.Model(0.085f, figure =>
        {
            figure.Add(Shape.Melt(0.2f, Shape.Ball(new(0, 0.5f, -0.1f), new Vector3(0.5f, 0.5f, 0.62f)),
                Shape.Ball(new(0, 1.05f, 0.32f), 0.42f)), new(0x3F9AE8));
            figure.Add(Shape.Limb(new(0, 0.6f, -0.6f), new(0, 0.95f, -1.15f), 0.17f, 0.10f), new(0x2F6FC0));
            figure.Add(Shape.Limb(new(0, 1.05f, 0.68f), new(0, 1.0f, 0.98f), 0.12f, 0.04f), new(0xFFB02E));
            foreach (var side in new[] { -1, 1 }) figure.Add(Shape.Ball(new(side * 0.26f, 1.16f, 0.60f), 0.10f), new(0x2A2230));
        });
        mesh.Put(bird, place + Up * 0.03f, heading: 10);
    }
}
