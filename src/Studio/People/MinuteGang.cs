using System.Numerics;
using static Harborside.Studio.Fabric;

namespace Harborside.Studio;

/// <summary>
/// The thieves whom the player catches, each with a stolen minute hand under the arm, and the police car that chases them. They are larger
/// than other people and cars, so that they are easy to click.
/// </summary>
public sealed class MinuteGang : ICatalogue
{
    private static readonly Face Sly = new()
    {
        Lashes = 0.2f,
        LipColour = 0.2f,
        BrowWeight = 1.6f,
        Jaw = 1.06f,
        Nose = 1.25f,
        Eyes = 1.06f,
    };

    private static readonly Pedestrian[] All =
    [
        Member("longThief", Sly with { Stubble = 0.8f }, 0x34384C) with { Size = 2 },
        Member("roundThief", Sly with { Skin = 0xC98C5C, Cheeks = 1.3f }, 0xD8403C) with { Size = 1.8f, Stout = 1.45f },
        Member("smallThief", Sly with { Skin = 0xF9C4A0, Eyes = 1.25f, Nose = 0.9f, BrowWeight = 1 }, 0x1F9A8C) with { Size = 1.55f },
    ];

    public IEnumerable<IStudioWork> Works =>
    [
        .. All.SelectMany(MovingObject.Pedestrian),
        .. MovingObject.Vehicle("constablesCar", 1, _ => Vehicles.PatrolCar().Centred().Scaled(1.6f, default)),
    ];

    private static Pedestrian Member(string name, Face face, uint colour) => new(
        name,
        face,
        head =>
        {
            new Hair(head, 0x3A2A22).Cap(0.74f).Done();
            head.Mask(new(0x2A2A3A));
            head.Beanie(Cloth(colour), Cloth(Lighter(colour)));
        },
        Rings(0xFFF8EC, colour, 0.42f),
        Cloth(0x34384C))
    {
        Rest = Rest.Look,
        Stride = 1.5f,
        Stoop = 0.2f,
        Shoes = 0x2A2A3A,
        Carry = CarryHand,
    };

    /// <summary>Adds the minute hand, which is as long as its thief: a hub, a blade, and a heart at its tip.</summary>
    private static void CarryHand(Walker walker)
    {
        var bob = 0.07f * MathF.Sin(walker.Phase * 2);
        var (along, across) = (new Vector3(0, 0.39f, -0.92f), new Vector3(0, 0.92f, 0.39f));
        Vector3 At(float way, float aside = 0) => new Vector3(-0.86f, -2.02f + bob, 0.1f) + (along * way) + (across * aside);
        walker.Add(Shape.Ball(At(-1.6f), new Vector3(0.15f, 0.34f, 0.34f)), Gold);
        walker.Add(Shape.Ball(At(-1.6f) - new Vector3(0.12f, 0, 0), new Vector3(0.08f, 0.15f, 0.15f)), new(0x9A5A10));
        walker.Add(Shape.Limb(At(-1.4f), At(1.9f), 0.17f, 0.12f), Gold);
        walker.Add(
            Shape.Melt(
                0.05f,
                Shape.Limb(At(2.0f, 0.42f), At(2.95f, 0.04f), 0.45f, 0.12f),
                Shape.Limb(At(2.0f, -0.42f), At(2.95f, -0.04f), 0.45f, 0.12f)),
            Gold);
    }

    private static uint Lighter(uint colour)
    {
        uint Channel(int shift) => Math.Min(255, ((colour >> shift) & 255) + 28) << shift;
        return Channel(16) | Channel(8) | Channel(0);
    }
}
