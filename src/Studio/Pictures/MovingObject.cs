using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// The pictures of those who move about, one for each way they can head: "key-se", "key-sw", "key-nw" and "key-ne", as seen on the
/// screen. Their position is the point of the ground under their middle.
/// </summary>
public static class MovingObject
{
    private static readonly string[] Headings = ["se", "sw", "nw", "ne"];

    /// <summary>The mesh heads along u.</summary>
    public static IEnumerable<IStudioWork> Vehicle(string key, Func<Mesh> build) =>
        InAllHeadings(Category.Vehicles, key, 2, () => [build().Centred()]);

    /// <summary>A vehicle with parts that move, built round its own origin: a frame for each step.</summary>
    public static IEnumerable<IStudioWork> Vehicle(string key, int frames, Func<int, Mesh> build) =>
        InAllHeadings(Category.Vehicles, key, 2, () => [.. Enumerable.Range(0, frames).Select(build)]);

    /// <summary>People are made twice as large as the rest: zoomed in, one looks at faces.</summary>
    public static IEnumerable<IStudioWork> Pedestrian(Pedestrian who)
    {
        var walk = new Lazy<Mesh[]>(() => Walker.Walk(who));
        return InAllHeadings(Category.People, who.Name, 4, () => walk.Value, f => Walker.Describe(who, f));
    }

    private static IEnumerable<IStudioWork> InAllHeadings(
        Category category, string key, float pixelsPerUnit, Func<IReadOnlyList<Mesh>> build, Action<Fingerprint>? source = null)
    {
        build = build.Remembered();
        for (var i = 0; i < Headings.Length; i++)
        {
            var quarters = i;
            var picture = new SolidPicture(category, $"{key}-{Headings[i]}", Vector3.Zero,
                () => [.. build().Select(m => m.Facing(quarters))])
            {
                PixelsPerUnit = pixelsPerUnit,
                Source = source is null ? null : f => source(f.Add(quarters)),
            };
            yield return picture;
            yield return new ShadowPicture(picture);
        }
    }
}
