using System.Numerics;

namespace Harborside.Studio;

/// <summary>What an island is made of, where its turf is broken, its shores are washed and its mountains are steep.</summary>
/// <param name="Edge">Where turf is cut off, at its upper edge.</param>
/// <param name="Bank">The same at its foot.</param>
public sealed record Earth(Vector3 Edge, Vector3 Bank, Vector3 Slope, Vector3 Summit)
{
    /// <summary>What shores are made of, unless they are of yellow sand.</summary>
    public Vector3? Shore { get; private init; }

    /// <summary>How much of the bank can be seen between turf and beach, in tiles down the screen's diagonal.</summary>
    public float Lip { get; private init; } = 0.30f;

    /// <summary>How high the land ends above the sea where there is no beach, in tiles down the screen's diagonal.</summary>
    public float Cliffs { get; private init; } = 0.34f;

    /// <summary>Tint of level rock.</summary>
    public Vector3 Rock { get; private init; } = new(1.03f, 1, 0.95f);

    /// <summary>The share of level rock that soil lies on.</summary>
    public float Dusting { get; private init; } = 0.20f;

    /// <summary>What lies on mountains where they aren't bare.</summary>
    public Vector3 Cover { get; private init; }

    public static Earth Below(Surface surface) => surface switch
    {
        Surface.Mud => new(Hex(0x7A5238), Hex(0x5E4238), Hex(0x7C7280), Hex(0x645A6C))
        {
            Shore = Hex(0xCDBBA2),
            Cliffs = 0.34f,
            Rock = new(0.33f, 0.28f, 0.31f),
            Cover = Hex(0x7E5248),
        },
        Surface.Snow => new(Hex(0xB4CCE6), Hex(0x7E9CC0), Hex(0x8592AC), Hex(0x8F9CB8))
        {
            Shore = Hex(0xDCEFFB),
            Cliffs = 0.30f,
            Rock = new(0.66f, 0.85f, 1.28f),
            Dusting = 0.46f,
            Lip = 0.075f,
            Cover = Hex(0xF6FAFF),
        },
        Surface.Sand => new(Hex(0xC88A44), Hex(0xE2AC68), Hex(0xF0C67C), Hex(0xFFE0A0)),
        _ => new(Hex(0xA86A30), Hex(0xD89C58), Hex(0xA39A8C), Hex(0xD2C8B4)) { Dusting = 0.36f },
    };

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
