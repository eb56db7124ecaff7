using SkiaSharp;

namespace Harborside.Engine;

/// <summary>Reads PNG, JPEG and WebP.</summary>
internal static class PictureFile
{
    /// <summary>The pixels as textures keep them, or null when the bytes are no whole picture.</summary>
    public static SKBitmap? Decode(ReadOnlySpan<byte> bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec == null)
            return null;
        var bitmap = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) == SKCodecResult.Success)
            return bitmap;
        bitmap.Dispose();
        return null;
    }
}
