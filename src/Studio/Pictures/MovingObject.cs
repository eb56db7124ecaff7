using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Creates the pictures of people and vehicles, one for each direction on the screen: "key-se", "key-sw", "key-nw" and "key-ne". Their
/// position is the point on the ground below their middle.
/// </summary>
public static class MovingObject
{
    private static readonly string[] Headings = ["se", "sw", "nw", "ne"];

    // People who rest face the player, so there are only pictures from the front.
    private const int RestHeadings = 2;

    /// <summary>Creates the pictures of a vehicle. Its mesh faces u.</summary>
    public static IEnumerable<IStudioWork> Vehicle(string key, Func<Mesh> build) =>
        InHeadings(Category.Vehicles, key, 2, () => [build().Centred()]);

    /// <summary>Creates the pictures of a vehicle with moving parts, built around its own origin, with several frames.</summary>
    public static IEnumerable<IStudioWork> Vehicle(string key, int frames, Func<int, Mesh> build) =>
        InHeadings(Category.Vehicles, key, 2, () => [.. Enumerable.Range(0, frames).Select(build)]);

    /// <summary>
    /// Creates the pictures of a ship that turns round. "key-se-sw" contains the directions between "key-se" and "key-sw", "key-sw-nw" the
    /// next ones.
    /// </summary>
    /// <param name="pixelsPerUnit">Low enough that the frames fit side by side into a page of the texture atlas.</param>
    public static IEnumerable<IStudioWork> Turning(string key, float pixelsPerUnit, Func<Mesh> build)
    {
        const int steps = 9;
        for (var i = 0; i < 2; i++)
        {
            var quarter = i;
            var picture = new SolidPicture(Category.Vehicles, $"{key}-{Headings[i]}-{Headings[i + 1]}", Vector3.Zero,
                () =>
                {
                    var ship = build().Centred().Scaled(pixelsPerUnit / 2, Vector3.Zero);
                    return [.. Enumerable.Range(1, steps - 1).Select(s =>
                        ship.Tilted(Vector3.Zero, Vector3.UnitZ, (quarter + s / (float)steps) * MathF.PI / 2))];
                })
            {
                PixelsPerUnit = pixelsPerUnit,
            };
            yield return picture;
            yield return new ShadowPicture(picture);
        }
    }

    /// <summary>
    /// Creates the pictures of a pedestrian, with twice the resolution of others, because players look at faces when they zoom in. For
    /// pedestrians who rest there are also pictures such as "key-sit-se" and "key-sit-sw".
    /// </summary>
    public static IEnumerable<IStudioWork> Pedestrian(Pedestrian who)
    {
        var walk = Pictures(who.Name, null, Headings.Length);
        return who.Rest is { } rest ? walk.Concat(Pictures($"{who.Name}-{$"{rest}".ToLowerInvariant()}", rest, RestHeadings)) : walk;

        IEnumerable<IStudioWork> Pictures(string key, Rest? rest, int headings) => InHeadings(
            Category.People, key, 4, () => Walker.Make(who, rest), f => Walker.Describe(who, rest, f), headings);
    }

    private static IEnumerable<IStudioWork> InHeadings(
        Category category, string key, float pixelsPerUnit, Func<IReadOnlyList<Mesh>> build, Action<Fingerprint>? source = null,
        int headings = 4)
    {
        build = build.Remembered();
        for (var i = 0; i < headings; i++)
        {
            var quarters = i;
            var picture = new SolidPicture(category, $"{key}-{Headings[i]}", Vector3.Zero,
                () => [.. build().Select(m => m.Facing(quarters))])
            {
                PixelsPerUnit = pixelsPerUnit,
                Source = source is null ? null : f => source(f.Add(quarters)),
            };
            yield return picture;
            yield return new ShadowPicture(picture) { IsStill = headings == RestHeadings };
        }
    }
}
