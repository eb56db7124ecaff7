using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Engine;

/// <summary>
/// A picture that can be drawn. It exists without a window too; its pixels go to the graphics card when it is first drawn
/// and whenever they changed.
/// </summary>
public sealed class Texture : IDisposable
{
    private uint[] _pixels;

    /// <summary>An empty picture to write into. Smooth ones are blended between their pixels.</summary>
    public Texture(int width, int height, bool isSmooth = true)
        : this(width, height, new uint[width * height])
    {
        IsSmooth = isSmooth;
    }

    internal Texture(int width, int height, uint[] pixels)
    {
        Width = width;
        Height = height;
        Home = this;
        _pixels = pixels;
        ChangedArea = new PixelArea(0, 0, width, height);
    }

    /// <summary>A single white pixel, for areas of plain colour.</summary>
    public static Texture White { get; } = FromPixels(1, 1, [0xFFFFFFFF]);

    /// <summary>What the window shows already when something is drawn with this, out of focus. Not for drawing into textures.</summary>
    public static Texture Behind { get; } = FromPixels(1, 1, [0]);

    public int Width { get; }

    public int Height { get; }

    public bool IsDisposed { get; private set; }

    /// <summary>
    /// The top row first, red in the lowest byte, colours multiplied by their alpha. Tell <see cref="Change"/> what was written.
    /// </summary>
    public Span<uint> Pixels => _pixels;

    /// <summary>In place of <see cref="Pixels"/>, for textures that are white everywhere: how opaque each pixel is.</summary>
    internal byte[] Opacity { get; private init; } = [];

    /// <summary>
    /// Whether at least a small copy stays on the card, however long nobody has seen the picture: for land, where a gap would be a hole.
    /// </summary>
    public bool IsLasting { get; set; }

    internal bool IsSmooth { get; init; } = true;

    /// <summary>False while a picture is still on its way to the card.</summary>
    public bool IsThere => Layer >= 0;

    /// <summary>Whether it begins again beyond its edges, for patterns without an end.</summary>
    internal bool IsRepeating { get; init; }

    /// <summary>
    /// Whether what lies between two pixels is finer than they are. Cards that count in bytes would make steps of it, which show
    /// where a shader draws lines along it.
    /// </summary>
    internal bool IsPrecise { get; init; }

    /// <summary>Whether nobody reads or changes its pixels any more once a card has them, nor shows them on another card.</summary>
    internal bool IsOnlyForCard { get; init; }

    /// <summary>Whether its pixels lie in memory as those of most windows do: cards in software then copy it there without drawing.</summary>
    internal bool IsLikeWindow { get; init; }

    /// <summary>How many times the card keeps the picture, each at half the size of the one before, for drawing it small.</summary>
    internal int Levels { get; init; } = 1;

    /// <summary>How many pictures of this size the card keeps in this texture.</summary>
    internal int Layers { get; init; } = 1;

    /// <summary>The texture that the card really keeps: pictures from files share one.</summary>
    internal Texture Home { get; set; }

    /// <summary>The part of its <see cref="Home"/> that the picture fills, in shares.</summary>
    internal Rect Place { get; set; } = new(0, 0, 1, 1);

    /// <summary>The layer of its <see cref="Home"/> on which the picture lies; negative while it isn't there.</summary>
    internal int Layer { get; set; }

    /// <summary>The file that a picture comes from when it is first drawn.</summary>
    internal PictureOrigin? Origin { get; init; }

    /// <summary>Where it hides what lies behind it, as far as that is known.</summary>
    internal OpaqueParts? Opaque { get; set; }

    /// <summary>How often the picture was halved before it came to the card; the more, the less sharp it is.</summary>
    internal int Halvings { get; set; }

    /// <summary>The last frame in which somebody wanted to draw it.</summary>
    internal long WantedInFrame { get; private set; }

    /// <summary>How often it may be halved without anybody seeing it in that frame.</summary>
    internal int WantedHalvings { get; private set; }

    /// <summary>
    /// Whether the card has it as sharp as it is wanted. Much too sharp won't do either: what is hardly larger than a stamp would be jagged.
    /// </summary>
    internal bool IsSharp => Layer >= 0 && Halvings <= WantedHalvings && WantedHalvings < Halvings + PictureDetail.MostHalvings;

    internal CardTexture? OnCard { get; set; }

    /// <summary>
    /// Grows when its pixels changed, also where only the card knows them. Pages of pictures don't count: no place on them that is seen
    /// gets other pixels.
    /// </summary>
    internal int Version { get; set; }

    /// <summary>What the card doesn't know yet.</summary>
    internal PixelArea ChangedArea { get; set; }

    /// <summary>An empty picture that is white wherever something can be seen, which takes a quarter of the memory.</summary>
    internal static Texture CreateWhite(int width, int height) => new(width, height, []) { Opacity = new byte[width * height] };

    public static Texture FromPixels(int width, int height, ReadOnlySpan<uint> pixels, bool isSmooth = true) =>
        new(width, height, pixels.ToArray()) { IsSmooth = isSmooth };

    /// <summary>Decodes PNG, JPEG or WebP; null when the bytes are no picture.</summary>
    public static Texture? FromEncoded(ReadOnlySpan<byte> bytes, long mostPixels = PictureFile.MostPixels)
    {
        using var bitmap = PictureFile.Decode(bytes, mostPixels);
        return bitmap == null ? null : new Texture(bitmap.Width, bitmap.Height, CopyPixels(bitmap)) { Levels = 4 };
    }

    /// <summary>
    /// A texture in which a shader looks things up. It is never drawn small: cards in software take a tenth of a second to make smaller copies for
    /// the first time. Patterns without an end serve all places, what has edges belongs to one.
    /// </summary>
    internal static Texture CreateForShader(SKBitmap bitmap, bool isRepeating, bool isPrecise) =>
        new(bitmap.Width, bitmap.Height, CopyPixels(bitmap)) { IsRepeating = isRepeating, IsPrecise = isPrecise, IsOnlyForCard = !isRepeating };

    public byte[] ToPng()
    {
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var image = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(Pixels));
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Marks a part of the pixels as new; x and y count from the top left.</summary>
    public void Change(int x, int y, int width, int height)
    {
        ChangedArea = ChangedArea.Union(new PixelArea(x, y, x + width, y + height));
        Version++;
    }

    /// <summary>Says that somebody draws it in a frame. Returns whether nobody wanted it as sharp in that frame before.</summary>
    internal bool Want(long frame, int halvings)
    {
        if (WantedInFrame == frame && WantedHalvings <= halvings)
            return false;
        (WantedInFrame, WantedHalvings) = (frame, halvings);
        return true;
    }

    /// <summary>Says that the card has all that changed.</summary>
    internal void PassOn()
    {
        ChangedArea = default;
        if (IsOnlyForCard)
            _pixels = [];
    }

    internal int CountPixels(int halvings) => Width * Height >> (2 * halvings);

    /// <summary>Where the card finds what lies at a point of the picture.</summary>
    internal Vector2 ToHome(Vector2 uv) => Place.Min + (uv * Place.Size);

    public void Dispose()
    {
        IsDisposed = true;
        OnCard?.Release();
    }

    private static uint[] CopyPixels(SKBitmap bitmap) => MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()).ToArray();
}
