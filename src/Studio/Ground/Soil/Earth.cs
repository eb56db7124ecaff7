using System.Numerics;

namespace Harborside.Studio;

/// <summary>Colours of the ground of an island, and the heights of its banks and cliffs.</summary>
/// <param name="Edge">Colour of the upper edge of a bank.</param>
/// <param name="Bank">Colour of the foot of a bank.</param>
public sealed record Earth(Vector3 Edge, Vector3 Bank)
{
    /// <summary>Colour of the shores, if they aren't yellow sand.</summary>
    public Vector3? Shore { get; private init; }

    /// <summary>Visible height of the bank between turf and beach, in tiles down the screen.</summary>
    public float Lip { get; private init; } = 0.30f;

    /// <summary>Visible height of the cliffs where there is no beach, in tiles down the screen.</summary>
    public float Cliffs { get; private init; } = 0.34f;

    /// <summary>Tint of level rock.</summary>
    public Vector3 Rock { get; private init; } = new(1.03f, 1, 0.95f);

    /// <summary>Share of level rock that is covered with soil.</summary>
    public float Dusting { get; private init; } = 0.20f;

    public static Earth Below(Surface surface) => surface switch
    {
        Surface.Mud => new(Hex(0x84583C), Hex(0x5E4238))
        {
            Shore = Hex(0xF0D8B0),
            Cliffs = 0.62f,
            Rock = new(0.215f, 0.18f, 0.20f),
        },
        Surface.Snow => new(Hex(0xC4D8F6), Hex(0x6E93CF))
        {
            Shore = Hex(0xDCEFFB),
            Cliffs = 0.58f,
            Lip = 0.075f,
        },
        Surface.Sand => new(Hex(0xC08A5E), Hex(0xE6B67C)),
        _ => new(Hex(0xB87C40), Hex(0xDCA664))
        {
            Rock = new(1.46f, 1.15f, 0.80f),
            Dusting = 0.53f,
        },
    };

    private static Vector3 Hex(uint hex) => Colour.Linear(hex);
}
