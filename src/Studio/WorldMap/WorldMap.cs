using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Pictures of the world map, which the game draws from back to front: sea, islands with their shadows, ships and planes, clouds.
/// </summary>
public sealed class WorldMap : ICatalogue
{
    /// <summary>Size of the map. All its positions are in these units, with y downwards.</summary>
    public static readonly Vector2 Size = new(1920, 1080);

    private static readonly (float Width, float Height)[] CloudSizes = [(520, 250), (560, 190), (420, 260), (300, 170), (200, 92),
        (170, 76)];

    public IEnumerable<IStudioWork> Works =>
    [
        new PaintedPicture(Category.WorldMap, "map-sea", Sea.Version, () => Sea.Paint((int)Size.X, (int)Size.Y)) { PixelsPerUnit = 1 },
        new PaintedPicture(Category.WorldMap, "map-shore", MapShore.Version, MapShore.Paint)
        {
            PixelsPerUnit = MapShore.PixelsPerUnit,
            IsExact = true,
        },
        .. Islands.All.SelectMany(i => Solid(i.Name, i.Settled)),
        .. CloudSizes.Select((c, i) => new PaintedPicture(Category.WorldMap, $"map-cloud-{(char)('a' + i)}", Clouds.Version,
            () => Clouds.Paint(new(0, 0, c.Width, c.Height, i + 1))) { PixelsPerUnit = 1 }),
        .. Solid("plane", () => Traffic.Plane(0xF0503C).Scaled(0.30f, new(0, 0, -2.2f))),
        .. Solid("whale", () => Traffic.Whale().Scaled(0.36f, Vector3.Zero)),
    ];

    private static IEnumerable<IStudioWork> Solid(string key, Func<Mesh> build)
    {
        var solid = build.Remembered();
        var picture = new SolidPicture(Category.WorldMap, $"map-{key}", Vector3.Zero, () => [solid().Scaled(2, Vector3.Zero)])
        {
            CanBeTapped = true,
        };
        return [picture, new ShadowPicture(picture)];
    }
}
