using System.Buffers;

namespace Harborside.Engine;

/// <summary>
/// A picture on its way to the card, with smaller copies of itself. Its edges are drawn out by a border, so that neighbours on the
/// same page never shine in.
/// </summary>
internal sealed class LoadedPicture
{
    public const int Levels = 4;
    public const int Border = 4;

    // The smallest copy still begins and ends on whole pixels.
    private const int Unit = 1 << (Levels - 1);

    private readonly uint[] _pixels;

    public LoadedPicture(Texture texture, ReadOnlySpan<uint> page, int pageWidth, PixelArea area)
    {
        Texture = texture;
        texture.Outline = SpriteOutline.Find(page, pageWidth, area);
        Width = (area.Width + (2 * Border) + Unit - 1) / Unit * Unit;
        Height = (area.Height + (2 * Border) + Unit - 1) / Unit * Unit;
        _pixels = ArrayPool<uint>.Shared.Rent(Width * Height * 4 / 3);
        Cut(page, pageWidth, area);
        for (var level = 1; level < Levels; level++)
            Shrink(GetLevel(level - 1), GetLevel(level), Width >> level);
    }

    public Texture Texture { get; }

    /// <summary>With the border.</summary>
    public int Width { get; }

    public int Height { get; }

    public Span<uint> GetLevel(int level)
    {
        var start = 0;
        for (var larger = 0; larger < level; larger++)
            start += (Width >> larger) * (Height >> larger);
        return _pixels.AsSpan(start, (Width >> level) * (Height >> level));
    }

    public void Release() => ArrayPool<uint>.Shared.Return(_pixels);

    private static void Shrink(ReadOnlySpan<uint> from, Span<uint> to, int width)
    {
        for (var row = 0; row < to.Length / width; row++)
        {
            var upper = from.Slice(row * width * 4, width * 2);
            var lower = from.Slice((row * width * 4) + (width * 2), width * 2);
            var target = to.Slice(row * width, width);
            for (var x = 0; x < width; x++)
                target[x] = Mix(upper[2 * x], upper[(2 * x) + 1], lower[2 * x], lower[(2 * x) + 1]);
        }
    }

    // Two parts at a time: every other byte has room for the sum.
    private static uint Mix(uint a, uint b, uint c, uint d)
    {
        const uint part = 0x00FF00FF;
        const uint half = 0x00020002;
        var even = (((a & part) + (b & part) + (c & part) + (d & part) + half) >> 2) & part;
        var odd = (((a >> 8) & part) + ((b >> 8) & part) + ((c >> 8) & part) + ((d >> 8) & part) + half) >> 2 & part;
        return even | (odd << 8);
    }

    private void Cut(ReadOnlySpan<uint> page, int pageWidth, PixelArea area)
    {
        var whole = GetLevel(0);
        for (var row = 0; row < Height; row++)
        {
            var source = page.Slice((Math.Clamp(area.Top + row - Border, area.Top, area.Bottom - 1) * pageWidth) + area.Left, area.Width);
            var target = whole.Slice(row * Width, Width);
            target[..Border].Fill(source[0]);
            source.CopyTo(target[Border..]);
            target[(Border + area.Width)..].Fill(source[^1]);
        }
    }
}
