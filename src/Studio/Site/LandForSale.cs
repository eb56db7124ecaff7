using System.Numerics;

namespace Harborside.Studio;

/// <summary>Objects on land that can be bought or has just been won: a towel, and chests. Both also exist for water.</summary>
public sealed class LandForSale : ICatalogue
{
    private const int Loop = 8;
    private static readonly Vector3 Front = new(1, 1, 0);

    public IEnumerable<IStudioWork> Works =>
    [
        .. Looped("buySign", t => Towel.OnPost(t)).WithNearShadows(),
        .. Looped("buySign-afloat", t => Towel.OnBuoy(t)).WithNearShadows(),
        .. Looped("buySign-sale", t => Towel.OnPost(t, isOnSale: true)).WithNearShadows(),
        .. Looped("buySign-sale-afloat", t => Towel.OnBuoy(t, isOnSale: true)).WithNearShadows(),
        ForPack("buySign-torn", t => Towel.OnPost(t, isOnSale: true, isTorn: true)),
        ForPack("buySign-torn-afloat", t => Towel.OnBuoy(t, isOnSale: true, isTorn: true)),
        .. Picture("expansionChest", [() => SeaChest.Build(0, isTied: true)]),
        new SolidPicture(Category.Interface, "ui-land-chest", Vector3.Zero, () => [SeaChest.Build(0, isTied: true).Scaled(3, Vector3.Zero)]),
        .. Looped("expansionChest-afloat", t => OnRaft(SeaChest.Build(0, isTied: true), t)),
        .. Looped("expansionChest-unlocked", t => SeaChest.Build(Rattling(t), isTied: false)),
        .. Looped("expansionChest-unlocked-afloat", t => OnRaft(SeaChest.Build(Rattling(t), isTied: false), t)),
        .. Once("expansionChest-enter", 10, Landing),
        .. Once("expansionChest-open", 9, Opening),
        .. Once("expansionChest-close", 7, Closing),
        .. Once("expansionChest-exit", 9, Leaving),
    ];

    /// <summary>Tilts a mesh with the waves. t is the position within one wave, from 0 to 1.</summary>
    public static Mesh Afloat(Mesh mesh, float t)
    {
        var (sin, cos) = MathF.SinCos(t * MathF.Tau);
        return mesh.Tilted(new(0.5f, 0.5f, 0), Vector3.UnitX, 0.045f * sin).Moved(new(0, 0, 0.012f + 0.012f * cos));
    }

    private static IEnumerable<IStudioWork> Looped(string name, Func<float, Mesh> build) =>
        Picture(name, [.. Enumerable.Range(0, Loop).Select(i => (Func<Mesh>)(() => build(i / (float)Loop)))]);

    // Packs of events have no shadows.
    private static SolidPicture ForPack(string name, Func<float, Mesh> build) =>
        Looped(name, build).OfType<SolidPicture>().Single() with { Canvas = (46, 0, 0), CanBeTapped = false };

    private static IEnumerable<IStudioWork> Once(string name, int frames, Func<float, Mesh> build) =>
        Picture(name, [.. Enumerable.Range(0, frames).Select(i => (Func<Mesh>)(() => build(i / (frames - 1f))))]);

    private static IEnumerable<IStudioWork> Picture(string name, IReadOnlyList<Func<Mesh>> frames)
    {
        var picture = new SolidPicture(Category.Site, name, Front, () => [.. frames.Select(build => build())]) { CanBeTapped = true };
        yield return picture;
        yield return new ShadowPicture(picture);
    }

    private static float Rattling(float t) => MathF.Max(0, 0.16f * MathF.Sin(t * MathF.Tau * 2)) * (t < 0.5f ? 1 : 0.6f);

    /// <summary>Builds the chest after it has hit the ground. The game animates the fall itself.</summary>
    private static Mesh Landing(float t)
    {
        var lid = MathF.Max(0, 0.5f * MathF.Sin(t * 9) * (1 - t));
        return Stretched(SeaChest.Build(lid, isTied: false), -0.30f * MathF.Cos(t * 10) * MathF.Pow(1 - t, 2));
    }

    private static Mesh Opening(float t)
    {
        var lid = Math.Clamp(1 - MathF.Pow(1 - t, 3) + 0.10f * MathF.Sin(t * MathF.PI), 0, 1.05f);
        return Stretched(SeaChest.Build(lid, isTied: false), 0.10f * MathF.Sin(t * MathF.Tau) * (1 - t));
    }

    private static Mesh Closing(float t) => Stretched(SeaChest.Build(1 - t * t, isTied: false, hasGold: false), t < 1 ? 0 : -0.08f);

    private static Mesh Leaving(float t) =>
        Stretched(SeaChest.Build(0, isTied: false), 0.25f * MathF.Sin(t * MathF.PI * 1.5f))
            .Scaled(1 - 0.85f * t * t, SeaChest.Middle).Moved(SeaChest.Middle);

    /// <summary>Stretches the chest and keeps its volume.</summary>
    private static Mesh Stretched(Mesh mesh, float by) => mesh.Squashed(SeaChest.Middle, 1 + by);

    private static Mesh OnRaft(Mesh chest, float t)
    {
        var raft = new Mesh();
        for (var i = 0; i < 5; i++)
        {
            var log = Paint.Planks(i % 2 == 0 ? 0xC98B4Eu : 0xB87A40u);
            raft.Box(new(0.10f, 0.20f + i * 0.125f, 0.01f), new(0.80f, 0, 0), new(0, 0.11f, 0), new(0, 0, 0.05f), log);
        }
        foreach (var u in new[] { 0.18f, 0.74f })
            raft.Box(new(u, 0.18f, 0.055f), new(0.06f, 0, 0), new(0, 0.66f, 0), new(0, 0, 0.02f), Paint.Wood);
        raft.Merge(chest, new(0, 0, 0.07f));
        return Afloat(raft, t);
    }
}
