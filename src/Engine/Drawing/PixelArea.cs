namespace Harborside.Engine;

/// <summary>
/// A rectangle in pixels, counted from the upper left corner. <see cref="Right"/> and <see cref="Bottom"/> are exclusive.
/// </summary>
internal readonly record struct PixelArea(int Left, int Top, int Right, int Bottom)
{
    public bool IsEmpty => Right <= Left || Bottom <= Top;

    public int Width => Right - Left;

    public int Height => Bottom - Top;

    public bool Overlaps(PixelArea other) => Left < other.Right && Right > other.Left && Top < other.Bottom && Bottom > other.Top;

    public PixelArea Intersect(PixelArea other) =>
        new(Math.Max(Left, other.Left), Math.Max(Top, other.Top), Math.Min(Right, other.Right), Math.Min(Bottom, other.Bottom));

    public PixelArea Union(PixelArea other)
    {
        if (IsEmpty)
            return other;
        return other.IsEmpty
            ? this
            : new(Math.Min(Left, other.Left), Math.Min(Top, other.Top), Math.Max(Right, other.Right), Math.Max(Bottom, other.Bottom));
    }
}
