using SkiaSharp;

namespace Harborside.Engine;

/// <summary>The encoded picture that contains a texture's pixels, and the part of it that belongs to the texture.</summary>
internal sealed record PictureOrigin(PictureSource Source, PixelArea Area);

/// <summary>An encoded picture on the disk: a file, or a part of one.</summary>
/// <param name="file">The file that contains it.</param>
/// <param name="offset">Where in the file the picture begins, in bytes.</param>
/// <param name="length">Its number of bytes; null for the whole file.</param>
/// <param name="smallLength">The number of bytes of a smaller copy that follows, see <see cref="PackedPicture.SmallLength"/>.</param>
internal sealed class PictureSource(ProgramFile file, long offset = 0, int? length = null, int smallLength = 0)
{
    private readonly List<Texture> _textures = [];
    private Task<SKBitmap?>? _decoding;

    public string File => file.Path;

    /// <summary>
    /// All textures that are cut from this picture. They are loaded together, so that no frame of an animation is missing.
    /// </summary>
    public IReadOnlyList<Texture> Textures => _textures;

    /// <summary>Creates a texture for a part of the picture. Its pixels are loaded when it is first drawn.</summary>
    public Texture Cut(PixelArea area)
    {
        var texture = new Texture(area.Width, area.Height, []) { Origin = new PictureOrigin(this, area), Layer = -1 };
        _textures.Add(texture);
        return texture;
    }

    /// <summary>
    /// Returns the mip level of the copy to decode for a wanted one: that of the small copy if it is sharp enough, otherwise 0.
    /// </summary>
    public int GetStoredMipLevel(int wanted) => smallLength > 0 && wanted >= PicturePack.SmallMipLevel ? PicturePack.SmallMipLevel : 0;

    /// <summary>Starts decoding on a worker thread. The next call of <see cref="Decode"/> gets the result.</summary>
    public void StartDecoding() => _decoding = Task.Run(() => DecodeNow(isSmall: false));

    /// <summary>Returns the pixels, or null if the bytes are no complete picture.</summary>
    /// <param name="isSmall">Whether to decode the small copy, which must exist.</param>
    public SKBitmap? Decode(bool isSmall) =>
        !isSmall && Interlocked.Exchange(ref _decoding, null) is { } early ? early.GetAwaiter().GetResult() : DecodeNow(isSmall);

    private SKBitmap? DecodeNow(bool isSmall)
    {
        using var data = Read(isSmall);
        return ImageDecoder.Decode(data);
    }

    /// <summary>
    /// Reads the encoded bytes into unmanaged memory, because the managed heap keeps the memory of large arrays for long.
    /// </summary>
    /// <param name="isSmall">Whether to read the small copy, which must exist.</param>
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
