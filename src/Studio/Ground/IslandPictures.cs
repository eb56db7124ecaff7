using System.Numerics;
using Harborside.Engine;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// The land of each island, cut into several pictures, and the data with which the game animates the sea around it. All pictures have their
/// pivot at the top corner of the island, so the game puts them at the same position.
/// </summary>
public sealed class IslandPictures : ICatalogue
{
    private const int Tile = Layer.Tile, Piece = 1024;

    // Most land has few details and is large, so it is compressed more. On snow, the blocks of the compression would be visible.
    private const int Quality = 62, SnowQuality = 78;

    // Pieces overlap by a few pixels, so that the sea doesn't show between them.
    private const int Step = Piece - 4;

    // Part of the fingerprint of event islands. Increase it when only those change.
    private const int AdriftVersion = 1;

    // In pixels: how far land and sandbanks extend beyond their tiles.
    private const int MarginX = 440, MarginY = 220;

    public IEnumerable<IStudioWork> Works =>
    [
        .. IslandMap.All.SelectMany(Of),
        new PaintedPicture(Category.Ground, "ground-grain", Grain.Version, Grain.Paint) { PixelsPerUnit = 1 },
        new PaintedPicture(Category.Ground, "ground-waves", Waves.Version, Waves.Paint) { PixelsPerUnit = 1, IsExact = true },
    ];

    private static IEnumerable<IStudioWork> Of(IslandMap map)
    {
        var ground = new Lazy<Ground>(() => new(map));
        var isCold = map.Soil == Surface.Snow;
        var quality = isCold ? SnowQuality : Quality;
        var (left, top) = (-map.SizeV * Tile / 2 - MarginX, -MarginY);
        var (width, height) = (map.SizeU * Tile / 2 + MarginX - left, (map.SizeU + map.SizeV) * Tile / 4 + MarginY - top);
        for (var y = 0; y < height; y += Step)
            for (var x = 0; x < width; x += Step)
            {
                var area = new SKRectI(left + x, top + y, left + Math.Min(x + Piece, width), top + Math.Min(y + Piece, height));
                if (Has(map, area, (u, v) => map[u, v] != Surface.Water, isCold || map.IsAdrift ? 2 : 1)
                    || map.Shoals.Concat(map.Bars).SelectMany(sand => sand.Points).Any(place => IsNear(area, place)))
                    yield return new IslandPicture(map, $"{x / Step}-{y / Step}", () => PaintPiece(ground.Value, area))
                    {
                        Quality = quality,
                        Marks = () => FindMarks(map, ground.Value, area),
                        OwnVersion = Has(map, area, map.IsWild) ? Mountains.Version : null,
                    };
            }
        foreach (var mountain in map.Mountains.Where(mountain => mountain.IsHigh))
            foreach (var end in new[] { mountain.Left, mountain.Right })
                yield return new IslandPicture(map, $"peak-{end.U}-{end.V}", () => ground.Value.PaintPeak(mountain, end == mountain.Left))
                {
                    Quality = quality,
                    OwnVersion = Mountains.Version,
                };
        foreach (var (u, v, length, isAlongU) in map.Piers)
        {
            var pier = new SolidPicture(Category.Ground, $"ground-{map.Name}-pier-{u}-{v}", new(-u, -v, 0),
                () => [isAlongU ? Scenery.Pier(length).Mirrored() : Scenery.Pier(length)]);
            yield return pier;
            yield return new ShadowPicture(pier);
        }
        yield return new IslandPicture(map, "shore", () => Layer.Centred(Shore.Paint(map, ground.Value)))
        {
            PixelsPerUnit = 1,
            IsExact = true,
        };
    }

    /// <param name="reach">
    /// How far tiles may be from the area, in multiples of the margins. Ice floes and sandbanks extend farther than other shores.
    /// </param>
    private static bool Has(IslandMap map, SKRectI area, Func<int, int, bool> isWanted, int reach = 1)
    {
        for (var v = 0; v < map.SizeV; v++)
            for (var u = 0; u < map.SizeU; u++)
            {
                if (isWanted(u, v) && IsNear(area, new(u + 0.5f, v + 0.5f), reach)) return true;
            }
        return false;
    }

    private static bool IsNear(SKRectI area, Vector2 place, int reach = 1)
    {
        var pixel = Iso.Project(new(place, 0), Tile);
        return pixel.X > area.Left - reach * MarginX && pixel.X < area.Right + reach * MarginX
            && pixel.Y > area.Top - reach * MarginY && pixel.Y < area.Bottom + reach * MarginY;
    }

    private static Layer PaintPiece(Ground ground, SKRectI area)
    {
        var corner = new Vector2(area.Left, area.Top);
        var picture = ground.Paint(area.Width, area.Height, pixel => Iso.Ground(corner + pixel, Tile));
        ground.Grow(picture, corner);
        return new(picture, new(-area.Left, -area.Top));
    }

    // Smoke of volcanoes, steam of springs, and trees and sights on islets, which the game must draw over the sea behind them.
    private static PictureMark[]? FindMarks(IslandMap map, Ground ground, SKRectI area)
    {
        var tree = map.Soil switch { Surface.Mud => "crookedStump", Surface.Snow => "snowyFir", _ => "leaningPalm" };
        var sights = map.WildSights.ToList();
        // Trees must not hide the sights.
        var groves = map.Islets.Where(tile => !sights.Exists(sight => Vector2.Distance(sight.Place, new(tile.U, tile.V)) < 5))
            .Select(tile => Mark(tree + new[] { "", "-b", "-c" }[(tile.U + tile.V) % 3], new(tile.U + 1, tile.V + 1, 0)));
        PictureMark[] marks = [.. FindSmoke(map, ground).Concat(groves)
            .Concat(sights.Select(sight => Mark(sight.Name, new(sight.Place, 0)))).Where(IsHere)];
        return marks.Length > 0 ? marks : null;

        bool IsHere(PictureMark mark) => area.Contains((int)(2 * mark.X), -(int)(2 * mark.Y));
    }

    private static IEnumerable<PictureMark> FindSmoke(IslandMap map, Ground ground)
    {
        if (ground.Volcano is not { } volcano) return [];
        // Steam rises at the ends of lava streams and from springs.
        var vents = volcano.Lava.Ends.Select(end => end + new Vector2(1.6f, -0.3f))
            .Concat(new HotSprings(map).Vents).Where(place => !map.IsWild((int)place.X, (int)place.Y)).Select(vent => new Vector3(vent, 0));
        // The smoke starts above the rim of the crater.
        return [Mark("crater", volcano.Craters.First() + Vector3.UnitZ), .. vents.Concat(volcano.Craters.Skip(1)).Select(vent => Mark("vent", vent))];
    }

    private static PictureMark Mark(string kind, Vector3 place)
    {
        var pixel = Iso.Project(place, Tile);
        return new(kind, MathF.Round(pixel.X / 2), MathF.Round(-pixel.Y / 2), 0);
    }

    /// <summary>A picture that is computed from the map of an island.</summary>
    private sealed record IslandPicture(IslandMap Map, string Part, Func<Layer> Paint)
        : PictureRecipe(Category.Ground, $"ground-{Map.Name}-{Part}")
    {
        public Func<PictureMark[]?>? Marks { get; init; }

        /// <summary>Version of the code for this part, if other pictures of the island don't depend on it.</summary>
        public int? OwnVersion { get; init; }

        protected override void Describe(Fingerprint fingerprint)
        {
            fingerprint.Add(Ground.Version);
            foreach (var row in Map.Rows) fingerprint.Add(row);
            foreach (var place in Map.Paths.SelectMany(path => path)) fingerprint.Add($"{place}");
            foreach (var way in new[] { Map.Crests, Map.Spits, Map.Streams, Map.Shoals, Map.Bars, Map.Creeks }.SelectMany(ways => ways))
            {
                fingerprint.Add(way.Size);
                foreach (var point in way.Points) fingerprint.Add(point);
            }
            foreach (var (reach, middle) in Map.Thickets) fingerprint.Add(reach).Add(middle);
            foreach (var (sight, place) in Map.WildSights) fingerprint.Add(sight).Add(place);
            if (Map.IsAdrift) fingerprint.Add(AdriftVersion);
            if (OwnVersion is { } version) fingerprint.Add(version);
        }

        protected override PictureMark[]? FindMarks() => Marks?.Invoke();

        protected override IReadOnlyList<Layer> Draw() => [Paint()];
    }
}
