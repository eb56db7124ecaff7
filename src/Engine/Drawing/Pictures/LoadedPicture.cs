using System.Buffers;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// A picture on its way to the card, with smaller copies of itself. Its edges are drawn out by a border, so that neighbours on the
/// same page never shine in. Its memory goes back to the system as soon as the card has it.
/// </summary>
internal sealed unsafe class LoadedPicture
{
    public const int Levels = 3;
    public const int Border = 4;

    // The smallest copy still begins and ends on whole pixels.
    private const int Unit = 1 << (Levels - 1);

    private readonly uint* _pixels;
    private readonly int _width;
    private readonly int _height;
    private readonly int _halvings;

    // A copy that is as large as the picture itself is only kept where it is wanted.
    private readonly int _first;

    /// <param name="texture">What the picture is for.</param>
    /// <param name="page">The pixels of its file.</param>
    /// <param name="pageWidth">How many of them are in a row.</param>
    /// <param name="area">The picture's part of them.</param>
    /// <param name="halvings">How often it is halved before anything else.</param>
    /// <param name="halvingsBefore">How often the file has halved it already.</param>
    public LoadedPicture(Texture texture, ReadOnlySpan<uint> page, int pageWidth, PixelArea area, int halvings, int halvingsBefore = 0)
    {
        (Texture, Halvings, _halvings) = (texture, halvings + halvingsBefore, halvings);
        _width = RoundUp(area.Width);
        _height = RoundUp(area.Height);
        _first = Math.Min(halvings, 1);
        _pixels = (uint*)NativeMemory.Alloc((nuint)(_width >> _first) * (nuint)(_height >> _first) * 4 / 3, sizeof(uint));
        if (_first == 0)
            Cut(page, pageWidth, area);
        else
            CutHalf(page, pageWidth, area);
        for (var level = _first + 1; level < Levels + halvings; level++)
            Shrink(GetCopy(level - 1), GetCopy(level), _width >> level);
        var (right, bottom) = (Border + (area.Width >> halvings), Border + (area.Height >> halvings));
        Opaque = OpaqueParts.Find(GetLevel(0), Width, new PixelArea(Border, Border, right, bottom));

        int RoundUp(int length) => (length + (2 * Border << halvings) + (Unit << halvings) - 1) / (Unit << halvings) * (Unit << halvings);
    }

    ~LoadedPicture() => Release();

    public Texture Texture { get; }

    /// <summary>How often it was halved in all.</summary>
    public int Halvings { get; }

    /// <summary>Where it hides what lies behind it.</summary>
    public OpaqueParts? Opaque { get; }

    /// <summary>Whether there was no room for it yet.</summary>
    public bool HasWaited { get; set; }

    /// <summary>The frame from which on it is worth trying again to move others out of its way.</summary>
    public long NextTidying { get; set; }

    /// <summary>With the border.</summary>
    public int Width => _width >> _halvings;

    public int Height => _height >> _halvings;

    public Span<uint> GetLevel(int level) => GetCopy(_halvings + level);

    public void Release()
    {
        NativeMemory.Free(_pixels);
        GC.SuppressFinalize(this);
    }

    // All copies lie one after another, each half as large as the one before.
    private Span<uint> GetCopy(int number)
    {
        var start = 0;
        for (var larger = _first; larger < number; larger++)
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
        var border = Border << _halvings;
        var source = page.Slice((Math.Clamp(area.Top + row - border, area.Top, area.Bottom - 1) * pageWidth) + area.Left, area.Width);
        target[..border].Fill(source[0]);
        source.CopyTo(target[border..]);
        target[(border + area.Width)..].Fill(source[^1]);
    }
}
