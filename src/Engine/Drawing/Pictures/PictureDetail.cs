using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// How sharp a picture must be. What is seen from afar is shown by its smaller copies, so the large ones needn't be there.
/// </summary>
internal static class PictureDetail
{
    /// <summary>How often a picture is halved at most.</summary>
    public const int MostHalvings = 3;

    // Below this scale the card shows the smaller copy anyway.
    private static readonly float Half = MathF.Pow(2, CardTexture.Sharpness - 0.5f);

    /// <param name="scale">How many pixels of the screen show a pixel of the picture, in length.</param>
    public static int FindHalvings(float scale) => scale > Half ? 0 : scale > Half / 2 ? 1 : scale > Half / 4 ? 2 : MostHalvings;

    /// <summary>How large the pixels of a picture are in a mesh of quads, in length, where they are largest.</summary>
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
