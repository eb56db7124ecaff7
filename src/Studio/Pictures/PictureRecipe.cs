using Harborside.Engine;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// How one picture is made. Kinds of pictures say what decides their looks (<see cref="Describe"/>) and how they are drawn.
/// </summary>
public abstract record PictureRecipe(Category Category, string Name) : IStudioWork
{
    public string FileType => ".webp";

    /// <summary>Pictures are made at twice their size in the world, so that zooming in stays sharp.</summary>
    public float PixelsPerUnit { get; init; } = 2;

    /// <summary>Of the compression. Below 95, fine lines between strong colours smear.</summary>
    public int Quality { get; init; } = 95;

    /// <summary>Edges that keep their size when the picture is stretched.</summary>
    public Border? Border { get; init; }

    /// <summary>Whether every pixel counts: what is read by shaders, not seen by players.</summary>
    public bool IsExact { get; init; }

    /// <summary>Whether the game must know which part of the picture can be tapped.</summary>
    public bool CanBeTapped { get; init; }

    public string Fingerprint()
    {
        var fingerprint = new Fingerprint().Add(Quality).Add(PixelsPerUnit).Add(Border ?? default).Add(CanBeTapped);
        Describe(fingerprint);
        return fingerprint.ToString();
    }

    public AssetFacts Make(string file)
    {
        var frames = Draw();
        using var strip = Strip.Of(frames);
        using (var stream = File.Create(file))
            strip.Bitmap.PeekPixels().Encode(
                stream, new SKWebpEncoderOptions(IsExact ? SKWebpEncoderCompression.Lossless : SKWebpEncoderCompression.Lossy, Quality));
        foreach (var frame in frames) frame.Bitmap.Dispose();
        return new()
        {
            PixelsPerUnit = PixelsPerUnit,
            Pivot = [strip.Pivot.X, strip.Pivot.Y],
            Border = Border is { } b ? [b.Left, b.Bottom, b.Right, b.Top] : null,
            Frames = frames.Count > 1 ? frames.Count : 0,
            Marks = FindMarks(),
            Outline = CanBeTapped ? TapArea.Around(strip.Bitmap, strip.Bitmap.Width / frames.Count, strip.Pivot, PixelsPerUnit) : null,
        };
    }

    /// <summary>Adds all that decides how the picture turns out, and the version of what draws it.</summary>
    protected abstract void Describe(Fingerprint fingerprint);

    protected virtual PictureMark[]? FindMarks() => null;

    /// <summary>One picture, or the frames of an animation, with their pivots.</summary>
    protected abstract IReadOnlyList<Layer> Draw();
}

public readonly record struct Border(float Left, float Bottom, float Right, float Top)
{
    public Border(float all) : this(all, all, all, all) { }
}
