/*
 * Supplies three colour variants of a round thatched hut that stands on four crooked legs over a
 * one-tile plot. House works upwards from the legs to the platform and the hut, then adds railing,
 * ladder, bucket lift, lamp and boat. Most heights are written relative to floor, but the bucket,
 * its cushion and its bell have fixed ones, so a change of floor does not move them.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class StiltHouse : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("stiltHouse", 1,
        () => House(new(0xFF9C80, 0xE8C474, 0x2F86D8)),
        () => House(new(0x8ADCC4, 0xD8A85C, 0xE8503C)),
        () => House(new(0xFFE08A, 0xC8B070, 0x7A62C8)));

    /// <summary>A house on stilts on 1×1 tile of water. Its lift is a bucket with a cushion and a bell.</summary>
    private static Mesh House(Scheme scheme)
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        const float floor = 0.66f;
        // Each entry gives a leg's plan position at the foot, the knee and the head.
        foreach (var (foot, knee, head) in new (Vector2, Vector2, Vector2)[]
            { (new(0.16f, 0.20f), new(0.26f, 0.16f), new(0.22f, 0.22f)), (new(0.76f, 0.14f), new(0.66f, 0.22f), new(0.74f, 0.22f)),
              (new(0.76f, 0.78f), new(0.82f, 0.68f), new(0.72f, 0.72f)), (new(0.18f, 0.80f), new(0.14f, 0.66f), new(0.24f, 0.72f)) })
        {
            // The third point mirrors the foot through the knee, so a foot at 0.16 and a knee at
            // 0.26 give 0.36. The curve therefore runs on past the knee before it turns to the
            // head. The foot starts at -0.04 to stay below the foam.
            mesh.Tube(Shaping.Bow(new(foot, -0.04f), new(knee, 0.24f), new(knee * 2 - foot, 0.42f), new(head, floor)),
                t => 0.042f - 0.008f * t, Paint.Trunk, 10);
            mesh.Foam(foot.X, foot.Y, 0.045f, 0.035f, (int)(foot.X * 90));
        }
        plot.Box(0.12f, 0.12f, 0.74f, 0.74f, 0.045f, Paint.Wood, floor);
        var middle = new Vector3(0.45f, 0.45f, floor + 0.04f);
        mesh.Lathe(middle, [new(0.29f, 0), new(0.29f, 0.48f)], Paint.Siding(scheme.Wall), 40);
        mesh.Lathe(middle, [new(0.30f, 0), new(0.305f, 0.045f), new(0.29f, 0.05f)], Paint.White, 40, sharp: true);
        mesh.ThatchCone(middle + new Vector3(0, 0, 0.94f), 0.42f, 0.44f, 6, scheme.Roof);

        // The wall strip is 0.17 wide, exactly the width of the door, which therefore starts at 0.
        var door = Wall.Facing(mesh, middle, 0.29f, 72, 0.17f);
        door.Door(0, Paint.Planks(scheme.Accent), 0.17f, 0.29f);
        Wall.Facing(mesh, middle, 0.29f, 18, 0).Porthole(0, 0.17f, 0.070f);
        // The front railing stops at 0.60, which leaves the edge open for the rope ladder at 0.40
        // and the lift at 0.16.
        foreach (var (from, to) in new[] { (new Vector3(0.84f, 0.14f, floor), new Vector3(0.84f, 0.84f, floor)),
            (new(0.84f, 0.84f, floor), new(0.60f, 0.84f, floor)) })
        {
            foreach (var post in new[] { from, to }) mesh.Beam(post, post + new Vector3(0, 0, 0.19f), 0.030f, Paint.Wood);
            mesh.Rope(from + new Vector3(0, 0, 0.17f), to + new Vector3(0, 0, 0.17f), 0.03f, 0.014f);
        }
        mesh.RopeLadder(new(0.40f, 0.93f, 0.02f), new(0.40f, 0.87f, floor + 0.04f), new(0.13f, 0, 0), 7);

        // The post, arm, rope, bucket, cushion and bell share u = 0.16, and those on the rope
        // share v = 0.96. The rope ends at 0.42, between the bucket rim at 0.36 and the top of the
        // bell.
        mesh.Beam(new(0.16f, 0.84f, floor), new(0.16f, 0.84f, floor + 0.30f), 0.030f, Paint.Wood);
        mesh.Beam(new(0.16f, 0.80f, floor + 0.29f), new(0.16f, 0.98f, floor + 0.29f), 0.028f, Paint.Wood);
        mesh.Beam(new(0.16f, 0.96f, floor + 0.28f), new(0.16f, 0.96f, 0.42f), 0.016f, Ropes.Hemp);
        mesh.Lathe(new(0.16f, 0.96f, 0.26f), [new(0, 0), new(0.050f, 0), new(0.068f, 0.10f), new(0.054f, 0.10f), new(0.05f, 0.08f)],
            Paint.Metal(0xB8C8D8), 16, sharp: true);
        mesh.Ellipsoid(new(0.16f, 0.96f, 0.36f), new(0.055f, 0.055f, 0.028f), Paint.Plaster(0xE9508C), 10);
        mesh.Lathe(new(0.16f, 0.96f, 0.44f), [new(0.032f, 0), new(0.020f, 0.03f), new(0, 0.045f)], Paint.Gold, 12);

        mesh.Beam(new(0.84f, 0.84f, floor + 0.18f), new(0.84f, 0.84f, floor + 0.30f), 0.024f, Paint.Wood);
        mesh.Ellipsoid(new(0.84f, 0.84f, floor + 0.32f), new(0.040f, 0.040f, 0.05f), Paint.Lamp(0xFFD45C), 10);
        mesh.Glow(new(0.84f, 0.84f, floor + 0.32f));

        // The boat is built round the origin in its own mesh so that it can be turned as one piece
        // when it is put on the water.
        var (boat, hull) = (new Mesh(), new Hull(0.36f, 0.17f, 0.07f) { Sheer = 0.04f });
        boat.Merge(hull.Build(Paint.Lacquer(scheme.Accent), Paint.Wood, Paint.White, sunk: 0.03f), Vector3.Zero);
        boat.Box(new(-0.03f, -0.075f, 0.06f), new(0.05f, 0, 0), new(0, 0.15f, 0), new(0, 0, 0.02f), Paint.Wood);
        boat.Foam(hull, 0.03f);
        mesh.Put(boat, new(0.72f, 0.92f, 0), heading: -28);
        // Both ends are fixed tile positions, from a leg to the near end of the boat, so the rope
        // does not follow if the boat is moved or turned.
        mesh.Rope(new(0.76f, 0.78f, 0.22f), new(0.86f, 0.84f, 0.09f), 0.03f);
        return mesh;
    }
}
