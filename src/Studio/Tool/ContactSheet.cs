using System.Numerics;
using Harborside.Studio.Sound;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Finished pictures side by side with their names, each kind on the ground it is seen on in the game. Sounds show their spectrogram.
/// </summary>
public static class ContactSheet
{
    private const int Width = 2400, Gap = 30, Label = 34;

    private sealed record Cell(string Name, SKBitmap Picture, SKPoint Pivot, Cell? Shadow = null, float Scale = 1)
    {
        public float Left => MathF.Max(Pivot.X, Shadow?.Left ?? 0) * Scale;
        public float Right => MathF.Max(Picture.Width - Pivot.X, Shadow?.Right ?? 0) * Scale;
        public float Above => Pivot.Y * Scale;
        public float Below => MathF.Max(Picture.Height - Pivot.Y, Shadow?.Below ?? 0) * Scale;
    }

    public static void Save(Workshop workshop, IReadOnlyList<IStudioWork> works, string file)
    {
        using var sheet = Draw(workshop, works);
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    private static SKBitmap Draw(Workshop workshop, IReadOnlyList<IStudioWork> works)
    {
        List<Cell> cells =
        [
            .. works.OfType<PictureRecipe>().Where(w => w is not ShadowPicture).Select(w => Load(workshop, works, w)),
            .. works.OfType<SoundWork>().Select(w => new Cell(w.Name, Spectrogram.Draw(Ogg.Read(workshop.FileOf(w))), default)),
        ];
        var rows = Rows(cells);
        var height = rows.Sum(Height) + Gap;
        var sheet = Background(works[0].Category, height);
        using var canvas = new SKCanvas(sheet);
        var y = (float)Gap;
        foreach (var row in rows)
        {
            var x = (float)Gap;
            foreach (var cell in row)
            {
                var place = new SKPoint(x + cell.Left, y + row.Max(c => c.Above));
                if (cell.Shadow is { } shadow) Paint(canvas, shadow, place);
                Paint(canvas, cell, place);
                canvas.Label(cell.Name, x + (cell.Left + cell.Right) / 2, y + Height(row) - Gap - 8, 20, SKColors.White);
                x += cell.Left + cell.Right + Gap;
            }
            y += Height(row);
        }
        return sheet;
    }

    private static Cell Load(Workshop workshop, IReadOnlyList<IStudioWork> works, IStudioWork work)
    {
        var picture = SKBitmap.Decode(workshop.FileOf(work));
        var pivot = workshop.FactsOf(work)!.Pivot!;
        var shadow = works.OfType<ShadowPicture>().FirstOrDefault(s => s.Name == work.Name + "-shadow");
        return new(work.Name, picture, new(pivot[0], picture.Height - pivot[1]),
            shadow is null ? null : Load(workshop, [], shadow) with { Scale = GroundShadow.Scale });
    }

    private static List<List<Cell>> Rows(IEnumerable<Cell> cells)
    {
        List<List<Cell>> rows = [[]];
        var used = Gap * 2f;
        foreach (var cell in cells)
        {
            var width = cell.Left + cell.Right + Gap;
            if (used + width > Width && rows[^1].Count > 0)
            {
                rows.Add([]);
                used = Gap * 2f;
            }
            rows[^1].Add(cell);
            used += width;
        }
        return rows;
    }

    private static int Height(List<Cell> row) => (int)(row.Max(c => c.Above) + row.Max(c => c.Below)) + Label + Gap;

    private static void Paint(SKCanvas canvas, Cell cell, SKPoint place)
    {
        using var image = SKImage.FromBitmap(cell.Picture);
        var box = SKRect.Create(place.X - cell.Pivot.X * cell.Scale, place.Y - cell.Pivot.Y * cell.Scale,
            cell.Picture.Width * cell.Scale, cell.Picture.Height * cell.Scale);
        canvas.DrawImage(image, box, new SKSamplingOptions(SKFilterMode.Linear));
    }

    private static SKBitmap Background(Category category, int height)
    {
        if (category is Category.Buildings or Category.Scenery or Category.Site or Category.Vehicles or Category.People)
        {
            var lawn = new Ground(new[,] { { Surface.Grass } });
            return lawn.Paint(Width, height, p => Iso.Ground(p, Layer.Tile));
        }
        var sheet = new SKBitmap(Width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(sheet);
        var (top, bottom) = category is Category.Icons or Category.WorldMap ? (0xBFE6F7u, 0x86C5E8u) : (0xFFF8E6u, 0xFCE9C6u);
        canvas.Gradient(new(0, 0, Width, height), 0, Tint.Of(top), Tint.Of(bottom));
        return sheet;
    }
}
