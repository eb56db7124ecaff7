using System.Drawing;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Engine;

/// <summary>One texture full of glyphs, in rows for similar heights.</summary>
/// <param name="hasColours">Whether the glyphs have colours, like emoji. Letters are white.</param>
/// <param name="isSeen">Whether glyphs are drawn, or only get their positions.</param>
internal sealed class GlyphPage(bool hasColours, bool isSeen)
{
    public const int Width = 2048;
    public const int Height = 1024;
    private const int ShelfStep = 4;

    private readonly List<(int Y, int Height, int Used)> _shelves = [];

    public bool HasColours => hasColours;

    public Texture Texture { get; } =
        !isSeen ? new Texture(Width, Height, []) : hasColours ? new Texture(Width, Height) : Texture.CreateWhite(Width, Height);

    public bool IsEmpty => _shelves.Count == 0;

    /// <summary>Marks the page as empty. Old pixels stay, because every new glyph overwrites them and brings its own empty edge.</summary>
    public void Clear() => _shelves.Clear();

    public bool TryReserve(int width, int height, out Point position)
    {
        for (var index = 0; index < _shelves.Count; index++)
        {
            var (y, shelf, used) = _shelves[index];
            if (height > shelf || height * 3 < shelf * 2 || used + width > Width)
                continue;
            _shelves[index] = (y, shelf, used + width);
            position = new Point(used, y);
            return true;
        }

        var top = _shelves.Count == 0 ? 0 : _shelves[^1].Y + _shelves[^1].Height;
        position = new Point(0, top);
        if (top + height > Height)
            return false;
        _shelves.Add((top, Math.Min((height + ShelfStep - 1) / ShelfStep * ShelfStep, Height - top), width));
        return true;
    }

    public void Paint(Point position, SKRectI area, Action<SKCanvas> paint)
    {
        var type = hasColours ? SKColorType.Rgba8888 : SKColorType.Alpha8;
        using var bitmap = new SKBitmap(new SKImageInfo(area.Width, area.Height, type, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(-area.Left, -area.Top);
        paint(canvas);
        canvas.Flush();
        var size = bitmap.BytesPerPixel;
        var pixels = bitmap.GetPixelSpan();
        var page = hasColours ? MemoryMarshal.AsBytes(Texture.Pixels) : Texture.Opacity;
        for (var row = 0; row < area.Height; row++)
            pixels.Slice(row * bitmap.RowBytes, area.Width * size).CopyTo(page[((((position.Y + row) * Width) + position.X) * size)..]);
        Texture.Change(position.X, position.Y, area.Width, area.Height);
    }
}
