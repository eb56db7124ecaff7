namespace Harborside.Studio;

/// <summary>Creates the pictures of things that stand on tiles. Their position is the front corner of their square area.</summary>
public static class GridObject
{
    public static IEnumerable<IStudioWork> Building(string key, int size, params IReadOnlyList<Func<Mesh>> variations) =>
        Of(Category.Buildings, key, size, variations.Select(Mirrorable));

    /// <summary>
    /// For buildings with parts that must not be mirrored, such as the hand of a clock. The function is told whether it builds the mirrored
    /// version.
    /// </summary>
    public static IEnumerable<IStudioWork> Building(string key, int size, Func<bool, Mesh> build) =>
        Of(Category.Buildings, key, size, [build]);

    public static IEnumerable<IStudioWork> Scenery(string key, params IReadOnlyList<Func<Mesh>> variations) =>
        Of(Category.Scenery, key, 1, variations.Select(Mirrorable));

    /// <summary>
    /// Shortens shadows. Otherwise those of palms, lamps and wheels, which are thin below, would lie far from their base.
    /// </summary>
    public static IEnumerable<IStudioWork> WithNearShadows(this IEnumerable<IStudioWork> works) =>
        works.Select(work => work is ShadowPicture shadow ? shadow with { Height = 0.5f } : work);

    /// <summary>
    /// Returns each variation with its shadow, and both again as a mirrored version, because the sun must stay where it is. The first
    /// variation has the key as its name, the others "key-b", "key-c" and so on.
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
