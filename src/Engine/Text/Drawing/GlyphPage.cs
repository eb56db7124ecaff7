using System.Drawing;

namespace Harborside.Engine;

/// <summary>One texture full of glyphs, which stand on shelves of about their height.</summary>
internal sealed class GlyphPage
{
    public const int Width = 2048;
    public const int Height = 1024;
    private const int ShelfStep = 4;

    private readonly List<(int Y, int Height, int Used)> _shelves = [];

    public Texture Texture { get; } = new(Width, Height);

    public bool IsEmpty => _shelves.Count == 0;

    /// <summary>Old pixels stay: every glyph brings its own empty edge.</summary>
    public void Clear() => _shelves.Clear();

    public bool TryReserve(int width, int height, out Point place)
    {
        for (var index = 0; index < _shelves.Count; index++)
        {
            var (y, shelf, used) = _shelves[index];
            if (height > shelf || height * 3 < shelf * 2 || used + width > Width)
                continue;
            _shelves[index] = (y, shelf, used + width);
            place = new Point(used, y);
            return true;
        }

        var top = _shelves.Count == 0 ? 0 : _shelves[^1].Y + _shelves[^1].Height;
        place = new Point(0, top);
        if (top + height > Height)
            return false;
        _shelves.Add((top, Math.Min((height + ShelfStep - 1) / ShelfStep * ShelfStep, Height - top), width));
        return true;
    }

    public void Write(Point place, int width, ReadOnlySpan<uint> pixels)
    {
        var height = pixels.Length / width;
        for (var row = 0; row < height; row++)
            pixels.Slice(row * width, width).CopyTo(Texture.Pixels[(((place.Y + row) * Width) + place.X)..]);
        Texture.Change(place.X, place.Y, width, height);
    }
}
