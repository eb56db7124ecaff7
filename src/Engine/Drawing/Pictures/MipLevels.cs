using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Chooses the mip level at which a picture is loaded. When the camera is far away, a smaller copy is sharp enough and needs less memory.
/// </summary>
internal static class MipLevels
{
    /// <summary>The smallest mip level: how often a picture is halved at most.</summary>
    public const int MaxMipLevel = 3;

    // Below this scale, the GPU uses the next mip level anyway.
    private static readonly float Half = MathF.Pow(2, GpuTexture.Sharpness - 0.5f);

    /// <param name="scale">How many pixels of the screen show one pixel of the picture, along one side.</param>
    public static int GetMipLevel(float scale) => scale > Half ? 0 : scale > Half / 2 ? 1 : scale > Half / 4 ? 2 : MaxMipLevel;

    /// <summary>Returns the size of a picture's pixels in a mesh of quads, along one side, where they are largest.</summary>
    public static float FindPixelSize(Texture texture, ReadOnlySpan<Vertex> quads)
    {
        var (largest, size) = (0f, new Vector2(texture.Width, texture.Height));
        for (var corner = 1; corner < quads.Length; corner++)
        {
            var pixels = (quads[corner].Uv - quads[corner - 1].Uv) * size;
            if (corner % 4 != 0 && pixels != Vector2.Zero)
                largest = MathF.Max(largest, (quads[corner].Position - quads[corner - 1].Position).Length() / pixels.Length());
        }
        return largest;
    }
}
