using System.Numerics;

namespace Harborside.Studio;

/// <summary>Pictures for events: a small scene on a round piece of land, large enough to fill a screen.</summary>
public sealed class EventDioramas : ICatalogue
{
    private const float Radius = 2.3f;

    private static readonly Material Beach = Paint.Plaster(0xF7DFA4);

    public IEnumerable<IStudioWork> Works =>
    [
        Place("islands", Paint.Water, ("lighthouse", 0, -0.4f, 1), ("signpost", -1.1f, 1.1f, 1.2f), ("singingBuoy", 1.3f, 0.7f, 1)),
        Place("chair", Paint.Lawn, ("actingChair", 0.2f, 0.2f, 2.2f), ("oneTreePark", -1.3f, 0.3f, 1.1f), ("flowerBed", 0.1f, 1.7f, 1)),
        Place("overdue", Beach, ("thePrompt", 0, 0, 0.8f), ("leaningPalm", -1.6f, 0.9f, 1)),
        Place("school", Paint.Lawn, ("school", 0, 0, 1.05f), ("sundial", 0.2f, 1.9f, 0.9f)),
        Place(
            "crate", Snow.White, ("scarfHouse", -0.3f, -0.5f, 1), ("knittedCottage", 1.4f, -0.2f, 1), ("snowman", 0.7f, 1.2f, 1.1f),
            ("snowyFir", -1.5f, 0.8f, 1)),
        Place("plunder", Beach, ("pirateChoir", -0.3f, -0.4f, 1), ("figurehead", 1.1f, 0.9f, 1.2f), ("leaningPalm", -1.4f, 1.0f, 1)),
        Place("bricks", Paint.Paving, ("sistersHouse", -0.4f, -0.4f, 1), ("yardCrane", 1.3f, 0, 1.2f), ("driftCrate", 0.4f, 1.5f, 1)),
        Place("melons", Paint.Lawn, ("melonCart", 0.8f, 0.8f, 1.7f), ("melonCart-b", -0.9f, 0.3f, 1.3f), ("roundTree", 0, -1.4f, 1.3f)),
        Place(
            "towels", Beach, ("beachParasol", 0.6f, 0.6f, 1.5f), ("hammock", -1, 0.4f, 1.3f), ("buySign", 0.7f, -1, 1.3f), ("leaningPalm", -0.9f, -1.1f, 1.2f)),
        Place("tailwind", Paint.Water, ("iceCreamBoat", 0, 0, 1.25f), ("singingBuoy", -1.3f, 1.0f, 1)),
        Place("boats", Paint.Water, ("swanBoats", 0, 0, 1.15f), ("lanternTree", -1.2f, 1.2f, 1)),
        Place("ladder", Paint.Lawn, ("treeHouse", 0, -0.2f, 1.25f), ("flowerBed", 0.9f, 1.5f, 1)),
        Place("parcels", Snow.White, ("postOffice", -0.4f, -0.5f, 1.1f), ("parcelTower", 1.0f, 1.0f, 1.3f), ("snowyFir", -1.5f, 1.0f, 1)),
    ];

    /// <param name="things">Names of other pictures whose meshes are used, with the position of their middle and their size.</param>
    private static SolidPicture Place(string name, Material ground, params (string Name, float U, float V, float Scale)[] things) =>
        new(Category.Interface, $"ui-event-{name}", Vector3.Zero, () =>
        {
            var scene = new Mesh();
            scene.Lathe(new(0, 0, -0.42f), [new(0, 0), new(Radius * 0.82f, 0.02f), new(Radius * 0.98f, 0.22f), new(Radius, 0.36f)], Paint.Stone(0xC9A27A), 96);
            scene.Lathe(new(0, 0, -0.10f), [new(Radius, 0), new(Radius * 1.01f, 0.05f), new(Radius * 0.985f, 0.1f)], ground, 96);
            scene.Disc(Vector3.Zero, new(Radius * 0.985f, 0, 0), new(0, Radius * 0.985f, 0), ground, 96);
            foreach (var thing in things)
            {
                var solid = Catalogue.All.OfType<SolidPicture>().First(picture => picture.Name == thing.Name);

                // The pivot of buildings is their front corner.
                var middle = solid.Pivot * (thing.Scale / 2);
                scene.Merge(solid.Build()[0].Scaled(thing.Scale, Vector3.Zero), new Vector3(thing.U, thing.V, 0.005f) - middle);
            }
            if (ground != Paint.Water)
                scene.RemoveFoam();
            return [scene];
        });
}
