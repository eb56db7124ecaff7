using SkiaSharp;

namespace Harborside.Engine;

/// <summary>The pixels that a picture is cut from, and the part of them that is the picture.</summary>
internal sealed record PictureOrigin(PictureSource Source, PixelArea Area);

/// <summary>Encoded pixels on the disk: a file, or a part of a larger one.</summary>
/// <param name="file">Where they lie.</param>
/// <param name="offset">Where in it they begin.</param>
/// <param name="length">How many bytes they are; none: all of them.</param>
/// <param name="smallLength">How many bytes of a small copy follow, as packs have it.</param>
internal sealed class PictureSource(ProgramFile file, long offset = 0, int? length = null, int smallLength = 0)
{
    private readonly List<Texture> _textures = [];
    private Task<SKBitmap?>? _early;

    public string File => file.Path;

    /// <summary>Everything that is cut from these pixels. It is fetched together, so that no frame of an animation comes late.</summary>
    public IReadOnlyList<Texture> Textures => _textures;

    /// <summary>A part of the pixels that comes to the card when it is first drawn.</summary>
    public Texture Cut(PixelArea area)
    {
        var texture = new Texture(area.Width, area.Height, []) { Origin = new PictureOrigin(this, area), Layer = -1 };
        _textures.Add(texture);
        return texture;
    }

    /// <summary>How often its pixels are halved already in the bytes that are read for a copy that is halved that often.</summary>
    public int FindHalvings(int wanted) => smallLength > 0 && wanted >= PicturePack.SmallHalvings ? PicturePack.SmallHalvings : 0;

    /// <summary>Decodes them now, on another core, for the one who will ask first.</summary>
    public void DecodeAhead() => _early = Task.Run(() => DecodeNow(isSmall: false));

    /// <summary>The pixels, or null when the bytes are no whole picture.</summary>
    /// <param name="isSmall">Whether the small copy will do, which must be there.</param>
    public SKBitmap? Decode(bool isSmall) =>
        !isSmall && Interlocked.Exchange(ref _early, null) is { } early ? early.GetAwaiter().GetResult() : DecodeNow(isSmall);

    private SKBitmap? DecodeNow(bool isSmall)
    {
        using var data = Read(isSmall);
        return PictureFile.Decode(data);
    }

    /// <summary>Reads them beside the managed heap, which keeps the room of large arrays for long.</summary>
    /// <param name="isSmall">Whether the small copy will do, which must be there.</param>
    public unsafe SKData Read(bool isSmall = false)
    {
        var data = SKData.Create(isSmall ? smallLength : length ?? file.Length);
        try
        {
            file.Read(new Span<byte>((void*)data.Data, (int)data.Size), isSmall ? offset + length!.Value : offset);
            return data;
        }
        catch
        {
            data.Dispose();
            throw;
        }
    }
}
