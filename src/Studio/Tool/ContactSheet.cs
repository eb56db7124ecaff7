/*
 * Shows assets that are already made: Draw reads their files and facts back through the
 * AssetBuilder, makes a Cell of each, breaks the cells into rows, shrinks them until the sheet is
 * low enough, and paints it for Save to encode as PNG. Cells are immutable, so each smaller scale
 * starts again from the cells at full size. What is drawn needs its file, and pictures also need
 * their line in the manifest.
 */
using Harborside.Studio.Sound;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Draws finished pictures with their names side by side, as large as the sheet allows, each category on the background that it has in the
/// game. Sounds are drawn as spectrograms.
/// </summary>
public static class ContactSheet
{
    private const int Width = 2400, Gap = 24, Line = 30;

    /// <summary>
    /// The pivot is in pixels of the strip, from the top left corner of a frame. The sizes below
    /// are scaled and measured from the pivot, which picture and shadow share.
    /// </summary>
    private sealed record Cell(string Name, SKBitmap Strip, int Frames, SKPoint Pivot, float Scale, Cell? Shadow = null)
    {
        private float FrameWidth => (float)Strip.Width / Frames;
        public float Left => MathF.Max(Pivot.X * Scale, Shadow?.Left ?? 0);
        /// <summary>
        /// Adds the larger reach to the left and the larger one to the right. A frame 120 wide with
        /// its pivot at 50 reaches 50 and 70; with a shadow that reaches 60 and 80, the step is
        /// 140.
        /// </summary>
        public float Step => Left + MathF.Max((FrameWidth - Pivot.X) * Scale, Shadow is null ? 0 : Shadow.Step - Shadow.Left);
        public float Above => Pivot.Y * Scale;
        public float Below => MathF.Max((Strip.Height - Pivot.Y) * Scale, Shadow?.Below ?? 0);

        public Cell Scaled(float by) => this with { Scale = Scale * by, Shadow = Shadow?.Scaled(by) };

        public void Draw(SKCanvas canvas, SKPoint place, int frame)
        {
            // The shadow comes first so that the picture covers it, and takes the same frame so
            // that it follows the animation.
            Shadow?.Draw(canvas, place, frame);
            using var image = SKImage.FromBitmap(Strip);
            var box = SKRect.Create(place.X - Pivot.X * Scale, place.Y - Pivot.Y * Scale, FrameWidth * Scale, Strip.Height * Scale);
            canvas.DrawImage(image, SKRect.Create(frame * FrameWidth, 0, FrameWidth, Strip.Height), box,
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
    }

    public static void Save(AssetBuilder builder, IReadOnlyList<IStudioWork> works, string file)
    {
        using var sheet = Draw(builder, works);
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    private static SKBitmap Draw(AssetBuilder builder, IReadOnlyList<IStudioWork> works)
    {
        List<Cell> cells =
        [
            .. works.OfType<PictureRecipe>().Where(w => w is not ShadowPicture).Select(w => Load(builder, works, w)),
            .. works.OfType<SoundWork>().Select(w => new Cell(w.Name, Spectrogram.Draw(Ogg.Read(builder.FileOf(w))), 1, default, 1)),
        ];
        var rows = Rows(cells);
        // Tries about 0.75, 0.60, 0.45 and 0.30 until the rows are no higher than the sheet is
        // wide. If 0.30 is still too high, the sheet just grows taller.
        for (var scale = 0.75f; rows.Sum(Height) > Width && scale > 0.2f; scale -= 0.15f) rows = Rows(cells.Select(c => c.Scaled(scale)));
        // The first work decides the background for the whole sheet, so the list must not be
        // empty.
        var sheet = Background(works[0].Category, rows.Sum(Height) + Gap);
        using var canvas = new SKCanvas(sheet);
        var y = (float)Gap;
        foreach (var row in rows)
        {
            var x = (float)Gap;
            foreach (var cell in row)
            {
                // Pivot of the first frame. Frames are centred if the name is wider, and the row's
                // greatest Above puts its pivots at one height.
                var left = x + (Wide(cell) - cell.Step * cell.Frames) / 2 + cell.Left;
                for (var i = 0; i < cell.Frames; i++) cell.Draw(canvas, new(left + i * cell.Step, y + row.Max(c => c.Above)), i);
                canvas.Label(cell.Name, x + Wide(cell) / 2, y + Height(row) - Gap - 6, 18, SKColors.White);
                x += Wide(cell) + Gap;
            }
            y += Height(row);
        }
        return sheet;
    }

    private static Cell Load(AssetBuilder builder, IReadOnlyList<IStudioWork> works, IStudioWork work)
    {
        var (strip, facts) = (SKBitmap.Decode(builder.FileOf(work)), builder.FactsOf(work)!);
        // The shadow is found by name among the given works. The nested call gets an empty list,
        // so it looks for no further shadow.
        var shadow = works.OfType<ShadowPicture>().FirstOrDefault(s => s.Name == work.Name + "-shadow");
        // Facts count the pivot from the bottom, the canvas from the top: 40 in a strip 200 high
        // becomes 160.
        return new(work.Name, strip, Math.Max(1, facts.Frames), new(facts.Pivot![0], strip.Height - facts.Pivot[1]), 1,
            shadow is null ? null : Load(builder, [], shadow).Scaled(GroundShadow.Scale));
    }

    private static List<List<Cell>> Rows(IEnumerable<Cell> cells)
    {
        List<List<Cell>> rows = [[]];
        var used = Gap * 2f;
        foreach (var cell in cells)
        {
            // A cell wider than the sheet still gets a row, because only a row that has a cell is
            // closed.
            if (used + Wide(cell) > Width && rows[^1].Count > 0)
            {
                rows.Add([]);
                used = Gap * 2f;
            }
            rows[^1].Add(cell);
            used += Wide(cell) + Gap;
        }
        return rows;
    }

    /// <summary>Width of a cell: that of the frames or of the name, whichever is wider.</summary>
    private static float Wide(Cell cell) => MathF.Max(cell.Step * cell.Frames, cell.Name.Length * 10.5f);

    private static int Height(List<Cell> row) => (int)(row.Max(c => c.Above) + row.Max(c => c.Below)) + Line + Gap;

    private static SKBitmap Background(Category category, int height)
    {
        if (category is Category.Buildings or Category.Scenery or Category.Site or Category.Vehicles or Category.People)
        {
            return new Ground(IslandMap.Meadow).Paint(Width, height, p => Iso.Ground(p, Layer.Tile));
        }
        var sheet = new SKBitmap(Width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(sheet);
        var (top, bottom) = category is Category.Icons or Category.WorldMap ? (0xBFE6F7u, 0x86C5E8u) : (0xFFF8E6u, 0xFCE9C6u);
        canvas.Gradient(new(0, 0, Width, height), 0, Tint.Of(top), Tint.Of(bottom));
        return sheet;
    }
}
