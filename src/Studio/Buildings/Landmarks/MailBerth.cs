using System.Numerics;

namespace Harborside.Studio;

/// <summary>The berth at which the mail ship is unloaded.</summary>
public static class MailBerth
{
    /// <summary>Builds a sack, a crate or a parcel, 0.25 high.</summary>
    public static Mesh Freight(int kind, int seed)
    {
        var mesh = new Mesh();
        if (kind == 0) mesh.Put(Post.Sack(seed), Vector3.Zero, scale: 0.25f);
        else if (kind == 1)
        {
            mesh.Box(new(-0.11f, -0.11f, 0), new(0.22f, 0, 0), new(0, 0.22f, 0), new(0, 0, 0.20f), Paint.Siding(0xD09A5C));
            foreach (var z in new[] { 0f, 0.17f }) mesh.Box(new(-0.12f, -0.12f, z), new(0.24f, 0, 0), new(0, 0.24f, 0), new(0, 0, 0.035f),
                Paint.Wood);
            mesh.Put(Post.Letter(seed), new(0, 0, 0.205f), heading: seed * 40);
        }
        else mesh.Merge(Post.Parcel(new(0.24f, 0.18f, 0.15f), 0xE8B878, seed % 2 == 0 ? 0xE2402Fu : 0x2F86D8u), Vector3.Zero);
        return mesh;
    }

    /// <summary>Adds a pontoon with a gangway to the ship and unloaded freight.</summary>
    public static void Pontoon(Mesh mesh, Vector3 corner)
    {
        const float wide = 2.50f, deep = 0.78f;
        mesh.Box(corner + new Vector3(0, 0, 0.07f), new(wide, 0, 0), new(0, deep, 0), new(0, 0, 0.05f), Paint.Planks(0xC98B4E));
        for (var i = 0; i < 7; i++) mesh.Barrel(corner + new Vector3(0.12f + i * 0.37f, 0.03f, 0.02f), Vector3.UnitY, 0.085f, deep - 0.06f,
            0x3F8FB8);
        mesh.Foam(t =>
        {
            var (sin, cos) = MathF.SinCos(t * MathF.Tau);
            var reach = 1 / MathF.Max(MathF.Abs(cos) / (wide / 2 + 0.02f), MathF.Abs(sin) / (deep / 2 + 0.02f));
            return new(corner.X + wide / 2 + cos * reach, corner.Y + deep / 2 + sin * reach);
        }, 0.06f, 2);
        var floor = corner.Z + 0.12f;
        mesh.Box(new(corner.X + 2.04f, 2.52f, 0.80f), new(0.26f, 0, 0), new(0, 0.94f, -0.68f), new(0, 0, 0.035f), Paint.Wood);
        foreach (var u in new[] { 2.04f, 2.28f }) mesh.Beam(new(corner.X + u, 2.56f, 0.98f), new(corner.X + u, 3.48f, 0.32f), 0.026f,
            Paint.White);
        for (var i = 0; i < 11; i++)
        {
            var (u, v) = (corner.X + 0.16f + (i % 6) * 0.43f, corner.Y + 0.24f + i / 6 * 0.32f);
            if (MathF.Abs(u - corner.X - 2.22f) > 0.28f || i > 5) mesh.Put(Freight((i * 5 + i / 3) % 3, i), new(u, v, floor),
                heading: i * 37);
        }
        mesh.Put(Freight(2, 3), new(corner.X + 0.62f, corner.Y + 0.24f, floor + 0.21f), heading: 20);
        mesh.Put(Animals.Gull(), new(corner.X + 2.16f, corner.Y + 0.60f, floor), heading: 60);
    }

    /// <summary>Adds a rowing boat with letters, and crates in the water.</summary>
    public static void Adrift(Mesh mesh)
    {
        var boat = new Hull(0.92f, 0.40f, 0.17f) { Stern = 0.6f };
        var part = boat.Build(Paint.Lacquer(0x2499B0), Paint.Wood, Paint.White, sunk: 0.08f);
        part.Foam(boat);
        part.Put(Post.Sack(2), new(-0.18f, 0, 0.07f), scale: 0.26f);
        part.Put(Post.Sack(4), new(0.06f, 0.03f, 0.07f), heading: 60, scale: 0.22f);
        foreach (var side in new[] { -1, 1 })
        {
            part.Beam(new(0.16f, side * 0.10f, 0.24f), new(0.06f, side * 0.46f, 0.05f), 0.024f, Paint.Wood);
            part.Ellipsoid(new(0.05f, side * 0.48f, 0.04f), new(0.045f, 0.09f, 0.015f), Paint.Wood, 8);
        }
        mesh.Put(part, new(4.24f, 3.48f, 0), heading: 72);
        foreach (var (u, v, lean) in new[] { (0.82f, 3.40f, 16f), (2.96f, 4.36f, -14f) })
        {
            mesh.Put(Freight(1, (int)u), new(u, v, -0.06f), heading: 25, lean: lean, scale: 1.25f);
            mesh.Foam(u, v, 0.17f, 0.05f, (int)v);
        }
    }

    /// <summary>Adds a ring of buoys around the whole berth.</summary>
    public static void Buoys(Mesh mesh)
    {
        const int count = 14;
        Vector3 Place(int i)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / count);
            return new(2.5f + 2.28f * MathF.Sign(cos) * MathF.Pow(MathF.Abs(cos), 0.62f),
                2.5f + 2.28f * MathF.Sign(sin) * MathF.Pow(MathF.Abs(sin), 0.62f), 0);
        }
        for (var i = 0; i < count; i++)
        {
            var place = Place(i);
            mesh.Rope(place + new Vector3(0, 0, 0.08f), Place(i + 1) + new Vector3(0, 0, 0.08f), 0.035f, 0.014f);
            mesh.Lathe(place, [new(0.13f, 0), new(0.15f, 0.05f), new(0.12f, 0.11f), new(0.045f, 0.26f), new(0, 0.27f)],
                Paint.Lacquer(i % 2 == 0 ? 0xE2402Fu : 0xFFB42Au), 20);
            mesh.Lathe(place, [new(0.100f, 0.14f), new(0.082f, 0.185f)], Paint.White, 20);
            mesh.Ellipsoid(place + new Vector3(0, 0, 0.29f), new(0.038f), Paint.Lamp(0xFFF0B0), 8);
            mesh.Foam(place.X, place.Y, 0.15f, 0.04f, i);
        }
    }
}
