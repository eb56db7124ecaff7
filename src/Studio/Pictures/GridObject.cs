namespace Harborside.Studio;

/// <summary>The pictures of things that stand on tiles. Their position is the front corner of a square plot.</summary>
public static class GridObject
{
    public static IEnumerable<IStudioWork> Building(string key, int size, params IReadOnlyList<Func<Mesh>> variations) =>
        Of(Category.Buildings, key, size, variations.Select(Mirrorable));

    /// <summary>For what a mirror would spoil, as a hand that points to an hour. It is told whether its plot is mirrored.</summary>
    public static IEnumerable<IStudioWork> Building(string key, int size, Func<bool, Mesh> build) =>
        Of(Category.Buildings, key, size, [build]);

    public static IEnumerable<IStudioWork> Scenery(string key, params IReadOnlyList<Func<Mesh>> variations) =>
        Of(Category.Scenery, key, 1, variations.Select(Mirrorable));

    /// <summary>Keeps the shadows of palms, lamps and wheels, which are thin below, near their feet.</summary>
    public static IEnumerable<IStudioWork> WithNearShadows(this IEnumerable<IStudioWork> works) =>
        works.Select(work => work is ShadowPicture shadow ? shadow with { Height = 0.5f } : work);

    /// <summary>
    /// Every variation with its shadow, and both again for a mirrored plot, because the sun stays where it is.
    /// The first variation is called as the key, the others "key-b", "key-c" and so on.
    /// </summary>
    private static IEnumerable<IStudioWork> Of(Category category, string key, int size, IEnumerable<Func<bool, Mesh>> variations)
    {
        foreach (var (i, build) in variations.Index())
        {
            var name = i == 0 ? key : $"{key}-{(char)('a' + i)}";
            foreach (var isMirrored in new[] { false, true })
            {
                var picture = new SolidPicture(category, isMirrored ? name + "-mirrored" : name, new(size, size, 0),
                    () => [build(isMirrored)])
                {
                    CanBeTapped = true,
                };
                yield return picture;
                yield return new ShadowPicture(picture);
            }
        }
    }

    private static Func<bool, Mesh> Mirrorable(Func<Mesh> build)
    {
        var solid = build.Remembered();
        return isMirrored => isMirrored ? solid().Mirrored() : solid();
    }
}
