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

    /// <summary>What lies on slopes that are less steep than a face with these normals' heights: at the foot, and at the summit.</summary>
    public Vector3 Cover { get; private init; }

    public (float Foot, float Summit) Bare { get; private init; }

    public static Earth Below(Surface surface) => surface switch
    {
        Surface.Mud => new(Hex(0x7A5238), Hex(0x5E4238), Hex(0x7C7280), Hex(0x645A6C))
        {
            Shore = Hex(0xCDBBA2),
            Cliffs = 0.34f,
            Rock = new(0.33f, 0.28f, 0.31f),
            Cover = Hex(0x7E5248),
            Bare = (0.70f, 1.1f),
        },
        Surface.Snow => new(Hex(0xB4CCE6), Hex(0x7E9CC0), Hex(0x8592AC), Hex(0x8F9CB8))
        {
            Shore = Hex(0xDCEFFB),
            Cliffs = 0.30f,
            Rock = new(0.92f, 1.0f, 1.14f),
            Dusting = 0.45f,
            Cover = Hex(0xF6FAFF),
            Bare = (0.44f, 0.34f),
        },
        Surface.Sand => new(Hex(0xD9A45C), Hex(0xB98548), Hex(0xF0C67C), Hex(0xFFE0A0)) { Cover = Hex(0xFFDC98), Bare = (0.8f, 0.8f) },
        _ => new(Hex(0x6E8A2E), Hex(0x9A7A3E), Hex(0xA8A29E), Hex(0xDCD6CE)) { Cover = Hex(0x83A648), Bare = (0.72f, 1.2f) },
    };

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
