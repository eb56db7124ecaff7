using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Adds the rocks of a volcano: on its ribs, on its rim, and rubble. Positions are pairs of "turn" (around the cone, in gullies) and "down" (0 at
/// the rim, 1 at the foot), as in <see cref="Cone.At"/>. "Bank" is the distance to the middle of the nearest gully, and "channel" half the width
/// of the lava in it.
/// </summary>
public sealed class ConeRocks(Cone cone, Mesh mesh, VolcanicRock rock)
{
    public void Add()
    {
        AddRim();
        AddCrags();
        AddScree();
        AddBanks();
        AddMouths();
    }

    /// <summary>The largest rocks are on the crests, and there are none in lava.</summary>
    private void AddCrags()
    {
        const int rows = 20, columns = 5;
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns * cone.Ribs; column++)
                AddCrag(column, row, rows, columns, 1.15f, salt: 0);
        for (var row = 0; row < 2 * rows; row++)
            for (var column = 0; column < 2 * columns * cone.Ribs; column++)
                AddCrag(column, row, 2 * rows, 2 * columns, 0.95f, salt: 99);
    }

    /// <summary>Adds the jagged rim of the crater.</summary>
    private void AddRim()
    {
        for (var i = 0; i < 10 * cone.Ribs; i++)
        {
            float Chance(int k) => Noise.Hash(i, k, cone.Seed + 40);
            var foot = cone.At((i + 0.9f * Chance(1)) / 10, 0.07f * Chance(2));
            var radius = cone.Height * (0.014f + 0.055f * Chance(3) * Chance(5));
            var (bank, channel) = cone.ToChannel(i / 10f, 0);
            var (sin, cos) = MathF.SinCos(cone.WayTo(i / 10f, 0));
            var lean = 0.9f * Chance(6) * new Vector2(cos, sin);
            if (bank > channel + 0.8f * radius) mesh.Block(foot, radius, radius * (0.2f + 0.8f * Chance(4)), lean, i, rock.CragAt(foot));
        }
    }

    private void AddCrag(int column, int row, int rows, int columns, float size, int salt)
    {
        float Chance(int k) => Noise.Hash(column, row + salt, cone.Seed + k);
        var turn = (column + ((row + salt) % 2 * 0.5f) + 0.7f * (Chance(20) - 0.5f)) / columns;
        var down = MathF.Pow((row + 0.3f + 0.8f * (Chance(21) - 0.5f)) / rows, 0.9f);
        var (foot, rise) = (cone.At(turn, down), cone.RiseAt(turn, down));
        var (bank, channel) = cone.ToChannel(turn, down);
        var radius = Math.Clamp(size * cone.WidthOfRib(turn, down) / columns, 0.20f * size, 0.58f * size)
            * (0.45f + 0.95f * rise) * (0.75f + 0.7f * Chance(22)) * Noise.Step(1.2f, 0.65f, down);
        if (cone.IsLow((int)MathF.Floor(turn))) radius = MathF.Min(0.62f * radius, 0.30f);
        if (rise < 0.30f + 0.35f * Chance(28) || bank < channel + 2.0f * radius || foot.Z < 0) return;
        var (sin, cos) = MathF.SinCos(cone.WayTo(turn, down) + 0.8f * (Chance(23) - 0.5f));
        var lean = new Vector2(cos, sin) * (0.75f + 0.5f * Chance(25)) * Noise.Step(1.1f, 0.7f, down);
        mesh.Block(foot, radius, radius * (0.45f + 0.7f * Chance(24) * rise), lean, (int)(Chance(26) * 9999), rock.CragAt(foot));
    }

    /// <summary>Adds rubble in the gullies and at the foot. Its stones are smaller farther away.</summary>
    private void AddScree()
    {
        var count = (int)(24 * cone.Ribs * cone.WidthOfRib(0, 1) / MathF.Tau * cone.Height);
        for (var i = 0; i < count; i++)
        {
            float Chance(int k) => Noise.Hash(i, k, cone.Seed + 30);
            var (turn, down) = (cone.Ribs * Chance(0), i % 3 == 0 ? 0.80f + 0.42f * Chance(1) * Chance(2) : MathF.Sqrt(Chance(1)));
            var foot = cone.At(turn, down);
            var (bank, channel) = cone.ToChannel(turn, MathF.Min(1, down));
            var radius = (0.05f + 0.17f * Chance(3) * Chance(3)) * Noise.Step(1.3f, 0.85f, down);
            if (bank < 1.3f * channel + radius || (down > 1 && Noise.Cloud(new(1.3f * turn, 0), cone.Seed + 31) < 0.42f)) continue;
            mesh.Block(foot with { Z = MathF.Max(0, foot.Z) }, radius, 0.9f * radius, Vector2.Zero, i, rock.CragAt(foot));
        }
    }

    /// <summary>Adds cooled lava along the streams.</summary>
    private void AddBanks()
    {
        const int steps = 130;
        foreach (var gully in cone.Channels.Keys)
            for (var i = 3; i < 2 * steps; i++)
            {
                float Chance(int k) => Noise.Hash(i, k, cone.Seed + gully);
                var down = (i / 2 + Chance(1)) / steps;
                var radius = 0.05f + 0.22f * Chance(2) * Chance(2) * Cone.WidthOf(down);
                if (Noise.Smooth(new(0.11f * i, gully + i % 2), cone.Seed + 32) < 0.42f) continue;
                var away = (cone.Channels[gully] * Cone.WidthOf(down) + (1.05f + 0.6f * Chance(3)) * radius) / cone.WidthOfRib(gully, down);
                var foot = cone.At((gully + (i % 2 == 0 ? away : -away) + cone.Ribs) % cone.Ribs, down);
                if (foot.Z > 0) mesh.Block(foot, radius, radius * (0.5f + 0.5f * Chance(4)), Vector2.Zero, i, rock.CragAt(foot));
            }
    }

    /// <summary>Adds lumps of cooled lava on both sides of each stream's lower end.</summary>
    private void AddMouths()
    {
        const int lumps = 7;
        foreach (var (gully, width) in cone.Channels)
            for (var i = 0; i < 2 * lumps; i++)
            {
                float Chance(int k) => Noise.Hash(i, k, cone.Seed + gully + 60);
                var (down, radius) = (0.88f + 0.12f * (i / 2) / lumps, 0.10f + 0.13f * Chance(1));
                var away = (width * Cone.WidthOf(MathF.Min(1, down)) + (0.5f + 0.5f * Chance(2)) * radius) / cone.WidthOfRib(gully, MathF.Min(1, down));
                var foot = cone.At((gully + (i % 2 == 0 ? away : -away) + cone.Ribs) % cone.Ribs, down);
                mesh.Block(foot with { Z = MathF.Max(0, foot.Z) }, radius, 0.8f * radius, Vector2.Zero, i, rock.CragAt(foot));
            }
    }
}
