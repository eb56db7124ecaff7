using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Engine;

/// <summary>
/// A picture that can be drawn. It exists without a window too; its pixels go to the graphics card when it is first drawn
/// and whenever they changed.
/// </summary>
public sealed class Texture : IDisposable
{
    private readonly uint[] _pixels;

    /// <summary>An empty picture to write into. Smooth ones are blended between their pixels.</summary>
    public Texture(int width, int height, bool isSmooth = true)
    {
        Width = width;
        Height = height;
        IsSmooth = isSmooth;
        _pixels = new uint[width * height];
    }

    /// <summary>A single white pixel, for areas of plain colour.</summary>
    public static Texture White { get; } = FromPixels(1, 1, [0xFFFFFFFF]);

    public int Width { get; }

    public int Height { get; }

    public bool IsSmooth { get; }

    public bool IsDisposed { get; private set; }

    /// <summary>
    /// The top row first, red in the lowest byte, colours multiplied by their alpha. Tell <see cref="Change"/> what was written.
    /// </summary>
    public Span<uint> Pixels => _pixels;

    public static Texture FromPixels(int width, int height, ReadOnlySpan<uint> pixels, bool isSmooth = true)
    {
        var texture = new Texture(width, height, isSmooth);
        pixels.CopyTo(texture._pixels);
        return texture;
    }

    /// <summary>Decodes PNG, JPEG or WebP; null when the bytes are no picture.</summary>
    public static Texture? FromEncoded(ReadOnlySpan<byte> bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec == null)
            return null;
        var texture = new Texture(codec.Info.Width, codec.Info.Height);
        var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = MemoryMarshal.AsBytes(texture.Pixels);
        unsafe
        {
            fixed (byte* target = pixels)
                return codec.GetPixels(info, (nint)target) == SKCodecResult.Success ? texture : null;
        }
    }

    /// <summary>Marks a part of the pixels as new; x and y count from the top left.</summary>
    public void Change(int x, int y, int width, int height)
    {
    }

    public void Dispose() => IsDisposed = true;
}
