using SkiaSharp;

namespace Harborside.Engine;

/// <summary>Decodes PNG, JPEG and WebP.</summary>
internal static class ImageDecoder
{
    // A file of a few bytes can claim to be a picture that no memory can hold.
    public const long MaxPixels = 1 << 26;

    /// <summary>
    /// Decodes a picture to the pixel format of textures. Returns null if the bytes are no complete picture, or if it has too many pixels.
    /// </summary>
    public static SKBitmap? Decode(ReadOnlySpan<byte> bytes, long mostPixels = MaxPixels)
    {
        using var data = SKData.CreateCopy(bytes);
        return Decode(data, mostPixels);
    }

    /// <inheritdoc cref="Decode(ReadOnlySpan{byte}, long)"/>
    public static SKBitmap? Decode(SKData data, long mostPixels = MaxPixels)
    {
        using var codec = SKCodec.Create(data);
        if (codec == null || (long)codec.Info.Width * codec.Info.Height > mostPixels)
            return null;
        var bitmap = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) == SKCodecResult.Success)
            return bitmap;
        bitmap.Dispose();
        return null;
    }
}
