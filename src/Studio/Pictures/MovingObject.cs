using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// The pictures of those who move about, one for each way they can head: "key-se", "key-sw", "key-nw" and "key-ne", as seen on the
/// screen. Their position is the point of the ground under their middle.
/// </summary>
public static class MovingObject
{
    private static readonly string[] Headings = ["se", "sw", "nw", "ne"];

    // Who rests turns to the player.
    private const int RestHeadings = 2;

    /// <summary>The mesh heads along u.</summary>
    public static IEnumerable<IStudioWork> Vehicle(string key, Func<Mesh> build) =>
        InHeadings(Category.Vehicles, key, 2, () => [build().Centred()]);

    /// <summary>A vehicle with parts that move, built round its own origin: a frame for each step.</summary>
    public static IEnumerable<IStudioWork> Vehicle(string key, int frames, Func<int, Mesh> build) =>
        InHeadings(Category.Vehicles, key, 2, () => [.. Enumerable.Range(0, frames).Select(build)]);

    /// <summary>
    /// People are made twice as large as the rest: zoomed in, one looks at faces. Those who stop now and then are also seen doing so:
    /// "key-sit-se" and "key-sit-sw".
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
