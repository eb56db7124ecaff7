using System.Numerics;
using Harborside.Engine;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// The land of every island in pieces, and what the game needs to let the sea move around it. All pieces have their pivot on the top corner
/// of the island, so the game puts them on one spot.
/// </summary>
public sealed class IslandPictures : ICatalogue
{
    private const int Tile = Layer.Tile, Piece = 1024;

    // Land is soft, and there is much of it. On snow one sees the blocks into which a picture is packed.
    private const int Quality = 68, SnowQuality = 84;

    // Pieces overlap, so that no sea shines through between them.
    private const int Step = Piece - 4;

    // To be raised when only those change.
    private const int AdriftVersion = 1;

    // How far land and sandbanks can be seen beyond the tiles that they are made of.
    private const int MarginX = 440, MarginY = 220;

    public IEnumerable<IStudioWork> Works =>
    [
        .. IslandMap.All.SelectMany(Of),
        new PaintedPicture(Category.Ground, "ground-waves", Waves.Version, Waves.Paint) { PixelsPerUnit = 1, IsExact = true },
    ];

    private static IEnumerable<IStudioWork> Of(IslandMap map)
    {
        var ground = new Lazy<Ground>(() => new(map));
        var quality = map.Rows.Any(row => row.Contains('N')) ? SnowQuality : Quality;
        var (left, top) = (-map.SizeV * Tile / 2 - MarginX, -MarginY);
        var (width, height) = (map.SizeU * Tile / 2 + MarginX - left, (map.SizeU + map.SizeV) * Tile / 4 + MarginY - top);
        for (var y = 0; y < height; y += Step)
            for (var x = 0; x < width; x += Step)
            {
                var area = new SKRectI(left + x, top + y, left + Math.Min(x + Piece, width), top + Math.Min(y + Piece, height));
                if (Has(map, area, (u, v) => map[u, v] != Surface.Water))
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

    private static bool Has(IslandMap map, SKRectI area, Func<int, int, bool> isWanted)
    {
        for (var v = 0; v < map.SizeV; v++)
            for (var u = 0; u < map.SizeU; u++)
            {
                var middle = Iso.Project(new(u + 0.5f, v + 0.5f, 0), Tile);
                if (isWanted(u, v) && middle.X > area.Left - MarginX && middle.X < area.Right + MarginX
                    && middle.Y > area.Top - MarginY && middle.Y < area.Bottom + MarginY) return true;
            }
        return false;
    }

    private static Layer PaintPiece(Ground ground, SKRectI area)
    {
        var corner = new Vector2(area.Left, area.Top);
        var picture = ground.Paint(area.Width, area.Height, pixel => Iso.Ground(corner + pixel, Tile));
        ground.Grow(picture, corner);
        return new(picture, new(-area.Left, -area.Top));
    }

    // A volcano smokes, and the pools and cracks around it steam. On islets trees stand that the game draws over the sea behind them.
    private static PictureMark[]? FindMarks(IslandMap map, Ground ground, SKRectI area)
    {
        var tree = ground.MainSurface switch { Surface.Mud => "crookedStump", Surface.Snow => "snowyFir", _ => "leaningPalm" };
        var groves = map.Islets
            .Select(tile => Mark(tree + new[] { "", "-b", "-c" }[(tile.U + tile.V) % 3], new(tile.U + 1, tile.V + 1, 0)));
        PictureMark[] marks = [.. FindSmoke(map, ground).Concat(groves).Where(IsHere)];
        return marks.Length > 0 ? marks : null;

        bool IsHere(PictureMark mark) => area.Contains((int)(2 * mark.X), -(int)(2 * mark.Y));
    }

    private static IEnumerable<PictureMark> FindSmoke(IslandMap map, Ground ground)
    {
        if (ground.Crater is not { } crater) return [];
        var cracks = Enumerable.Range(0, 16).Select(i => (Angle: i * 2.4f, Reach: 7 + 0.2f * i))
            .Select(way => new Vector2(crater.X, crater.Y) + way.Reach * new Vector2(MathF.Cos(way.Angle), MathF.Sin(way.Angle)))
            .Where(place => map[(int)place.X, (int)place.Y] == Surface.Rock);
        var vents = cracks.Concat(new HotSprings(map).Vents).Where(place => !map.IsWild((int)place.X, (int)place.Y));
        return [Mark("crater", crater), .. vents.Select(vent => Mark("vent", new(vent, 0)))];
    }

    private static PictureMark Mark(string kind, Vector3 place)
    {
        var pixel = Iso.Project(place, Tile);
        return new(kind, MathF.Round(pixel.X / 2), MathF.Round(-pixel.Y / 2), 0);
    }

    /// <summary>A picture that follows from an island's map.</summary>
    private sealed record IslandPicture(IslandMap Map, string Part, Func<Layer> Paint)
        : PictureRecipe(Category.Ground, $"ground-{Map.Name}-{Part}")
    {
        public Func<PictureMark[]?>? Marks { get; init; }

        /// <summary>Of what not all pieces of land show.</summary>
        public int? OwnVersion { get; init; }

        protected override void Describe(Fingerprint fingerprint)
        {
            fingerprint.Add(Ground.Version);
            foreach (var row in Map.Rows) fingerprint.Add(row);
            if (Map.IsAdrift) fingerprint.Add(AdriftVersion);
            if (OwnVersion is { } version) fingerprint.Add(version);
        }

        protected override PictureMark[]? FindMarks() => Marks?.Invoke();

        protected override IReadOnlyList<Layer> Draw() => [Paint()];
    }
}
