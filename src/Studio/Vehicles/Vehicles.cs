/*
 * Builds road vehicles as meshes, with u along the vehicle, v across it and z up from the road.
 * Works offers four of them by name, while the patrol car, fire engine and ambulance are public
 * methods for other callers. A builder takes a new mesh, or a finished Car, and lets helpers such
 * as Hull and Wheels append parts to it. Places are absolute numbers, so a changed hull or cabin
 * must be carried into the parts resting on it.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Cars and trucks. They face u; their left rear corner is the origin. Other directions are created by rotating and mirroring them.
/// </summary>
public sealed class Vehicles : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. MovingObject.Vehicle("runabout", () => Car(Repainted)),
        .. MovingObject.Vehicle("parcelVan", ParcelVan),
        .. MovingObject.Vehicle("marketPickup", MarketPickup),
        .. MovingObject.Vehicle("patientTaxi", () => Car(0xFFC01E, taxi: true)),
    ];

    private const float Length = 0.46f, Width = 0.23f;

    /// <summary>Pure red, which the game replaces with the colour of each car.</summary>
    private const uint Repainted = 0xFF0000;

    public static Mesh Car(uint colour, bool taxi = false)
    {
        var mesh = new Mesh();
        var paint = Paint.Lacquer(colour);
        Hull(mesh, 0, Length, Width, 0.045f, 0.085f, 0.035f, paint);
        Cabin(mesh, 0.10f, 0.35f, 0.13f, 0.095f, paint);
        Wheels(mesh, [0.10f, 0.36f], Width, 0.050f);
        Lights(mesh, Length, Width, 0.085f);
        // The cabin's roof spans z 0.225 to 0.243, so the sign, which starts at 0.232, is sunk
        // into it and leaves no gap.
        if (taxi) mesh.Box(new(0.19f, 0.07f, 0.232f), new(0.05f, 0, 0), new(0, 0.09f, 0), new(0, 0, 0.03f), Paint.Lamp(0xFFFFFF));
        return mesh;
    }

    private static Mesh ParcelVan()
    {
        var (mesh, paint) = (new Mesh(), Paint.Lacquer(Repainted));
        Hull(mesh, 0, 0.47f, Width, 0.045f, 0.10f, 0.02f, paint);
        Hull(mesh, 0, 0.29f, Width, 0.145f, 0.12f, 0.02f, paint);
        // The stripe is larger than the cargo box by 0.002 at the ends and 0.003 at the sides, so
        // that their faces don't coincide.
        mesh.Box(new(-0.002f, -0.003f, 0.150f), new(0.294f, 0, 0), new(0, Width + 0.006f, 0), new(0, 0, 0.028f), Paint.White);
        // The cabin begins inside the cargo box, which ends at u = 0.29. Its rear window leans
        // only to 0.26 + 0.027 = 0.287 and stays hidden.
        Cabin(mesh, 0.26f, 0.43f, 0.145f, 0.095f, paint);
        Wheels(mesh, [0.10f, 0.37f], Width, 0.050f);
        Lights(mesh, 0.47f, Width, 0.09f);
        return mesh;
    }

    private static Mesh MarketPickup()
    {
        var (mesh, paint) = (new Mesh(), Paint.Lacquer(Repainted));
        Hull(mesh, 0, 0.48f, Width, 0.045f, 0.075f, 0.015f, paint);
        Cabin(mesh, 0.20f, 0.39f, 0.125f, 0.10f, paint);
        foreach (var v in new[] { 0, Width - 0.016f })
            mesh.Box(new(0, v, 0.12f), new(0.20f, 0, 0), new(0, 0.016f, 0), new(0, 0, 0.045f), paint);
        mesh.Box(new(0, 0, 0.12f), new(0.016f, 0, 0), new(0, Width, 0), new(0, 0, 0.045f), paint);
        // The nine balls are wider than the distance between their centres, so they touch. They
        // rise to 0.186, above the side walls' top at 0.165.
        foreach (var u in new[] { 0.055f, 0.105f, 0.155f })
            foreach (var v in new[] { 0.060f, 0.115f, 0.170f })
                mesh.Ellipsoid(new(u, v, 0.160f), new(0.027f, 0.029f, 0.026f), Paint.Lacquer(0x6CCB5A), 7);
        Wheels(mesh, [0.10f, 0.38f], Width, 0.050f);
        Lights(mesh, 0.48f, Width, 0.075f);
        return mesh;
    }

    /// <summary>Builds the police car, which wears a bow tie.</summary>
    public static Mesh PatrolCar()
    {
        var mesh = Car(0x2C4CA8);
        mesh.Box(new(0.125f, -0.004f, 0.055f), new(0.19f, 0, 0), new(0, Width + 0.008f, 0), new(0, 0, 0.076f), Paint.White);
        // Encloses the blue roof made by Car, which spans u 0.121 to 0.311 and ends at z 0.243.
        // This box spans 0.119 to 0.313 and ends at 0.245, where the lamp stands.
        mesh.Box(new(0.119f, 0.022f, 0.224f), new(0.194f, 0, 0), new(0, Width - 0.044f, 0), new(0, 0, 0.021f), Paint.White);
        // The sign sets both the place, v = -0.004 or Width + 0.004 on the surface of the white
        // band, and the outward direction of the thickness.
        foreach (var side in new[] { -1, 1 })
            mesh.Plate(new(0.22f, Width / 2 + side * (Width / 2 + 0.004f), 0.094f), new(0.036f, 0, 0), new(0, 0, 0.036f),
                new(0, side * 0.006f, 0), PoliceStation.Star, Paint.Gold);
        // The outline is narrow in its middle. It spans v 0.069 to 0.161 and so fits between the
        // headlights, which leave 0.065 to 0.165 free.
        mesh.Plate(new(Length, Width / 2, 0.092f), new(0, 0.046f, 0), new(0, 0, 0.024f), new(0.012f, 0, 0),
            [new(-1, -1), new(0, -0.3f), new(1, -1), new(1, 1), new(0, 0.3f), new(-1, 1)], Paint.Lacquer(0xF0404C));
        foreach (var v in new[] { 0.018f, Width - 0.058f })
            mesh.Box(new(-0.006f, v, 0.085f), new(0.010f, 0, 0), new(0, 0.040f, 0), new(0, 0, 0.026f), Paint.Lamp(0xF0483C));
        Vector3 lamp = new(0.215f, Width / 2, 0.245f);
        mesh.Lathe(lamp, [new(0.052f, 0), new(0.052f, 0.012f), new(0, 0.012f)], Paint.Steel, 20, sharp: true);
        mesh.Ellipsoid(lamp + new Vector3(0, 0, 0.016f), new(0.042f, 0.042f, 0.056f), Paint.Lamp(0x3C9CFF), 14);
        return mesh;
    }

    public static Mesh FireEngine()
    {
        var mesh = new Mesh();
        var red = Paint.Lacquer(0xE8362A);
        Hull(mesh, 0, 0.78f, 0.27f, 0.05f, 0.20f, 0.02f, red);
        mesh.Box(new(0, -0.004f, 0.12f), new(0.78f, 0, 0), new(0, 0.278f, 0), new(0, 0, 0.025f), Paint.White);
        // The glass starts inside the hull and carries the red roof at 0.30. The copy has no
        // pattern, and Paint.Glass itself stays unchanged.
        mesh.Box(new(0.58f, 0.015f, 0.23f), new(0.18f, 0, 0), new(0, 0.24f, 0), new(0, 0, 0.07f), Paint.Glass with { Pattern = null });
        mesh.Box(new(0.56f, 0.008f, 0.30f), new(0.20f, 0, 0), new(0, 0.254f, 0), new(0, 0, 0.02f), red);
        mesh.Box(new(0.64f, 0.05f, 0.32f), new(0.05f, 0, 0), new(0, 0.17f, 0), new(0, 0, 0.03f), Paint.Lamp(0x3C9CFF));
        foreach (var v in new[] { 0.07f, 0.19f }) mesh.Beam(new(0.02f, v, 0.29f), new(0.62f, v, 0.34f), 0.018f, Paint.Steel);
        // The rungs follow the rails, which rise 0.05 over a length of 0.60: a rung is 0.07
        // further and 0.006 higher than the one before.
        for (var i = 0; i < 8; i++) mesh.Beam(new(0.06f + i * 0.07f, 0.07f, 0.295f + i * 0.006f),
            new(0.06f + i * 0.07f, 0.19f, 0.295f + i * 0.006f), 0.014f, Paint.Steel);
        Wheels(mesh, [0.14f, 0.62f], 0.27f, 0.060f);
        Lights(mesh, 0.78f, 0.27f, 0.10f);
        return mesh;
    }

    public static Mesh Ambulance()
    {
        var mesh = new Mesh();
        Hull(mesh, 0, 0.54f, 0.25f, 0.05f, 0.10f, 0.02f, Paint.White);
        Hull(mesh, 0, 0.36f, 0.25f, 0.15f, 0.14f, 0.02f, Paint.White);
        Cabin(mesh, 0.33f, 0.48f, 0.15f, 0.09f, Paint.White);
        // Covers the seam between the two hulls at z = 0.15 and stands out 0.004 on both sides.
        mesh.Box(new(0, -0.004f, 0.13f), new(0.54f, 0, 0), new(0, 0.258f, 0), new(0, 0, 0.025f), Paint.Lacquer(0xEE3B36));
        mesh.Box(new(0.28f, 0.05f, 0.29f), new(0.05f, 0, 0), new(0, 0.15f, 0), new(0, 0, 0.03f), Paint.Lamp(0x3C9CFF));
        Wheels(mesh, [0.11f, 0.42f], 0.25f, 0.052f);
        Lights(mesh, 0.54f, 0.25f, 0.09f);
        return mesh;
    }

    /// <summary>
    /// Adds a body and a lid 0.012 high on it, so the top is at z + height + 0.012. The lid is set
    /// back by slope at the ends and by 0.4 of it at the sides: 0.035 gives 0.035 and 0.014.
    /// </summary>
    private static void Hull(Mesh mesh, float from, float length, float width, float z, float height, float slope, Material paint)
    {
        mesh.Box(new(from, 0, z), new(length, 0, 0), new(0, width, 0), new(0, 0, height), paint);
        mesh.Box(new(from + slope, slope * 0.4f, z + height), new(length - slope * 2, 0, 0), new(0, width - slope * 0.8f, 0),
            new(0, 0, 0.012f), paint);
    }

    /// <summary>Adds a glass cabin with slanted ends and a painted roof.</summary>
    private static void Cabin(Mesh mesh, float from, float to, float z, float height, Material paint)
    {
        const float lean = 0.045f, inset = 0.012f, tuck = 0.030f;
        var glass = Paint.Glass with { Pattern = null };
        // The corners a to d are the lower ones, with e to h above them. The front leans by 0.045,
        // the rear by 0.6 of that, and the sides follow the constant Width.
        Vector3 a = new(from, inset, z), b = new(to, inset, z), c = new(to, Width - inset, z), d = new(from, Width - inset, z);
        Vector3 e = new(from + lean * 0.6f, tuck, z + height), f = new(to - lean, tuck, z + height),
            g = new(to - lean, Width - tuck, z + height), h = new(from + lean * 0.6f, Width - tuck, z + height);
        // The four panes list their corners in the same direction seen from outside. The edge from
        // p to s is a different corner each time, so the beams make four pillars without
        // duplicates.
        foreach (var (p, q, r, s) in new[] { (a, b, f, e), (b, c, g, f), (c, d, h, g), (d, a, e, h) })
        {
            mesh.Flat(p, q, r, glass);
            mesh.Flat(p, r, s, glass);
            mesh.Beam(p, s, 0.016f, paint);
        }
        mesh.Box(e - new Vector3(0.006f, 0.006f, 0), f - e + new Vector3(0.012f, 0, 0), h - e + new Vector3(0, 0.012f, 0),
            new(0, 0, 0.018f), paint);
    }

    private static void Wheels(Mesh mesh, float[] places, float width, float radius)
    {
        foreach (var u in places)
            foreach (var v in new[] { 0.005f, width - 0.005f })
            {
                mesh.Ellipsoid(new(u, v, radius), new(radius, 0.024f, radius), Paint.Dark, 9);
                // The hub reaches v + 0.030 and the tyre v + 0.024, so the steel shows on the side
                // of larger v.
                mesh.Ellipsoid(new(u, v + 0.012f, radius), new(radius * 0.5f, 0.018f, radius * 0.5f), Paint.Steel, 7);
            }
    }

    /// <summary>
    /// The lamps stick out 0.006 in front of the body. The second starts at width - 0.065, which
    /// leaves the same margin of 0.02 as the first.
    /// </summary>
    private static void Lights(Mesh mesh, float length, float width, float z)
    {
        foreach (var v in new[] { 0.02f, width - 0.065f })
            mesh.Box(new(length - 0.004f, v, z), new(0.010f, 0, 0), new(0, 0.045f, 0), new(0, 0, 0.030f), Paint.Lamp(0xFFF6C8));
    }
}
