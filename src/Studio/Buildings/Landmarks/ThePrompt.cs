using System.Numerics;

namespace Harborside.Studio;

/// <summary>The mail ship "Prompt", which arrives sixty years late.</summary>
public sealed class ThePrompt : ICatalogue
{
    private const uint Red = 0xE2402F, Ivory = 0xFFF8EC;
    private static readonly Material White = Paint.Plaster(Ivory) with { Glow = 0.10f }, Deck = Paint.Planks(0xDCA664), Gold = Paint.Gold;
    private static readonly Hull Ship = new(4.56f, 1.54f, 0.78f) { Stern = 0.72f, Sheer = 0.20f, Draught = 0.05f };

    public IEnumerable<IStudioWork> Works => GridObject.Building("thePrompt", 5, AtLast);

    /// <summary>The ship in its berth on 5×5 tiles of water. Its clock has the last stolen minute hand and shows the right time.</summary>
    private static Mesh AtLast()
    {
        var mesh = new Mesh();
        mesh.Put(Steamer(), new(2.42f, 1.84f, 0));
        MailBerth.Pontoon(mesh, new(1.30f, 3.22f, 0));
        MailBerth.Adrift(mesh);
        MailBerth.Buoys(mesh);
        return mesh.AboveGround();
    }

    /// <summary>Builds the ship. Its bow points along u; the origin is the middle of the keel.</summary>
    internal static Mesh Steamer(bool isAfloat = true)
    {
        var mesh = Ship.Build(White with { Pattern = (uv, c) => uv.Y < 0.17f ? Colour.Linear(Red) : uv.Y < 0.195f ? Gold.Colour : c },
            Deck, Gold, sunk: 0.10f);
        if (isAfloat) mesh.Foam(Ship, 0.09f);
        for (var i = 0; i < Stamps.All.Length; i++) Stamp(mesh, i < 5 ? 0.105f + i * 0.112f : 0.778f, 0.57f + 0.04f * (i % 2 * 2 - 1),
            (i * 37 % 5 - 2) * 0.08f, Stamps.All[i]);
        Vector3 anchor = Ship.Skin(0.892f, 1, 0.74f);
        mesh.Put(Ropes.Anchor(Paint.Metal(0x5A6A84)), anchor + new Vector3(0.01f, 0.04f, -0.26f), heading: -38, lean: 8, scale: 0.34f);

        var first = House(mesh, -1.72f, 1.16f, 1.12f, 0.68f, 0.38f);
        var second = House(mesh, -1.42f, 0.92f, 0.96f, 1.10f, 0.36f);
        var third = House(mesh, -0.02f, 0.78f, 0.84f, 1.50f, 0.40f, hasRail: false);
        for (var i = 0; i < 9; i++) first.Porthole(0.20f + i * 0.31f, 0.20f, 0.070f, Gold);
        for (var i = 0; i < 8; i++) second.Window(0.16f + i * 0.275f, 0.10f, 0.17f, 0.17f, cross: false);
        third.ClockThatStoppedAt(4, 0.40f, 0.20f, 0.165f, Gold);
        mesh.MinuteHand(third.Place(0.40f, 0.18f, 0.045f), third.Place(0.40f, 0.315f, 0.045f), 0.020f);
        foreach (var (front, radius, z, high, count) in new[] { (0.92f, 0.46f, 1.20f, 0.17f, 3), (0.78f, 0.40f, 1.60f, 0.19f, 4) })
            for (var i = 0; i < count; i++)
                Wall.Facing(mesh, new(front - radius, 0, z), radius + 0.004f, 78f - i * 78f / (count - 1), 0.20f).Window(0.015f, 0, 0.17f,
                    high, cross: false);
        Funnel(mesh, new(-0.62f, 0, 1.46f));
        Boats(mesh);
        Cargo(mesh);
        return mesh;
    }

    /// <summary>Adds a deckhouse with a round front, a railing and planks on its roof. Returns its sunny wall.</summary>
    private static Wall House(Mesh mesh, float stern, float bow, float width, float z, float height, bool hasRail = true)
    {
        var half = width / 2;
        Vector3 Edge(float t, float grown)
        {
            // Along the sunny side, around the bow, and back along the other side.
            var (straight, round) = (bow - stern - half, half * MathF.PI);
            var way = t * (straight * 2 + round);
            if (way < straight) return new(stern + way, half + grown, 0);
            if (way > straight + round) return new(stern + straight * 2 + round - way, -half - grown, 0);
            var (sin, cos) = MathF.SinCos((way - straight) / half);
            return new(bow - half + sin * (half + grown), cos * (half + grown), 0);
        }
        void Belt(float low, float tall, float grown, Material paint) =>
            mesh.Sheet((t, up) => Edge(t, grown) + new Vector3(0, 0, low + tall * up), paint, 90, 1, new((bow - stern) * 2, tall));
        void Top(float at, float grown, Material paint) =>
            mesh.Sheet((t, across) => Vector3.Lerp(Edge(t / 2, grown), Edge(1 - t / 2, grown), across) + new Vector3(0, 0, at), paint, 60,
            1, new(bow - stern, width));

        Belt(z, height, 0, White);
        mesh.Quad(new(stern, -half, z), new(0, width, 0), new(0, 0, height), White);
        Belt(z + height - 0.02f, 0.04f, 0.05f, Gold);
        Top(z + height - 0.02f, 0.05f, White);
        Top(z + height + 0.02f, 0.05f, Deck);
        if (!hasRail) return Side();
        Belt(z + height + 0.02f, 0.10f, 0.04f, White);
        mesh.Tube(t => Edge(Math.Clamp(t, 0, 1), 0.04f) + new Vector3(0, 0, z + height + 0.125f), 0.016f, Gold, 90, 6);
        return Side();

        Wall Side() => new(mesh, new(stern, half, z), Vector3.UnitX, Vector3.UnitY, bow - stern - half, height);
    }

    private static void Funnel(Mesh mesh, Vector3 foot)
    {
        var part = new Mesh();
        part.Oval(Vector3.Zero, new(0.36f, 0.28f), [new(1.08f, 0), new(1.08f, 0.06f), new(1, 0.07f), new(1, 0.98f)], Paint.Lacquer(Red));
        part.Oval(new(0, 0, 0.76f), new(0.36f, 0.28f), [new(1, 0), new(1.03f, 0.005f), new(1.03f, 0.05f), new(1, 0.055f)], Gold);
        part.Oval(new(0, 0, 0.88f), new(0.36f, 0.28f), [new(1, 0), new(1.05f, 0.01f), new(1.05f, 0.22f), new(0.86f, 0.22f),
            new(0.84f, 0.05f), new(0, 0.05f)], Paint.Plaster(0x3A4058));
        part.Put(Post.Envelope(Gold with { Glow = 0.2f }, 0.46f), new(0, 0.27f, 0.44f));
        part.Smoke(new(0, 0, 1.14f));
        mesh.Put(part.Tilted(Vector3.Zero, Vector3.UnitY, -0.10f), foot);
        foreach (var side in new[] { -1, 1 })
            mesh.Tube(t => foot + new Vector3(0.42f + 0.05f * MathF.Max(0, t - 0.8f) * 5, side * 0.26f, t * 0.42f),
                t => t > 0.82f ? 0.075f : 0.04f, White, 14, 12);
    }

    private static void Boats(Mesh mesh)
    {
        var boat = new Hull(0.52f, 0.20f, 0.10f) { Stern = 0.4f };
        foreach (var u in new[] { -1.02f, 0.10f })
        {
            mesh.Put(boat.Build(Paint.Lacquer(0xFFB42A), White, Paint.Wood), new(u, 0.60f, 1.24f));
            foreach (var side in new[] { -0.17f, 0.17f })
                mesh.Tube(Shaping.Bow(new(u + side, 0.48f, 1.10f), new(u + side, 0.48f, 1.62f), new(u + side, 0.62f, 1.62f),
                    new(u + side, 0.61f, 1.34f)), 0.016f, White, 14, 6);
        }
    }

    private static void Cargo(Mesh mesh)
    {
        Mast(mesh, new(1.46f, 0, 0.66f), 1.55f, 0x2F86D8);
        Mast(mesh, new(-1.90f, 0, 0.66f), 1.30f, 0xF5A92E);
        mesh.Beam(new(1.46f, 0, 1.00f), new(1.98f, 0.18f, 1.52f), 0.040f, Paint.Wood);
        mesh.Rope(new(1.98f, 0.18f, 1.52f), new(1.98f, 0.18f, 1.24f), 0);
        mesh.Put(Post.Sack(5), new(1.98f, 0.18f, 1.00f), scale: 0.23f);
        Signals(mesh, new(1.46f, 0, 2.16f), new(-0.34f, 0, 2.56f), 8);
        Signals(mesh, new(-1.12f, 0, 2.50f), new(-1.90f, 0, 1.92f), 4);
        foreach (var (u, v, z, kind) in new[]
        {
            (1.30f, 0.36f, 0.66f, 0), (1.56f, 0.30f, 0.68f, 1), (1.74f, 0.14f, 0.70f, 2), (1.34f, -0.16f, 0.66f, 1),
            (1.62f, -0.10f, 0.68f, 0), (-1.94f, 0.34f, 0.70f, 1), (-1.90f, 0.08f, 0.70f, 0), (-1.56f, 0.34f, 1.10f, 2),
            (-1.56f, 0.10f, 1.10f, 1), (-1.20f, 0.30f, 1.50f, 0), (-1.24f, 0.06f, 1.50f, 1), (-1.12f, -0.16f, 1.50f, 2),
        })
            mesh.Put(MailBerth.Freight(kind, (int)(u * 10 + v * 30 + 40)), new(u, v, z), heading: u * 70);
        mesh.Put(Animals.Gull(), Ship.Rail(0.985f, 0) + new Vector3(-0.04f, 0, 0.02f), heading: 40);
    }

    private static void Mast(Mesh mesh, Vector3 foot, float height, uint flag)
    {
        mesh.Lathe(foot, [new(0.045f, 0), new(0.026f, height), new(0, height + 0.02f)], Paint.Wood, 12);
        mesh.Flag(foot + new Vector3(0, 0, height), 0.20f, flag);
    }

    private static void Signals(Mesh mesh, Vector3 from, Vector3 to, int count)
    {
        uint[] colours = [Red, 0xFFC23C, 0x2F86D8, 0xFFFFFF, 0x3FB07A];
        Vector3 At(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, 0, 0.5f * t * (1 - t));
        mesh.Tube(At, 0.010f, Ropes.Hemp, 20, 6);
        for (var i = 0; i < count; i++)
        {
            float start = (i + 0.6f) / (count + 0.6f), end = start + 0.62f / (count + 0.6f);
            mesh.Flat(At(start), At(end), At((start + end) / 2) - new Vector3(0, 0, 0.17f),
                Paint.Plaster(colours[i % 5]) with { Glow = 0.2f });
        }
    }

    /// <summary>Adds a stamp that covers a hole in the hull, slightly rotated.</summary>
    private static void Stamp(Mesh mesh, float t, float up, float turn, Material picture)
    {
        const float wide = 0.50f, high = 0.46f;
        var (sin, cos) = MathF.SinCos(turn);
        mesh.Sheet((x, y) =>
        {
            var (a, b) = ((x - 0.5f) * wide, (y - 0.5f) * high);
            return Ship.Skin(t + (a * cos - b * sin) / Ship.Length, 1, up + (a * sin + b * cos) / Ship.Height) + new Vector3(0, 0.014f, 0);
        }, picture, 12, 12);
    }
}
