using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Packer;

/// <summary>
/// The pixels of a picture whose alpha is in a given range in any frame, and the pixels around them that smaller copies blend with them.
/// </summary>
internal sealed class PixelMask
{
    // In world units: how far smaller copies blur the picture.
    private const float Blur = 3;

    // Colours are RGBA in a little-endian integer, so alpha is the highest byte. The smallest visible colour has an alpha of 3: the wide edges
    // of soft shadows are fainter.
    private const uint MinVisible = 0x03000000;

    // Smaller copies blend each pixel with those around it. If its alpha is below 32, nothing can be seen there.
    private const uint MinBlurred = 0x20000000;

    private const uint Opaque = 0xFF000000;

    private readonly AssetMetadata _asset;
    private readonly int _height, _frames;

    /// <param name="leastBlurred">The smallest colour whose neighbours belong to the mask, too.</param>
    private PixelMask(AssetMetadata asset, SKCodec codec, uint least, uint most, uint leastBlurred)
    {
        _asset = asset;
        _frames = Math.Max(1, asset.Frames);
        (Width, _height) = (codec.Info.Width / _frames, codec.Info.Height);
        Pixels = new bool[Width * _height];
        using var bitmap = new SKBitmap(new SKImageInfo(codec.Info.Width, _height, SKColorType.Rgba8888, SKAlphaType.Premul));
        codec.GetPixels(bitmap.Info, bitmap.GetPixels());
        var colours = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        Add(colours, leastBlurred, most);
        Spread();
        Add(colours, least, most);
    }

    public int Width { get; }

    /// <summary>By rows, from the bottom up.</summary>
    public bool[] Pixels { get; }

    /// <summary>Finds the pixels that can be seen.</summary>
    public static PixelMask FindSeen(AssetMetadata asset, SKCodec codec) => new(asset, codec, MinVisible, uint.MaxValue, leastBlurred: MinBlurred);

    /// <summary>Finds the pixels that aren't fully opaque, so that things behind them are visible.</summary>
    public static PixelMask FindOpen(AssetMetadata asset, SKCodec codec) => new(asset, codec, 0, Opaque - 1, leastBlurred: 0);

    /// <summary>
    /// Finds the pixels that stay visible when another picture is drawn over this one with its pivot at the same position.
    /// </summary>
    /// <param name="other">The pixels of the other picture that aren't opaque.</param>
    public bool[] FindSeenBehind(PixelMask other)
    {
        var scale = other._asset.PixelsPerUnit / _asset.PixelsPerUnit;
        var pivot = _asset.Pivot!;
        var otherPivot = other._asset.Pivot!;
        var rest = new bool[Pixels.Length];
        for (var pixel = 0; pixel < rest.Length; pixel++)
        {
            var (x, y) = (pixel % Width - pivot[0], pixel / Width - pivot[1]);
            rest[pixel] = Pixels[pixel] && other.HasAny(x * scale + otherPivot[0], y * scale + otherPivot[1], scale);
        }
        return rest;
    }

    // Whether the mask contains a pixel in a square. Everything outside the picture counts as transparent.
    private bool HasAny(float left, float foot, float size)
    {
        var (endOfRow, top) = ((int)MathF.Ceiling(left + size), (int)MathF.Ceiling(foot + size));
        if (left < 0 || foot < 0 || endOfRow > Width || top > _height) return true;
        for (var y = (int)foot; y < top; y++)
            if (Pixels.AsSpan(y * Width + (int)left, endOfRow - (int)left).Contains(true)) return true;
        return false;
    }

    // Adds the pixels whose colour is in a range in any frame.
    private void Add(ReadOnlySpan<uint> colours, uint least, uint most)
    {
        for (var line = 0; line < _frames * _height; line++)
        {
            // The bitmap has the frames side by side, so each of its rows contains one line of every frame.
            var row = Pixels.AsSpan((_height - 1 - line / _frames) * Width, Width);
            var source = colours.Slice(line * Width, Width);
            for (var x = 0; x < row.Length; x++) row[x] |= source[x] - least <= most - least;
        }
    }

    private void Spread()
    {
        var line = new bool[Math.Max(Width, _height)];
        for (var row = 0; row < _height; row++) Spread(row * Width, 1, line.AsSpan(0, Width));
        for (var column = 0; column < Width; column++) Spread(column, Width, line.AsSpan(0, _height));
    }

    // Widens the mask along a row or a column.
    private void Spread(int start, int step, Span<bool> line)
    {
        for (var pixel = 0; pixel < line.Length; pixel++) line[pixel] = Pixels[start + pixel * step];
        var (reach, end) = ((int)MathF.Ceiling(Blur * _asset.PixelsPerUnit), 0);
        for (var pixel = 0; pixel < line.Length; pixel++)
        {
            if (!line[pixel]) continue;
            for (var near = Math.Max(end, pixel - reach); near <= pixel + reach && near < line.Length; near++)
                Pixels[start + near * step] = true;
            end = pixel + reach + 1;
        }
    }
}
