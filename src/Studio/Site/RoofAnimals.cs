using System.Numerics;

namespace Harborside.Studio;

/// <summary>Animals that sit on roofs and walls. The game determines the order of their frames.</summary>
public sealed class RoofAnimals : ICatalogue
{
    public IEnumerable<IStudioWork> Works => [.. Animal("effect-gull", Gull), .. Animal("effect-cat", Cat)];

    private static IEnumerable<IStudioWork> Animal(string name, Func<Mesh[]> frames) =>
    [
        new SolidPicture(Category.Site, name, Vector3.Zero, () => Standing(frames())),
        new SolidPicture(Category.Site, $"{name}-mirrored", Vector3.Zero, () => [.. Standing(frames()).Select(frame => frame.Mirrored())]),
    ];

    private static Mesh[] Standing(Mesh[] frames) =>
        [.. frames.Select(frame => Scenery.Plant(mesh => mesh.Put(frame, Vector3.Zero, heading: 45, scale: 1.35f)))];

    /// <summary>Frames: it rests, looks to both sides, cleans a wing and calls.</summary>
    private static Mesh[] Gull() =>
    [
        Animals.Gull(),
        Animals.Gull(turn: 55),
        Animals.Gull(turn: -55),
        Animals.Gull(turn: 110, bow: 25),
        Animals.Gull(turn: 130, bow: 40),
        Animals.Gull(bow: -18, beak: 0.5f),
        Animals.Gull(bow: -28, beak: 1),
    ];

    /// <summary>Frames: it sleeps, moves its tail to both sides and looks up.</summary>
    private static Mesh[] Cat()
    {
        const uint Ginger = 0xF2A04A;
        return
        [
            Cats.Lying(Ginger),
            Cats.Lying(Ginger, wag: 0.10f),
            Cats.Lying(Ginger, wag: 0.20f),
            Cats.Lying(Ginger, wag: -0.10f),
            Cats.Lying(Ginger, rise: 0.06f),
            Cats.Lying(Ginger, rise: 0.12f),
        ];
    }
}
