namespace Harborside.Studio;

/// <summary>The pictures of things that stand on tiles. Their position is the front corner of a square plot.</summary>
public static class GridObject
{
    public static IEnumerable<IStudioWork> Building(string key, int size, params IReadOnlyList<Func<Mesh>> variations) =>
        Of(Category.Buildings, key, size, variations);

    public static IEnumerable<IStudioWork> Scenery(string key, params IReadOnlyList<Func<Mesh>> variations) =>
        Of(Category.Scenery, key, 1, variations);

    /// <summary>
    /// Every variation with its shadow, and both again for a mirrored plot, because the sun stays where it is.
    /// The first variation is called as the key, the others "key-b", "key-c" and so on.
    /// </summary>
    public static IEnumerable<IStudioWork> Of(Category category, string key, int size, IReadOnlyList<Func<Mesh>> variations)
    {
        for (var i = 0; i < variations.Count; i++)
        {
            var (name, build) = (i == 0 ? key : $"{key}-{(char)('a' + i)}", variations[i]);
            foreach (var (suffix, mesh) in new[] { ("", build), ("-mirrored", () => build().Mirrored()) })
            {
                var picture = new SolidPicture(category, name + suffix, new(size, size, 0), () => [mesh()]) { CanBeTapped = true };
                yield return picture;
                yield return new ShadowPicture(picture);
            }
        }
    }
}
