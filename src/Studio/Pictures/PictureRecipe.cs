using Harborside.Engine;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Describes how a picture is made. Subclasses determine its fingerprint (<see cref="Describe"/>) and draw it.</summary>
public abstract record PictureRecipe(Category Category, string Name) : IStudioWork
{
    public string FileType => ".webp";

    /// <summary>Pictures have twice the resolution of the world, so that they are sharp when zoomed in.</summary>
    public float PixelsPerUnit { get; init; } = 2;

    /// <summary>Of the WebP compression. Below 95, fine lines between strong colours are smeared.</summary>
    public int Quality { get; init; } = 95;

    /// <summary>
    /// The least distances from the pivot to the edges of the picture, in pixels. Pictures with the same canvas can be laid over each other,
    /// and with 0 below, the pivot is at the bottom, as in the packs of events.
    /// </summary>
    public (int Sides, int Above, int Below)? Canvas { get; init; }

    /// <summary>Whether the pixels must be stored exactly, because a shader reads them as numbers.</summary>
    public bool IsExact { get; init; }

    /// <summary>Whether the game needs the polygon that can be clicked.</summary>
    public bool CanBeTapped { get; init; }

    public string Fingerprint()
    {
        var fingerprint = new Fingerprint().Add(Quality).Add(PixelsPerUnit).Add(CanBeTapped);
        if (Canvas is var (sides, above, below)) fingerprint.Add(sides).Add(above).Add(below);
        Describe(fingerprint);
        return fingerprint.ToString();
    }

    public AssetMetadata Make(string file)
    {
        var frames = Draw();
        using var strip = FrameStrip.Of(frames, Canvas);
        using (var stream = File.Create(file))
            strip.Bitmap.PeekPixels().Encode(
                stream, new SKWebpEncoderOptions(IsExact ? SKWebpEncoderCompression.Lossless : SKWebpEncoderCompression.Lossy, Quality));
        foreach (var frame in frames) frame.Bitmap.Dispose();
        return new()
        {
            PixelsPerUnit = PixelsPerUnit,
            Pivot = [strip.Pivot.X, strip.Pivot.Y],
            Frames = frames.Count > 1 ? frames.Count : 0,
            Marks = FindMarks(),
            Outline = CanBeTapped ? TapArea.Around(strip.Bitmap, strip.Bitmap.Width / frames.Count, strip.Pivot, PixelsPerUnit) : null,
        };
    }

    /// <summary>Adds everything that determines the picture to the fingerprint, including the version of the code that draws it.</summary>
    protected abstract void Describe(Fingerprint fingerprint);

    protected virtual PictureMark[]? FindMarks() => null;

    /// <summary>Draws the picture or the frames of an animation.</summary>
    protected abstract IReadOnlyList<Layer> Draw();
}
