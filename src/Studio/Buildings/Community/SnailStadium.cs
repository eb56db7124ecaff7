/*
 * Builds the mesh of a round stadium and offers it as a work of the studio's catalogue. Works
 * hands the method Arena to GridObject.Building; Arena creates the plot and passes it or its mesh
 * to helpers that each add a part. The parts fit because they share Middle, Outer, Inner and Rows,
 * and because the wall, seats and masts take their heights from Height, directly or through OnRim.
 * Winding does the same for the race: Track paints the spiral with it and Arena places the snails
 * on it.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SnailStadium : ICatalogue
{
    private const uint Coral = 0xFF7458;
    /// <summary>
    /// Outer is the radius of the wall and Inner that of the field. The masts stand 0.12 outside
    /// Outer and so reach 2.42 + 2.24 = 4.66, which still lies on the five tiles.
    /// </summary>
    private const float Outer = 2.12f, Inner = 1.44f;
    private const int Rows = 7;
    private static readonly Vector3 Middle = new(2.42f, 2.42f, Plot.Slab);

    public IEnumerable<IStudioWork> Works => GridObject.Building("stadium", 5, Arena);

    /// <summary>A stadium for snail races on 5×5 tiles. A spider has spun a web across the finishing line.</summary>
    private static Mesh Arena()
    {
        var plot = new Plot(5, 5, Paint.Paving);
        var mesh = plot.Mesh;
        Stands(mesh);
        // The disc is 0.04 wider than Inner, so its edge passes beneath the foot of the seats and
        // no gap shows there.
        mesh.Disc(Middle + new Vector3(0, 0, 0.02f), new(Inner + 0.04f, 0, 0), new(0, Inner + 0.04f, 0), Track(), 96);
        Finish(mesh, Middle + new Vector3(0, 0, 0.02f));
        uint[] shells = [0x2F8FE0, 0xFFC22E, 0x9A5AE0, 0x2FA870];
        // The turn counts laps from the start of the track. For 1.30 Winding gives 0.483, the lane
        // makes it 0.423, and times Inner that is 0.61 from the middle, at 108 degrees on the
        // second lap. The index also picks the shell, so a fifth snail needs a fifth colour.
        foreach (var (i, turn) in new[] { (0, 0.62f), (1, 0.70f), (2, 0.47f), (3, 1.30f) })
        {
            var lane = i % 2 == 0 ? 0.06f : -0.06f;
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            var reach = (Winding(turn) + lane) * Inner;
            // An unturned snail faces u, so the added 90 degrees point it along the circle, the
            // way the spiral closes in.
            mesh.Put(Snail(0xF6D2A0, shells[i]), Middle + new Vector3(cos * reach, sin * reach, 0.02f), turn * 360 + 90, scale: 0.34f);
        }
        Spectators(mesh);
        Gate(plot);
        for (var i = 0; i < 6; i++) Floodlight(mesh, i * 60);
        foreach (var degrees in new[] { 195f, 210f, 240f, 255f })
            mesh.Flag(OnRim(degrees, Outer - 0.05f), 0.36f, degrees is 210 or 240 ? 0xFFC21Eu : 0x2499B0u);
        foreach (var (u, v, size) in new[] { (0.34f, 4.62f, 0.86f), (0.76f, 4.72f, 0.70f), (4.66f, 0.36f, 0.92f), (4.72f, 0.82f, 0.72f),
            (4.62f, 4.62f, 0.66f), (0.28f, 4.16f, 0.62f) })
            mesh.Tree(u, v, size, seed: (int)(u * 5 + v));
        for (var i = 0; i < 5; i++)
        {
            mesh.Bush(4.74f, 3.62f + i * 0.17f, 0.10f, seed: i, flowers: i % 2 == 0);
            mesh.Bush(3.62f + i * 0.17f, 4.74f, 0.10f, seed: i + 2, flowers: i % 2 == 1);
        }
        return mesh;
    }

    /// <summary>Returns the height of the wall for a direction. It is low in front, so that the track is visible.</summary>
    private static float Height(float degrees)
    {
        // Runs from 0 at 45 degrees, the front, to 1 at 225 degrees. The next line smooths it, so
        // the wall is 0.40 high at 45 degrees, 0.79 at 135 and 1.18 at 225, without a kink.
        var away = 0.5f - 0.5f * MathF.Cos(float.DegreesToRadians(degrees - 45));
        return 0.40f + 0.78f * away * away * (3 - 2 * away);
    }

    /// <summary>
    /// Turns a direction, a distance from the middle and a share of the wall's height into a point.
    /// Things at the same share rise and fall with the wall: 0.94 is 0.38 above the slab in front
    /// and 1.11 at the back.
    /// </summary>
    private static Vector3 OnRim(float degrees, float reach, float up = 1)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return Middle + new Vector3(cos * reach, sin * reach, Height(degrees) * up);
    }

    private static void Stands(Mesh mesh)
    {
        var wall = Paint.Plaster(0xFFF0D4);
        mesh.Sheet((around, up) => OnRim(around * 360, Outer, up), wall with
        {
            Pattern = (uv, c) =>
            {
                // Blind arches between pilasters along the wall.
                float x = uv.X * 44 % 1 - 0.5f, arch = 0.66f - 1.1f * x * x;
                // Within each of the 44 bays x runs from -0.5 to 0.5. The arch reaches 0.66 in the
                // middle and 0.55 at x = 0.31, which rounds its top.
                return MathF.Abs(x) < 0.31f && uv.Y > 0.14f && uv.Y < arch ? Colour.Linear(0x4FA0C8) : MathF.Abs(x) > 0.44f ? c * 0.88f : c;
            },
        }, 220, 12);
        Material[] seats = [Paint.Plaster(0xFFF3DC), Paint.Plaster(0xFFE4BC)];
        for (var row = 0; row < Rows; row++)
        {
            // One row's inner edge and lower height are the next row's outer edge and upper
            // height, so the steps join and the last one ends at Inner. The product must come
            // before the division: row / Rows alone is a whole-number division and gives 0.
            float out1 = Outer - 0.10f - (Outer - 0.10f - Inner) * row / Rows,
                in1 = Outer - 0.10f - (Outer - 0.10f - Inner) * (row + 1) / Rows;
            float high = 0.94f - 0.84f * row / Rows, low = 0.94f - 0.84f * (row + 1) / Rows;
            var cloth = seats[row % 2] with
            {
                Pattern = (uv, c) => uv.X * 24 % 1 < 0.07f ? Colour.Linear(0xD8C0A0) : uv.X * 24 % 3 is > 1.2f and < 1.5f
                    ? Colour.Linear(0xFF9478) : c,
            };
            mesh.Sheet((around, t) => OnRim(around * 360, out1 + (in1 - out1) * t, high), cloth, 160, 1);
            mesh.Sheet((around, t) => OnRim(around * 360, in1, high + (low - high) * t), cloth, 160, 1);
        }
        var rim = Paint.Lacquer(Coral);
        // The rim reaches from 2.18 to 1.98 and so bridges the gap between the wall at 2.12 and
        // the top row, which starts at 2.02.
        mesh.Sheet((around, t) => OnRim(around * 360, Outer + 0.06f - 0.20f * t) + new Vector3(0, 0, 0.05f), rim, 160, 1);
        mesh.Sheet((around, t) => OnRim(around * 360, Outer + 0.06f) + new Vector3(0, 0, 0.05f - 0.12f * t), rim, 160, 1);
        mesh.Sheet((around, t) => OnRim(around * 360, Outer - 0.14f) + new Vector3(0, 0, 0.05f - 0.10f * t), rim, 160, 1);
        mesh.Ring(Middle + new Vector3(0, 0, 0.08f), new(Inner, 0, 0), new(0, Inner, 0), 0.035f, rim, 120, 6);
    }

    private static void Spectators(Mesh mesh)
    {
        uint[] shirts = [0x2F8FE0, 0xFFC22E, 0xE8503C, 0x3FAE7A, 0xE9508C, 0x9A5AE0, 0xFFFFFF];
        uint[] heads = [0xF9C4A0, 0xC98C5C, 0x7A4A30, 0xFCD8BC];
        for (var i = 0; i < 210; i++)
        {
            // A hash from 0 up to 1 gives 1 to 6, so the lowest of the seven steps stays empty.
            var row = 1 + (int)(6 * Noise.Hash(i, 1));
            // The distance is the inner edge of step row - 1 plus 0.04, about half its depth: for
            // row 1 it is 1.977, on the step from 2.02 to 1.937. The angles run from 118 to 332
            // degrees, evenly about the high back.
            var place = OnRim(118 + 214 * Noise.Hash(i, 2), Outer - 0.06f - (Outer - 0.10f - Inner) * row / Rows,
                0.94f - 0.84f * (row - 1) / Rows);
            mesh.Ellipsoid(place + new Vector3(0, 0, 0.045f), new(0.036f, 0.036f, 0.05f), Paint.Plaster(shirts[i % 7]), 6);
            mesh.Ellipsoid(place + new Vector3(0, 0, 0.115f), new(0.032f), Paint.Plaster(heads[i % 4]), 6);
        }
    }

    /// <summary>Returns the distance of the track from the middle after a number of turns, as a share of the field's radius.</summary>
    private static float Winding(float turns) => 0.86f - 0.29f * turns;

    /// <summary>Creates the material of the field: a red track that winds inwards in a spiral.</summary>
    private static Material Track()
    {
        var red = Colour.Linear(0xE2563E);
        var line = Colour.Linear(0xFFF4E4);
        var lawn = Colour.Linear(0x86C83A);
        return new(lawn)
        {
            Pattern = (uv, c) =>
            {
                var p = uv * 2 - Vector2.One;
                var (reach, angle) = (p.Length(), MathF.Atan2(p.Y, p.X) / MathF.Tau);
                // Atan2 gives -0.5 to 0.5 turns; Winding needs 0 to 1, so that one lap runs on
                // into the next.
                if (angle < 0) angle++;
                // The laps lie 0.29 apart and the band is 0.236 wide, so no point belongs to two
                // laps and a strip of lawn stays between them. At a quarter turn the first lap is
                // centred on 0.7875, so a point at 0.70 is 0.0875 off and becomes red.
                for (var turn = 0; turn < 3; turn++)
                {
                    var off = MathF.Abs(reach - Winding(angle + turn));
                    if (angle + turn > 2.45f || off > 0.118f) continue;
                    return off > 0.104f || off < 0.007f ? line : red * (0.95f + 0.08f * Noise.Smooth(uv * 60));
                }
                return c * ((int)(reach * 14) % 2 == 0 ? 0.93f : 1.05f);
            },
        };
    }

    private static void Finish(Mesh mesh, Vector3 middle)
    {
        // The line lies square to the 45 degree direction, so the arch and its web face the low
        // side of the wall.
        Vector3 across = Vector3.Normalize(new(1, -1, 0)), up = Vector3.UnitZ;
        var white = Paint.White;
        foreach (var side in new[] { -1, 1 }) mesh.Beam(middle + across * side * 0.27f, middle + across * side * 0.27f + up * 0.52f,
            0.045f, white);
        mesh.Box(middle - across * 0.30f + up * 0.44f, across * 0.60f, new(0.02f, 0.02f, 0), up * 0.13f, white with
        {
            Pattern = (uv, c) => ((int)(uv.X / 0.0667f) + (int)(uv.Y / 0.065f)) % 2 == 0 ? Colour.Linear(0x3A3E54) : c,
        });
        var (hub, silk) = (middle + up * 0.23f, new Material(Vector3.One) { Glow = 0.7f });
        for (var i = 0; i < 8; i++)
        {
            // The offset is about half of the 45 degree step, so no spoke is level or upright.
            // After the last spoke the next one is the first again, which closes the web.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8 + 0.39f);
            var spoke = across * cos * 0.26f + up * sin * 0.21f;
            mesh.Beam(hub, hub + spoke, 0.010f, silk);
            var (nextSin, nextCos) = MathF.SinCos((i + 1) * MathF.Tau / 8 + 0.39f);
            var next = across * nextCos * 0.26f + up * nextSin * 0.21f;
            foreach (var t in new[] { 0.36f, 0.66f, 0.94f }) mesh.Beam(hub + spoke * t, hub + next * t, 0.010f, silk);
        }
        mesh.Ellipsoid(hub + new Vector3(0.03f, 0.03f, 0.04f), new(0.035f), Paint.Dark, 10);
    }

    private static void Gate(Plot plot)
    {
        var mesh = plot.Mesh;
        var gate = plot.Box(1.80f, 4.22f, 1.24f, 0.50f, 0.72f, Paint.Plaster(Coral));
        gate.Band(0, 0.07f, Paint.Stone(0xE0D2BE), 0.025f);
        gate.Band(0.68f, 0.08f, Paint.White, 0.05f);
        for (var i = 0; i < 3; i++) gate.Left.ArchedDoor(0.12f + i * 0.36f, Paint.Planks(0x2499B0), 0.27f, 0.50f);
        gate.Right.Arched(0.16f, 0.18f, 0.17f, 0.30f);
        plot.Box(2.02f, 4.26f, 0.80f, 0.42f, 0.10f, Paint.White, gate.Top + 0.03f);
        // The lift of 0.13 is the plinth's own 0.03 plus its height of 0.10; change them together
        // to keep the snail on it.
        mesh.Put(Snail(null, null), new(2.40f, 4.47f, gate.Top + 0.13f), heading: 172, scale: 1.12f);
        plot.Box(1.96f, 4.72f, 0.92f, 0.22f, 0.02f, Paint.Plaster(0xE2563E));
        foreach (var u in new[] { 1.66f, 3.20f }) mesh.Lamp(u, 4.66f);
    }

    /// <summary>Builds a snail that faces u, about 0.8 long. Without colours it is golden.</summary>
    private static Mesh Snail(uint? skin, uint? shell)
    {
        var mesh = new Mesh();
        var body = skin is { } hex ? Paint.Lacquer(hex) : Paint.Gold;
        var house = shell is { } paint ? Paint.Lacquer(paint) : Paint.Metal(0xFFB010);
        // The thickness follows part of a half sine: 0.059 at the tail, 0.10 near the middle and
        // 0.048 at the neck.
        mesh.Tube(Shaping.Bow(new(-0.44f, 0, 0.02f), new(0, 0, 0.10f), new(0.34f, 0, -0.04f), new(0.40f, 0, 0.34f)),
            t => 0.025f + 0.075f * MathF.Sin(MathF.PI * MathF.Min(1, 0.15f + t * 0.75f)), body, 24, 14);
        mesh.Ellipsoid(new(0.41f, 0, 0.37f), new(0.085f, 0.08f, 0.08f), body, 12);
        foreach (var side in new[] { -1, 1 })
        {
            mesh.Beam(new(0.42f, side * 0.04f, 0.40f), new(0.50f, side * 0.08f, 0.56f), 0.026f, body);
            mesh.Ellipsoid(new(0.50f, side * 0.08f, 0.57f), new(0.036f), skin is null ? Paint.Gold : Paint.White, 8);
        }
        // The shell: a spiral that gets narrower and thinner.
        mesh.Tube(t =>
        {
            var (sin, cos) = MathF.SinCos(-0.6f - t * MathF.Tau * 2.4f);
            var reach = 0.215f * (1 - t * 0.96f);
            return new(-0.04f + cos * reach, 0.03f * t, 0.36f + sin * reach);
        }, t => 0.130f * (1 - 0.62f * t), house, 90, 16);
        foreach (var side in new[] { -1, 1 })
            mesh.Tube(t =>
            {
                var (sin, cos) = MathF.SinCos(-0.6f - t * MathF.Tau * 2.2f);
                var reach = 0.28f * (1 - t * 0.94f);
                return new(-0.04f + cos * reach, side * (0.105f + 0.02f * t), 0.36f + sin * reach);
            }, t => 0.020f, house with { Colour = house.Colour * 0.55f }, 90, 8);
        return mesh;
    }

    private static void Floodlight(Mesh mesh, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        Vector3 inward = new(-cos, -sin, 0), across = new(-sin, cos, 0), foot = Middle - inward * (Outer + 0.12f);
        // The mast grows with the wall beside it, from about 1.59 at 60 degrees to 2.15 at 240.
        var top = foot + new Vector3(0, 0, 1.30f + Height(degrees) * 0.72f);
        mesh.Beam(foot, top, 0.055f, Paint.White);
        var tilt = new Vector3(0, 0, 0.30f) - inward * 0.07f;
        mesh.Box(top - across * 0.23f, across * 0.46f, inward * 0.05f, tilt, Paint.Plaster(0x5A7A98));
        for (var i = 0; i < 6; i++)
        {
            // The remainder gives the column and the whole-number division the row, at 0.26 or
            // 0.74 of the panel's height. Of the two ellipsoids per lamp, the one moved inward
            // glows and the other is its steel back.
            var lamp = top + across * ((i % 3 - 1) * 0.14f) + tilt * (i / 3 * 0.48f + 0.26f);
            foreach (var face in new[] { inward * 0.055f, inward * -0.008f })
                mesh.Ellipsoid(lamp + face, new(0.056f), face.X * inward.X + face.Y * inward.Y > 0 ? Paint.Lamp(0xFFF6C8) : Paint.Steel, 8);
        }
    }
}
