using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Engine;

/// <summary>
/// A picture that can be drawn, also without a window. Its pixels are uploaded to the GPU when it is first drawn, and again after they have
/// changed.
/// </summary>
public sealed class Texture : IDisposable
{
    private uint[] _pixels;

    /// <summary>An empty picture to write into. A smooth one is interpolated between its pixels.</summary>
    public Texture(int width, int height, bool isSmooth = true)
        : this(width, height, new uint[width * height])
    {
        IsSmooth = isSmooth;
    }

    internal Texture(int width, int height, uint[] pixels)
    {
        Width = width;
        Height = height;
        BackingTexture = this;
        _pixels = pixels;
        ChangedArea = new PixelArea(0, 0, width, height);
    }

    /// <summary>A single white pixel, for areas of plain colour.</summary>
    public static Texture White { get; } = FromPixels(1, 1, [0xFFFFFFFF]);

    /// <summary>Stands for the blurred backdrop: what the window already shows behind the shape.</summary>
    public static Texture BlurredBackdrop { get; } = FromPixels(1, 1, [0]);

    /// <summary>Stands for what the window showed behind graphics that fade together.</summary>
    internal static Texture Behind { get; } = FromPixels(1, 1, [0]);

    public int Width { get; }

    public int Height { get; }

    /// <summary>
    /// The pixels with the top row first and red in the lowest byte, premultiplied by alpha. Call <see cref="Change"/> after writing.
    /// </summary>
    public Span<uint> Pixels => _pixels;

    /// <summary>The opacity of each pixel, for textures that are white everywhere. They have no <see cref="Pixels"/>.</summary>
    internal byte[] Opacity { get; private init; } = [];

    /// <summary>
    /// Whether at least a small copy stays on the GPU, even if the picture hasn't been drawn for long. Meant for land, where a missing
    /// picture would leave a hole.
    /// </summary>
    public bool KeepsSmallCopy { get; set; }

    internal bool IsSmooth { get; init; } = true;

    /// <summary>Whether the picture is on the GPU. False while it is being loaded.</summary>
    public bool IsUploaded => Layer >= 0;

    /// <summary>Whether the texture repeats beyond its edges, for endless patterns.</summary>
    internal bool IsRepeating { get; init; }

    /// <summary>
    /// Whether it is stored with 16 bits for each channel. With 8 bits, interpolated values would have steps, which show where a shader
    /// draws lines along them.
    /// </summary>
    internal bool Has16BitChannels { get; init; }

    /// <summary>
    /// Whether its pixels are released after the upload. Then they can't be read or changed any more, nor be uploaded for another window.
    /// </summary>
    internal bool IsGpuOnly { get; init; }

    /// <summary>
    /// Whether its pixels have the same format as those of most windows. Software renderers then copy them into the window without
    /// converting them.
    /// </summary>
    internal bool HasWindowFormat { get; init; }

    /// <summary>The number of mip levels, each half as large as the one before.</summary>
    internal int MipLevelCount { get; init; } = 1;

    /// <summary>The number of layers, each of this size, in an array texture.</summary>
    internal int Layers { get; init; } = 1;

    /// <summary>The GPU texture that contains this one: the texture atlas for pictures from files, otherwise itself.</summary>
    internal Texture BackingTexture { get; set; }

    /// <summary>The part of <see cref="BackingTexture"/> that contains the picture, in fractions of its size.</summary>
    internal Rect AtlasArea { get; set; } = new(0, 0, 1, 1);

    /// <summary>The layer of <see cref="BackingTexture"/> that contains the picture; negative while it isn't loaded.</summary>
    internal int Layer { get; set; }

    /// <summary>The file from which the picture is loaded when it is first drawn.</summary>
    internal PictureOrigin? Origin { get; init; }

    /// <summary>The parts that hide everything behind them, if they are known.</summary>
    internal OpaqueParts? Opaque { get; set; }

    /// <summary>The mip level at which the picture was loaded: how often it was halved.</summary>
    internal int MipLevel { get; set; }

    /// <summary>The last frame in which the picture was needed.</summary>
    internal long LastUsedFrame { get; private set; }

    /// <summary>The mip level that was sharp enough in that frame.</summary>
    internal int WantedMipLevel { get; private set; }

    /// <summary>
    /// Whether it was loaded at a suitable mip level. Much too sharp isn't suitable either, because a large picture looks jagged when it is
    /// drawn tiny.
    /// </summary>
    internal bool IsSharp => Layer >= 0 && MipLevel <= WantedMipLevel && WantedMipLevel < MipLevel + MipLevels.MaxMipLevel;

    internal GpuTexture? GpuTexture { get; set; }

    /// <summary>Increases when its pixels change. Changes of the texture atlas don't count, because its visible parts stay the same.</summary>
    internal int Version { get; private set; }

    /// <summary>The part of the pixels that must still be uploaded.</summary>
    internal PixelArea ChangedArea { get; set; }

    /// <summary>An empty texture that is white everywhere and only stores the opacity, which takes a quarter of the memory.</summary>
    internal static Texture CreateWhite(int width, int height) => new(width, height, []) { Opacity = new byte[width * height] };

    public static Texture FromPixels(int width, int height, ReadOnlySpan<uint> pixels, bool isSmooth = true) =>
        new(width, height, pixels.ToArray()) { IsSmooth = isSmooth };

    /// <summary>Decodes PNG, JPEG or WebP. Returns null if the bytes are no picture.</summary>
    public static Texture? FromEncoded(ReadOnlySpan<byte> bytes, long mostPixels = ImageDecoder.MaxPixels)
    {
        using var bitmap = ImageDecoder.Decode(bytes, mostPixels);
        return bitmap == null ? null : new Texture(bitmap.Width, bitmap.Height, CopyPixels(bitmap)) { MipLevelCount = 4 };
    }

    /// <summary>
    /// A texture from which a shader reads values. It has no mip levels, because software renderers take a tenth of a second to create the
    /// first ones. Repeating patterns keep their pixels, because all islands share them; others belong to one island.
    /// </summary>
    internal static Texture CreateForShader(SKBitmap bitmap, bool isRepeating, bool isPrecise) =>
        new(bitmap.Width, bitmap.Height, CopyPixels(bitmap)) { IsRepeating = isRepeating, Has16BitChannels = isPrecise, IsGpuOnly = !isRepeating };

    public byte[] ToPng()
    {
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var image = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(Pixels));
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Marks a part of the pixels as changed; x and y count from the top left corner.</summary>
    public void Change(int x, int y, int width, int height)
    {
        ChangedArea = ChangedArea.Union(new PixelArea(x, y, x + width, y + height));
        Version++;
    }

    /// <summary>
    /// Records that the picture is needed in a frame, at a mip level. Returns false if it was already needed in that frame and at least as
    /// sharp.
    /// </summary>
    internal bool RequestMipLevel(long frame, int mipLevel)
    {
        if (LastUsedFrame == frame && WantedMipLevel <= mipLevel)
            return false;
        (LastUsedFrame, WantedMipLevel) = (frame, mipLevel);
        return true;
    }

    /// <summary>Records that all changes have been uploaded.</summary>
    internal void MarkUploaded()
    {
        ChangedArea = default;
        if (IsGpuOnly)
            _pixels = [];
    }

    internal int CountPixels(int mipLevel) => Width * Height >> (2 * mipLevel);

    /// <summary>Converts texture coordinates of the picture to those of <see cref="BackingTexture"/>.</summary>
    internal Vector2 ToAtlasUv(Vector2 uv) => AtlasArea.Min + (uv * AtlasArea.Size);

    /// <summary>
    /// Frees the memory on the GPU. If something still draws the texture, it is uploaded again: its old memory may contain another picture.
    /// </summary>
    public void Dispose()
    {
        GpuTexture?.Release();
        GpuTexture = null;
    }

    private static uint[] CopyPixels(SKBitmap bitmap) => MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()).ToArray();
}
