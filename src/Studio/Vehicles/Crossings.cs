/*
 * Builds two ships from hulls, boxes and sheets, and two aircraft from clay shapes. All end as a
 * Mesh with x forwards and z upwards, to which the helpers Deckhouse, Propeller and Flags add
 * parts in place. The clay figures have their own axes, z forwards and y upwards, and are scaled
 * by the first argument of Clay.Model, so propellers, which are added afterwards, need converted
 * positions. Only the aircraft depend on the turn, which moves their blades from frame to frame.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Ships and aircraft that travel between the islands. They face u; their middle is the origin.</summary>
public sealed class Crossings : ICatalogue
{
    private const int Turns = 3;   // frames until a propeller looks the same again

    private static readonly Material Boards = Paint.Planks(0xD8A262), Pane = Paint.Glass with { Pattern = null };

    /// <summary>
    /// The ships are listed under both Vehicle and Turning with the same builder, so a change to a
    /// ship's mesh affects both.
    /// </summary>
    public IEnumerable<IStudioWork> Works =>
    [
        .. MovingObject.Vehicle("secondTry", 1, _ => SecondTry()),
        .. MovingObject.Vehicle("eventually", 1, _ => Eventually()),
        .. MovingObject.Turning("secondTry", 1.5f, SecondTry),
        .. MovingObject.Turning("eventually", 1, Eventually),
        .. MovingObject.Vehicle("whistler", Turns, Whistler),
        .. MovingObject.Vehicle("bobble", Turns, Bobble),
    ];

    /// <summary>Builds the ferry to The Spares, wide and blue with a patched sail.</summary>
    public static Mesh SecondTry()
    {
        var ship = new Mesh();
        var (blue, yellow) = (Paint.Lacquer(0x2F7FD8), Paint.Lacquer(0xFFC21E));
        var hull = new Hull(2.36f, 1.02f, 0.36f) { Stern = 0.86f, Sheer = 0.14f };
        ship.Merge(hull.Build(blue, Boards, Paint.White, Paint.White), Vector3.Zero);
        ship.Foam(hull, 0.06f);
        Deckhouse(ship, new(-0.46f, 0, 0.34f), new(0.92f, 0.62f, 0.34f), 4, yellow);
        // Stands on the lower house, whose roof ends at 0.34 + 0.34 + 0.045 = 0.725.
        Deckhouse(ship, new(-0.23f, 0, 0.73f), new(0.34f, 0.42f, 0.24f), 1, yellow);
        // Each point is a radius and a height. The profile steps out to a lip at 0.26 and ends on
        // the axis at 0.30, below the rim at 0.32, so the top looks hollow.
        ship.Lathe(new(-0.68f, 0, 0.72f), [new(0.09f, 0), new(0.08f, 0.26f), new(0.095f, 0.26f), new(0.095f, 0.32f), new(0, 0.30f)], blue, 18);

        ship.Beam(new(0.30f, 0, 0.34f), new(0.30f, 0, 1.62f), 0.05f, Paint.Wood);
        ship.Beam(new(0.26f, 0.02f, 0.62f), new(1.00f, 0.04f, 0.70f), 0.036f, Paint.Wood);
        // Maps x, forwards from the mast, and y, upwards, to a point of the sail. The foot rises
        // by 0.07 along with the boom, and 6 % of the width is left at the top. The patches below
        // use the same function, so they follow the sail's curve.
        Vector3 Sail(float x, float y) => new(0.33f + x * 0.66f * (1 - 0.94f * y), 0.02f + 0.16f * MathF.Sin(x * 3) * (1 - y),
            0.66f + 0.07f * x + y * 0.88f);
        ship.Sheet(Sail, Paint.Plaster(0x3A3F52), 14, 16);
        // x and y are the lower corner of a patch on the sail. The sail narrows towards the top,
        // so dividing by 1 - y keeps the patches about equally wide: at y = 0.42, 0.22 becomes
        // 0.38 of a sail that is 0.40 wide there, which is 0.15; at y = 0.08 it is also 0.15. Each
        // patch is laid 0.012 off both sides of the sail, so that it shows from either side and
        // does not coincide with the cloth.
        foreach (var (x, y, colour) in new[] { (0.22f, 0.14f, 0xFF8A5Cu), (0.62f, 0.08f, 0x2FB0A8u), (0.40f, 0.42f, 0xFFC83Cu) })
            foreach (var side in new[] { -0.012f, 0.012f })
                ship.Sheet((s, t) => Sail(x + s * 0.22f / (1 - y), y + t * 0.15f) + new Vector3(0, side, 0), Paint.Plaster(colour), 4, 4);
        return ship;
    }

    /// <summary>Builds the liner to Longnoon.</summary>
    public static Mesh Eventually()
    {
        var ship = new Mesh();
        var (red, white) = (Paint.Lacquer(0xE5392F), Paint.Lacquer(0xFFFFFF));
        var hull = new Hull(4.30f, 1.12f, 0.52f) { Stern = 0.80f, Sheer = 0.16f };
        ship.Merge(hull.Build(red, Boards, white, white), Vector3.Zero);
        ship.Foam(hull, 0.07f);
        Deckhouse(ship, new(-0.20f, 0, 0.50f), new(2.70f, 0.86f, 0.26f), 12, Boards);
        // Each storey starts 0.005 below the top of the roof beneath it: 0.50 + 0.26 + 0.045 =
        // 0.805 here, and 1.085 for the next.
        Deckhouse(ship, new(-0.20f, 0, 0.80f), new(2.30f, 0.74f, 0.24f), 10, Boards);
        Deckhouse(ship, new(-0.16f, 0, 1.08f), new(1.80f, 0.58f, 0.22f), 8, white);
        // The bridge is wider than the houses beside and below it, 0.78 against 0.58 and 0.74, so
        // its ends stand out on both sides.
        Deckhouse(ship, new(0.84f, 0, 1.08f), new(0.30f, 0.78f, 0.22f), 1, red);
        foreach (var u in new[] { -0.64f, 0.16f })
        {
            // The funnel is built upright at the origin from three sections, each starting where
            // the last one ends, and tilted as a whole so that they stay in line.
            var funnel = new Mesh();
            funnel.Oval(Vector3.Zero, new(0.20f, 0.14f), [new(1, 0), new(0.96f, 0.34f)], red);
            funnel.Oval(new(0, 0, 0.34f), new(0.20f, 0.14f), [new(0.96f, 0), new(0.95f, 0.09f)], white);
            funnel.Oval(new(0, 0, 0.43f), new(0.20f, 0.14f), [new(0.98f, 0), new(0.96f, 0.10f), new(0, 0.08f)], Paint.Dark);
            // The roof ends at 1.345, so the base is sunk by 0.025. That hides most of the gap
            // under the edge that the tilt lifts by 0.20 * sin(0.14) = 0.028.
            ship.Put(funnel.Tilted(Vector3.Zero, Vector3.UnitY, -0.14f), new(u, 0, 1.32f));
        }
        for (var i = 0; i < 5; i++)
            foreach (var side in new[] { -1, 1 })
                ship.Ellipsoid(new(-1.20f + i * 0.44f, side * 0.46f, 0.84f), new(0.15f, 0.06f, 0.07f), Paint.Lacquer(0xFFA02E), 10);
        ship.Beam(new(1.50f, 0, 0.6f), new(1.46f, 0, 1.70f), 0.035f, white);
        // The lines run from the bow to the mast, on to the front funnel, and from the rear funnel
        // to the stern. Their ends are fixed numbers, so they must be moved along with the mast or
        // the funnels.
        Flags(ship, new(2.02f, 0, 0.72f), new(1.46f, 0, 1.66f), 5);
        Flags(ship, new(1.46f, 0, 1.66f), new(0.22f, 0, 1.86f), 8);
        Flags(ship, new(-0.74f, 0, 1.86f), new(-2.02f, 0, 0.70f), 9);
        return ship;
    }

    /// <summary>Builds the plane to Kettle, which looks like a teacup.</summary>
    public static Mesh Whistler(int turn)
    {
        var red = new FigureMaterial(0xEE4630) { Gloss = 0.8f };
        var white = new FigureMaterial(0xFFF8EC) { Gloss = 0.6f };
        var dark = new FigureMaterial(0x4A4E5C) { Gloss = 0.6f };
        var plane = Clay.Model(0.74f, figure =>
        {
            // Melt blends ball and tail into one smooth body, which a plain union would leave with
            // a crease.
            var cup = Shape.Melt(0.30f, Shape.Ball(new(0, 0.62f, 0.40f), new Vector3(0.42f, 0.42f, 0.50f)),
                Shape.Limb(new(0, 0.66f, 0.2f), new(0, 0.86f, -1.15f), 0.36f, 0.12f));
            figure.Add(cup, red);
            figure.Add(Shape.Ring(new(0, 0, 0), 0.37f, 0.37f, 0.05f), white, new(Quaternion.Identity, new(0, 0.62f, 0.66f)));
            figure.Add(Shape.Ball(new(0, 0.98f, 0.16f), new Vector3(0.24f, 0.20f, 0.34f)), new(0x58B4E4) { Gloss = 1, Glow = 0.3f });
            figure.Add(Shape.Box(new(0, 0.56f, 0.20f), new(1.75f, 0.035f, 0.30f), 0.03f), red);
            foreach (var side in new[] { -1, 1 })
            {
                // Box takes half sizes. The wing ends at 1.75, and the white tip spans 1.36 to
                // 1.76 and is 0.007 thicker on each side, so it encloses the red instead of
                // coinciding with it.
                figure.Add(Shape.Box(new(side * 1.56f, 0.56f, 0.20f), new(0.20f, 0.042f, 0.307f), 0.03f), white);
                figure.Add(Shape.Limb(new(side * 0.26f, 0.40f, 0.34f), new(side * 0.44f, 0.16f, 0.38f), 0.05f, 0.05f), white);
                figure.Add(Shape.Drum(new(side * 0.46f, 0.14f, 0.38f), 0.14f, 0.14f, 0.05f), dark,
                    new(Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 0), Vector3.Zero));
            }
            figure.Add(Shape.Box(new(0, 0.92f, -1.08f), new(0.62f, 0.03f, 0.17f), 0.03f), white);
            // The fin is the handle of the cup.
            figure.Add(Shape.Ring(Vector3.Zero, 0.26f, 0.28f, 0.055f), red,
                new(Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2), new(0, 1.18f, -1.02f)));
            figure.Add(Shape.Ball(new(0, 0.62f, 0.94f), new Vector3(0.10f, 0.10f, 0.13f)), white);
        });
        // Position in the mesh: the nose ball at y 0.62 and z 0.94 of the figure, times 0.74, lies
        // at height 0.46 and 0.70 forwards, and the blades turn just in front of its middle.
        Propeller(plane, new(0.72f, 0, 0.46f), Vector3.UnitX, 0.34f, 2, turn);
        return plane;
    }

    /// <summary>Builds the helicopter to Mitten, with a woollen hat.</summary>
    public static Mesh Bobble(int turn)
    {
        var (blue, dark) = (new FigureMaterial(0x46B0EA) { Gloss = 0.8f }, new FigureMaterial(0x4A4E5C) { Gloss = 0.5f });
        var wool = new FigureMaterial(0xE8453C)
        {
            Soft = 0.6f,
            Pattern = (p, red) =>
            {
                // Rows are 0.115 high, with edges that wave 34 times around the hat. The number
                // must be whole, or the wave would break where the angle jumps from pi to -pi.
                var row = (p.Y + 0.012f * MathF.Sin(MathF.Atan2(p.X, p.Z) * 34)) / 0.115f;
                // Three colours take turns: at a height of 1.2 without the wave, row is 10.4, and
                // 10 % 3 = 1 gives white. The factor runs from 0.90 at the edge of a row to 1.04
                // in its middle, which makes each row look rounded.
                return ((int)MathF.Floor(row) % 3) switch { 0 => red, 1 => Colour.Linear(0xFFFFFF), _ => Colour.Linear(0x3C6CC8) }
                    * (0.90f + 0.14f * MathF.Abs(MathF.Sin(row * MathF.PI)));
            },
        };
        var helicopter = Clay.Model(0.62f, figure =>
        {
            // The glass ball is also the base of the hat, so a change to its size changes both.
            var body = Shape.Ball(new(0, 0.72f, 0.14f), new Vector3(0.50f, 0.50f, 0.58f));
            figure.Add(body, new(0x9ADCF8) { Gloss = 1, Glow = 0.25f });
            // The ball cut out at the front opens the blue shell, so that the glass behind it
            // shows.
            figure.Add(Shape.Melt(0.12f, Shape.Ball(new(0, 0.60f, 0.10f), new Vector3(0.53f, 0.42f, 0.60f)),
                Shape.Limb(new(0, 0.78f, -0.3f), new(0, 0.98f, -1.36f), 0.20f, 0.08f)).Without(Shape.Ball(new(0, 1.05f, 0.72f), 0.56f)), blue);
            // The hat is the glass ball grown by 0.05. The box removes what is below 0.1 + 0.74 =
            // 0.84, and the ball cuts the front free for the view.
            figure.Add(body.Grown(0.05f).Without(Shape.Box(new(0, 0.1f, 0.2f), new(2, 0.74f, 2), 0), 0.03f)
                .Without(Shape.Ball(new(0, 0.66f, 1.06f), 0.60f), 0.03f), wool);
            figure.Add(Shape.Limb(new(0, 1.2f, 0.12f), new(0, 1.42f, 0.12f), 0.06f, 0.05f), dark);
            figure.Add(Shape.Ball(new(0, 1.60f, 0.12f), 0.15f).Carved(p => 0.03f * Noise.Hash((int)(p.X * 30), (int)(p.Y * 30), (int)(p.Z * 30))),
                new(0xFFFFFF) { Soft = 1 });
            foreach (var side in new[] { -1, 1 })
            {
                figure.Add(Shape.Limb(new(side * 0.40f, 0.06f, -0.42f), new(side * 0.40f, 0.06f, 0.62f), 0.045f, 0.045f), dark);
                foreach (var z in new[] { -0.16f, 0.34f })
                    figure.Add(Shape.Limb(new(side * 0.40f, 0.06f, z), new(side * 0.26f, 0.34f, z), 0.035f, 0.035f), dark);
            }
            figure.Add(Shape.Box(new(0, 1.12f, -1.34f), new(0.03f, 0.24f, 0.11f), 0.03f), wool);
        });
        // The top of the rotor's mast, y 1.42 and z 0.12 in the figure, times 0.62 is 0.88 high
        // and 0.07 forwards. The blades turn there, below the white bobble.
        Propeller(helicopter, new(0.07f, 0, 0.89f), Vector3.UnitZ, 0.74f, 4, turn);
        // The tail rotor turns about the sideways axis and is moved 0.05 sideways, so that it runs
        // beside the fin and not inside it.
        Propeller(helicopter, new(-0.84f, 0.05f, 0.66f), Vector3.UnitY, 0.17f, 2, turn);
        return helicopter;
    }

    /// <summary>Adds a white house with windows on all sides. The given position is the middle of its base.</summary>
    private static void Deckhouse(Mesh mesh, Vector3 foot, Vector3 size, int windows, Material roof)
    {
        var low = foot - new Vector3(size.X / 2, size.Y / 2, 0);
        mesh.Box(low, new(size.X, 0, 0), new(0, size.Y, 0), new(0, 0, size.Z), Paint.White);
        var sill = size.Z * 0.34f;
        var height = size.Z * 0.40f;
        var step = size.X / windows;
        // Each box passes through the whole house and stands out by 0.008 on both sides, so it
        // makes two opposite windows. The glass takes the middle 60 % of a step: 12 windows on a
        // length of 2.70 have steps of 0.225 and glass of 0.135.
        for (var i = 0; i < windows; i++)
            mesh.Box(low + new Vector3((i + 0.2f) * step, -0.008f, sill), new(step * 0.6f, 0, 0), new(0, size.Y + 0.016f, 0),
                new(0, 0, height), Pane);
        // One box along the whole length makes the front and rear windows in the same way.
        mesh.Box(low + new Vector3(-0.008f, size.Y * 0.12f, sill), new(size.X + 0.016f, 0, 0), new(0, size.Y * 0.76f, 0), new(0, 0, height),
            Pane);
        mesh.Box(low + new Vector3(-0.05f, -0.05f, size.Z), new(size.X + 0.10f, 0, 0), new(0, size.Y + 0.10f, 0), new(0, 0, 0.045f), roof);
    }

    /// <summary>
    /// Builds the wheel flat around z, then turns it to the axis and moves it to the hub. The axis
    /// must be UnitZ or a horizontal unit vector, as Upright requires.
    /// </summary>
    private static void Propeller(Mesh mesh, Vector3 hub, Vector3 axis, float reach, int blades, int turn)
    {
        var wheel = new Mesh();
        wheel.Ellipsoid(Vector3.Zero, new(0.045f), Paint.Gold, 8);
        for (var i = 0; i < blades; i++)
        {
            // A full cycle of Turns frames moves each blade to the place of the next, so the
            // animation repeats without a jump: 2 blades move 60 degrees per frame, 4 blades 30.
            // Without the cast, the integer division would give 0 for turns 0 to 2 and the blades
            // would stand still.
            var (sin, cos) = MathF.SinCos(MathF.Tau / blades * (i + turn / (float)Turns) + 0.3f);
            var (along, across) = (new Vector3(cos, sin, 0), new Vector3(-sin, cos, 0));
            var width = 0.035f + reach * 0.05f;
            wheel.Box(along * 0.02f - across * width / 2, along * (reach - 0.02f), across * width, new(0, 0, 0.014f), Paint.Dark);
            // The white band covers 86 % to 98 % of the reach and stands out by 0.002 above and
            // below the blade, so that the dark paint does not show through.
            wheel.Box(along * reach * 0.86f - across * width / 2 - new Vector3(0, 0, 0.002f), along * reach * 0.12f, across * width,
                new(0, 0, 0.018f), Paint.White);
        }
        mesh.Triangles.AddRange(wheel.Posed(new(Upright(axis), hub)).Triangles);
    }

    /// <summary>
    /// Rotation that takes z to the axis. UnitZ is a case of its own because its cross product with
    /// itself is zero and cannot be normalized. The fixed quarter turn is right only for axes at a
    /// right angle to z.
    /// </summary>
    private static Quaternion Upright(Vector3 axis) => axis == Vector3.UnitZ ? Quaternion.Identity
        : Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, axis)), MathF.PI / 2);

    private static void Flags(Mesh mesh, Vector3 from, Vector3 to, int count)
    {
        uint[] colours = [0xFFC83C, 0x2FB0A8, 0xFF7A5C, 0x4C8CE8];
        mesh.Beam(from, to, 0.012f, Paint.White);
        for (var i = 0; i < count; i++)
        {
            // A flag fills the middle 60 % of its share of the line, which leaves gaps: with 5
            // flags the first runs from 0.04 to 0.16 of the length. Its tip hangs straight down,
            // even where the line slopes.
            var (a, b) = (Vector3.Lerp(from, to, (i + 0.2f) / count), Vector3.Lerp(from, to, (i + 0.8f) / count));
            mesh.Flat(a, b, (a + b) / 2 - new Vector3(0, 0, 0.13f), Paint.Plaster(colours[i % colours.Length]));
        }
    }
}
