using System.Numerics;

namespace Harborside.Studio;

/// <summary>What an island is made of, where its turf is broken, its shores are washed and its mountains are steep.</summary>
/// <param name="Edge">Where turf is cut off, at its upper edge.</param>
/// <param name="Bank">The same at its foot.</param>
public sealed record Earth(Vector3 Edge, Vector3 Bank, Vector3 Slope, Vector3 Summit)
{
    /// <summary>What shores are made of, unless they are of yellow sand.</summary>
    public Vector3? Shore { get; private init; }

    /// <summary>How high the land ends above the sea where there is no beach, in tiles down the screen's diagonal.</summary>
    public float Cliffs { get; private init; } = 0.12f;

    /// <summary>Tint of level rock.</summary>
    public Vector3 Rock { get; private init; } = new(1.03f, 1, 0.95f);

    /// <summary>The share of level rock that soil lies on.</summary>
    public float Dusting { get; private init; } = 0.20f;

    /// <summary>Slopes that are steeper than this have no turf.</summary>
    public float Bare { get; private init; } = 0.12f;

    /// <summary>How much rock breaks into faces; 0 for dunes.</summary>
    public float Faceted { get; private init; } = 1;

    /// <summary>What lies on high peaks.</summary>
    public Vector3? Cap { get; private init; }

    public static Earth Below(Surface surface) => surface switch
    {
        Surface.Mud => new(Hex(0x7A5238), Hex(0x5E4238), Hex(0x75707C), Hex(0x5A5260))
        {
            Shore = Hex(0xCDBBA2),
            Cliffs = 0.34f,
            Rock = new(0.44f, 0.39f, 0.42f),
            Bare = 0.04f,
        },
        Surface.Snow => new(Hex(0xB4CCE6), Hex(0x7E9CC0), Hex(0x93A5C2), Hex(0xFFFFFF))
        {
            Shore = Hex(0xDCEFFB),
            Cliffs = 0.30f,
            Rock = new(1.12f, 1.14f, 1.16f),
            Dusting = 0.45f,
            Cap = Hex(0xFFFFFF),
        },
        Surface.Sand => new(Hex(0xD9A45C), Hex(0xB98548), Hex(0xE8B468), Hex(0xF6CE88)) { Faceted = 0 },
        _ => new(Hex(0x6E8A2E), Hex(0x9A7A3E), Hex(0xA39C98), Hex(0xE6E0DA)),
    };

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
