using System.Numerics;

namespace Harborside.Studio;

/// <summary>What an island is made of, where its turf is broken, its shores are washed and its mountains are steep.</summary>
/// <param name="Edge">Where turf is cut off, at its upper edge.</param>
/// <param name="Bank">The same at its foot.</param>
public sealed record Earth(Vector3 Edge, Vector3 Bank, Vector3 Slope, Vector3 Summit)
{
    /// <summary>What shores are made of, unless they are of yellow sand.</summary>
    public Vector3? Shore { get; private init; }

    /// <summary>Tint of level rock.</summary>
    public Vector3 Rock { get; private init; } = Vector3.One;

    /// <summary>Slopes that are steeper than this have no turf.</summary>
    public float Bare { get; private init; } = 0.12f;

    public static Earth Below(Surface surface) => surface switch
    {
        Surface.Mud => new(Hex(0x7A5238), Hex(0x5E4238), Hex(0x75707C), Hex(0x5A5260))
        {
            Shore = Hex(0xCDBBA2),
            Rock = new(0.62f, 0.56f, 0.56f),
            Bare = 0.04f,
        },
        Surface.Snow => new(Hex(0xB4CCE6), Hex(0x7E9CC0), Hex(0x93A5C2), Hex(0xFFFFFF)) { Shore = Hex(0xDCEFFB) },
        Surface.Sand => new(Hex(0xD9A45C), Hex(0xB98548), Hex(0xE0A862), Hex(0xF0C27C)),
        _ => new(Hex(0x6E8A2E), Hex(0x9A7A3E), Hex(0xA8A08E), Hex(0xC8C4B4)),
    };

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
