using System.Buffers;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// A decoded picture with its mip levels, ready to be uploaded. Its edges are extended by a border, because the GPU blends neighbouring
/// pixels of the texture atlas. Its memory is freed right after the upload.
/// </summary>
internal sealed unsafe class LoadedPicture
{
    public const int Levels = 3;
    public const int Border = 4;

    // Sizes are multiples of this, so that the smallest mip level has whole pixels, too.
    private const int Unit = 1 << (Levels - 1);

    private readonly uint* _pixels;
    private readonly int _width;
    private readonly int _height;
    private readonly int _skippedLevels;

    // The first mip level in memory: the picture's full size isn't kept if only smaller ones are needed.
    private readonly int _firstCopy;

    /// <param name="texture">The texture that the picture is for.</param>
    /// <param name="page">The decoded pixels of the file.</param>
    /// <param name="pageWidth">The length of a row of pixels.</param>
    /// <param name="area">The part of the pixels that belongs to the picture.</param>
    /// <param name="mipLevel">How often to halve the picture before it is uploaded.</param>
    /// <param name="fileMipLevel">How often the file's pixels are halved already.</param>
    public LoadedPicture(Texture texture, ReadOnlySpan<uint> page, int pageWidth, PixelArea area, int mipLevel, int fileMipLevel = 0)
    {
        Texture = texture;
        MipLevel = mipLevel + fileMipLevel;
        _skippedLevels = mipLevel;
        _width = RoundUp(area.Width);
        _height = RoundUp(area.Height);
        _firstCopy = Math.Min(mipLevel, 1);
        _pixels = (uint*)NativeMemory.Alloc((nuint)(_width >> _firstCopy) * (nuint)(_height >> _firstCopy) * 4 / 3, sizeof(uint));
        if (_firstCopy == 0)
            Cut(page, pageWidth, area);
        else
            CutHalf(page, pageWidth, area);
        for (var level = _firstCopy + 1; level < Levels + mipLevel; level++)
            Shrink(GetCopy(level - 1), GetCopy(level), _width >> level);
        var (right, bottom) = (Border + (area.Width >> mipLevel), Border + (area.Height >> mipLevel));
        Opaque = OpaqueParts.Find(GetLevel(0), Width, new PixelArea(Border, Border, right, bottom));

        int RoundUp(int length) => (length + (2 * Border << mipLevel) + (Unit << mipLevel) - 1) / (Unit << mipLevel) * (Unit << mipLevel);
    }

    ~LoadedPicture() => Release();

    public Texture Texture { get; }

    /// <summary>The mip level of the uploaded picture, compared with its full size.</summary>
    public int MipLevel { get; }

    /// <summary>The parts that hide everything behind them. Null if none is large enough to matter.</summary>
    public OpaqueParts? Opaque { get; }

    /// <summary>Whether the texture atlas had no room for it yet.</summary>
    public bool HasBeenPostponed { get; set; }

    /// <summary>The frame from which the atlas may try again to make room for this picture by moving others.</summary>
    public long NextCompaction { get; set; }

    /// <summary>The width of the picture in the texture atlas, with its border.</summary>
    public int Width => _width >> _skippedLevels;

    public int Height => _height >> _skippedLevels;

    public Span<uint> GetLevel(int level) => GetCopy(_skippedLevels + level);

    public void Release()
    {
        NativeMemory.Free(_pixels);
        GC.SuppressFinalize(this);
    }

    // All mip levels are stored one after another, each with half the side lengths of the one before.
    private Span<uint> GetCopy(int number)
    {
        var start = 0;
        for (var larger = _firstCopy; larger < number; larger++)
            start += (_width >> larger) * (_height >> larger);
        return new Span<uint>(_pixels + start, (_width >> number) * (_height >> number));
    }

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

    // Calculates the average of four pixels. Two channels at a time, because every other byte has room for the sum.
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
        var whole = GetCopy(0);
        for (var row = 0; row < _height; row++)
            CutRow(row, whole.Slice(row * _width, _width), page, pageWidth, area);
    }

    private void CutHalf(ReadOnlySpan<uint> page, int pageWidth, PixelArea area)
    {
        var half = GetCopy(1);
        var width = _width / 2;
        var rows = ArrayPool<uint>.Shared.Rent(2 * _width);
        for (var row = 0; row < _height / 2; row++)
        {
            CutRow(2 * row, rows.AsSpan(0, _width), page, pageWidth, area);
            CutRow((2 * row) + 1, rows.AsSpan(_width, _width), page, pageWidth, area);
            Shrink(rows, half.Slice(row * width, width), width);
        }
        ArrayPool<uint>.Shared.Return(rows);
    }

    private void CutRow(int row, Span<uint> target, ReadOnlySpan<uint> page, int pageWidth, PixelArea area)
    {
        var border = Border << _skippedLevels;
        var source = page.Slice((Math.Clamp(area.Top + row - border, area.Top, area.Bottom - 1) * pageWidth) + area.Left, area.Width);
        target[..border].Fill(source[0]);
        source.CopyTo(target[border..]);
        target[(border + area.Width)..].Fill(source[^1]);
    }
}
