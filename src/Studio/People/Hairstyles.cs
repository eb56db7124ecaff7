using System.Numerics;

namespace Harborside.Studio;

/// <summary>Complete hairstyles: a cap, a few rows of locks, and a feature that shows in the silhouette.</summary>
public static class Hairstyles
{
    /// <summary>Swept fringe to the viewer's right; the rest is put up in a loose knot.</summary>
    public static Hair Knot(this Hair hair) => hair
        .Cap(0.80f, 0.08f, 180, 66)
        .Swept(-26)
        .Wisps()
        .Ball(new(0.10f, 1.12f, -0.46f), new(0.34f, 0.30f, 0.32f))
        .Free(new(-0.24f, 0.96f, -0.42f), new(0.05f, 1.80f, -0.20f), new(0.44f, 1.00f, -0.35f), 0.14f, 0.09f)
        .Free(new(0.42f, 0.96f, -0.25f), new(-0.10f, 1.08f, 0.14f), new(-0.24f, 1.36f, -0.40f), 0.14f, 0.08f)
        .Free(new(-0.22f, 0.94f, -0.20f), new(0.44f, 1.05f, 0.08f), new(0.42f, 1.38f, -0.50f), 0.13f, 0.08f);

    /// <summary>Parting at an angle, with long locks over the forehead and short ones on the other side.</summary>
    public static Hair Swept(this Hair hair, float parting) => hair
        .Row(4, (new(parting, 72), new(parting + 46, 70), new(86, 0)), (new(parting, 64), new(parting + 36, 57), new(76, 20)), 0.21f, 0.04f,
            0.12f)
        .Lock(new(parting, 58), new(parting + 40, 50), new(72, 30), 0.13f, 0.02f, 0.11f)
        .Row(3, (new(parting - 2, 70), new(-60, 66), new(-88, 0)), (new(parting - 2, 56), new(-40, 44), new(-66, 16)), 0.18f, 0.03f, 0.10f);

    /// <summary>Adds loose strands in front of the ears.</summary>
    public static Hair Wisps(this Hair hair) => hair
        .Free(new(0.84f, 0.16f, 0.24f), new(1.02f, -0.45f, 0.34f), new(0.80f, -0.80f, 0.40f), 0.075f, 0.015f)
        .Free(new(-0.84f, 0.16f, 0.24f), new(-1.00f, -0.40f, 0.34f), new(-0.82f, -0.70f, 0.40f), 0.065f, 0.015f);

    /// <summary>Long hair over the shoulders.</summary>
    public static Hair Long(this Hair hair, float length = 1.9f)
    {
        hair.Cap(0.80f, 0.09f, 0, 80, nape: -1).Swept(-30).Ball(new(0, -0.20f, -0.42f), new(0.88f, 1.0f, 0.50f));
        for (var i = 0; i < 5; i++)
            foreach (var side in new[] { -1, 1 })
            {
                var (x, z) = (0.90f - i * 0.10f, 0.10f - i * 0.16f);
                hair.Free(new(side * x * 0.95f, 0.25f, z), new(side * (x + 0.34f), -0.55f, z - 0.02f),
                    new(side * (x + 0.02f), 0.35f - length + i * 0.05f, z + 0.16f), 0.23f, 0.06f, 0.8f);
            }
        return hair;
    }

    /// <summary>Chin-length hair with a straight fringe.</summary>
    public static Hair Bob(this Hair hair)
    {
        hair.Cap(0.80f, 0.10f, 0, 88, nape: -1)
            .Row(7, (new(-20, 80), new(-52, 52), new(-50, 25)), (new(20, 80), new(52, 52), new(50, 25)), 0.19f, 0.09f, 0.09f, 3)
            .Ball(new(0, -0.10f, -0.40f), new(0.86f, 0.86f, 0.52f));
        for (var i = 0; i < 5; i++)
            foreach (var side in new[] { -1, 1 })
            {
                var (x, z) = (0.90f - i * 0.09f, 0.26f - i * 0.20f);
                hair.Free(new(side * x * 0.8f, 0.62f, z * 0.6f), new(side * (x + 0.32f), 0f, z), new(side * (x - 0.04f), -0.80f, z + 0.10f),
                    0.22f, 0.10f, 0.75f);
            }
        return hair;
    }

    /// <summary>Short hair with a side parting and a wave above the forehead.</summary>
    public static Hair Parted(this Hair hair, float volume = 1) => hair
        .Cap(0.78f, 0.06f, 180, 30)
        .Row(6, (new(-34, 50), new(-10, 60), new(64, 44)), (new(-34, 76), new(30, 92), new(110, 58)), 0.20f * volume, 0.09f, 0.13f * volume)
        .Row(3, (new(-40, 50), new(-60, 50), new(-84, 18)), (new(-44, 72), new(-80, 70), new(-120, 30)), 0.13f, 0.04f, 0.06f);

    /// <summary>Thick tufts, blown to one side by the wind.</summary>
    public static Hair Tousled(this Hair hair, float volume = 1)
    {
        hair.Cap(0.76f, 0.08f, 0, 88);
        for (var i = 0; i < 20; i++)
        {
            var (row, column) = (i / 5, i % 5);
            var root = hair.Head.Scalp(-80 + column * 40 + row * 20, 42 + row * 15);
            var outward = Vector3.Normalize(root);
            var tip = root + Vector3.Normalize(outward + new Vector3(0.75f, 0.15f, 0.25f)) * (0.42f + 0.06f * (i % 3)) * volume;
            hair.Free(root - outward * 0.05f, root + outward * 0.26f * volume, tip, 0.23f, 0.02f, 0.8f);
        }
        return hair;
    }

    /// <summary>Hair combed back into a ponytail that is visible beside the neck.</summary>
    public static Hair Tail(this Hair hair, int side = 1) => hair
        .Cap(0.78f, 0.08f, 180, 52)
        .Row(5, (new(-40, 54), new(-60, 70), new(-150, 55)), (new(40, 54), new(60, 70), new(150, 55)), 0.16f, 0.08f, 0.10f, 0)
        .Ball(new(side * 0.22f, 1.02f, -0.62f), new(0.20f, 0.20f, 0.20f))
        .Free(new(side * 0.25f, 1.05f, -0.62f), new(side * 1.55f, 1.85f, -0.60f), new(side * 1.46f, 0.28f, -0.45f), 0.24f, 0.20f, 0.95f)
        .Free(new(side * 1.46f, 0.32f, -0.45f), new(side * 1.36f, -0.30f, -0.35f), new(side * 1.66f, -0.62f, -0.30f), 0.21f, 0.03f, 0.95f)
        .Free(new(side * 0.25f, 0.95f, -0.72f), new(side * 1.25f, 1.50f, -0.85f), new(side * 1.20f, -0.20f, -0.60f), 0.24f, 0.04f, 0.95f);

    /// <summary>A ring of hair round a bald head.</summary>
    public static Hair Wreath(this Hair hair)
    {
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 5; i++)
                hair.Lock(new(side * (78 + i * 20), 24), new(side * (90 + i * 20), 12), new(side * (86 + i * 21), -10), 0.19f, 0.09f, 0.11f,
                    0.8f);
        return hair;
    }

    /// <summary>A round cloud of small curls.</summary>
    public static Hair Curly(this Hair hair, float size = 0.20f, float above = 0.10f, float line = 0.62f) => hair
        .Cap(0.78f, 0.10f, groove: 0)
        .Curls(110, size, above, p => p.Z < 0.15f ? p.Y > -0.62f : p.Y > line);

    /// <summary>A comb of spikes from the forehead to the nape.</summary>
    public static Hair Mohawk(this Hair hair)
    {
        hair.Cap(0.76f, 0.04f, groove: 0);
        for (var i = 0; i < 9; i++)
        {
            var up = 48 + i * 14f;
            Vector3 root = hair.Head.Scalp(0, up),
                tip = root + Vector3.Normalize(root + new Vector3(0, 0.3f, 0)) * (0.62f - 0.03f * MathF.Abs(i - 3));
            hair.Free(root, (root + tip) / 2 + new Vector3(0, 0.05f, 0.10f), tip, 0.22f, 0.03f, 1);
        }
        return hair;
    }

    /// <summary>Two plaits that fall over the shoulders.</summary>
    public static Hair Plaits(this Hair hair, float length = 1)
    {
        hair.Cap(0.80f, 0.08f, 0, 88).Swept(0);
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 9; i++)
            {
                var (size, sway) = (0.185f - i * 0.008f, i % 2 == 0 ? 0.055f : -0.055f);
                hair.Ball(new(side * (0.99f + 0.02f * i) + sway, -0.28f - i * 0.145f * length, 0.08f + 0.03f * i),
                    new(size, size * 0.72f, size));
            }
        return hair;
    }

    /// <summary>Two ponytails that stick out at the sides.</summary>
    public static Hair Bunches(this Hair hair)
    {
        hair.Cap(0.80f, 0.08f, 0, 88).Swept(-4);
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 4; i++)
                hair.Free(new(side * 0.82f, 0.46f, -0.10f), new(side * (1.45f + 0.10f * i), 0.85f - 0.20f * i, -0.10f + 0.06f * i),
                    new(side * (1.42f - 0.06f * i), -0.02f - 0.14f * i, 0.04f * i), 0.19f, 0.03f, 1);
        return hair;
    }
}
