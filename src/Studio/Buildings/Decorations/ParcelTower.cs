/*
 * Builds a leaning pile of eight parcels, topped by an umbrella, in three colourings. Tower stacks
 * from the ground up and carries the running height z and the fixed point foot from one parcel to
 * the next, then uses both to place the umbrella. Holes marks the second parcel, and the small
 * parcels and the bowl are set at fixed spots beside the pile.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class ParcelTower : ICatalogue
{
    private static readonly uint[] Papers = [0xC98F56, 0xDCA66C, 0xB87C48, 0xE2B47C];

    public IEnumerable<IStudioWork> Works => GridObject.Building("parcelTower", 1,
        () => Tower([0xE23B3B, 0x2F86D8, 0xFFC21E], 0x2F86D8, 1),
        () => Tower([0xE9508C, 0x2FA35A, 0xFFF0D0], 0xE9508C, 5),
        () => Tower([0x7A62C8, 0xF08A2C, 0x2FB0A8], 0xF5A92E, 9));

    /// <summary>A pile of parcels on 1×1 tile. One parcel has air holes, with a bowl of milk in front.</summary>
    private static Mesh Tower(uint[] ribbons, uint umbrella, int seed)
    {
        var mesh = new Mesh();
        var (z, foot) = (0f, new Vector2(0.40f, 0.50f));
        for (var i = 0; i < 8; i++)
        {
            // The index k separates the random values of one parcel: 1 to 3 shape its size, 4 and
            // 5 shift it, and 6 turns it.
            float Chance(int k) => Noise.Hash(i, seed, k);
            var size = new Vector3(0.62f - i * 0.035f - 0.10f * Chance(1), 0.56f - i * 0.03f - 0.08f * Chance(2),
                0.15f + 0.07f * Chance(3));
            // The lean grows with the square of i, so the pile curves: the top parcel, i = 7,
            // stands 0.245 along X and -0.196 along Y from foot before its random shift.
            var place = new Vector3(foot.X + 0.005f * i * i + 0.05f * (Chance(4) - 0.5f),
                foot.Y - 0.004f * i * i + 0.05f * (Chance(5) - 0.5f), z);
            mesh.Put(Post.Parcel(size, Papers[(i + seed) % 4], ribbons[i % 3]), place, heading: 26 * (Chance(6) - 0.5f));
            if (i == 1) Holes(mesh, place, size);
            // The extra 0.008 leaves a thin gap, so neighbouring faces don't coincide.
            z += size.Z + 0.008f;
        }
        // The offsets 0.24 and -0.20 follow the lean of the top parcel and must change with it.
        // Here z is 0.008 above that parcel, so taking off 0.02 sinks the handle 0.012 into it.
        mesh.Put(Umbrellas.Umbrella(umbrella, 0xFFFFFF, 0.36f, 0.30f), new(foot.X + 0.24f, foot.Y - 0.20f, z - 0.02f), heading: 90,
            lean: -9);
        mesh.Put(Post.Parcel(new(0.22f, 0.18f, 0.12f), Papers[1], ribbons[2]), new(0.88f, 0.40f, 0), heading: 20);
        mesh.Put(Post.Parcel(new(0.15f, 0.15f, 0.09f), Papers[2], ribbons[0]), new(0.89f, 0.41f, 0.12f), heading: -15);
        mesh.Lathe(new(0.56f, 0.90f, 0), [new(0.05f, 0), new(0.085f, 0.03f), new(0.075f, 0.03f), new(0.06f, 0.018f)],
            Paint.Lacquer(0x6FB8E8), 20);
        // At this height the inner wall of the bowl has a radius of 0.065, so a disc of 0.068
        // reaches into it and leaves no gap.
        mesh.Lathe(new(0.56f, 0.90f, 0.022f), [new(0.068f, 0), new(0, 0)], Paint.Lamp(0xFFFFFF), 20);
        return mesh;
    }

    private static void Holes(Mesh mesh, Vector3 foot, Vector3 size)
    {
        foreach (var (x, z) in new[] { (-0.20f, 0.35f), (-0.12f, 0.70f), (0.12f, 0.35f), (0.20f, 0.70f) })
            mesh.Ellipsoid(foot + new Vector3(x, size.Y / 2, size.Z * z), new(0.020f, 0.012f, 0.020f), Paint.Dark, 8);
    }
}
