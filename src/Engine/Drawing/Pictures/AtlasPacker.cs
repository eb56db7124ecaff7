namespace Harborside.Engine;

/// <summary>
/// Allocates and frees parts of the pages of a texture atlas. The rest of a page beside a picture is cut in two, so that the larger part
/// stays whole. Free parts are merged again in the reverse order.
/// </summary>
internal sealed class AtlasPacker
{
    private readonly AtlasRegion[] _pages;
    private readonly HashSet<AtlasRegion> _free;

    public AtlasPacker(int width, int height, int pages)
    {
        _pages = [.. Enumerable.Range(0, pages).Select(page => new AtlasRegion(page, 0, 0, width, height))];
        _free = [.. _pages];
    }

    public int Pages => _pages.Length;

    public AtlasRegion? Allocate(int width, int height, Texture picture)
    {
        AtlasRegion? best = null;
        foreach (var region in _free)
        {
            if (region.CanHold(width, height) && (best == null || Waste(region).CompareTo(Waste(best)) < 0))
                best = region;
        }
        if (best == null)
            return null;
        _free.Remove(best);
        if (best.Width - width < best.Height - height)
            best = Cut(Cut(best, best.Width, height), width, height);
        else
            best = Cut(Cut(best, width, best.Height), width, height);
        best.Picture = picture;
        return best;

        // Empty pages are used last, because large pictures need them. Otherwise, the part that leaves the narrowest strip is best.
        (bool, int, int, int) Waste(AtlasRegion region) =>
            (region.Parent == null, Math.Min(region.Width - width, region.Height - height), region.Width * region.Height, region.Page);
    }

    public void Free(AtlasRegion region)
    {
        region.Picture = null;
        region.Parts = null;
        region.IsClosed = false;
        while (region.Parent is { Parts: var (first, second) } whole && _free.Remove(region == first ? second : first))
        {
            whole.Parts = null;
            region = whole;
        }
        _free.Add(region);
    }

    /// <summary>Finds the pictures to evict for a new one, in the area whose most recently drawn picture was drawn longest ago.</summary>
    /// <returns>An empty list if there is no such area.</returns>
    public IReadOnlyList<Texture> FindLeastRecentlyUsed(int width, int height, Predicate<Texture> mustStay)
    {
        var (oldest, found) = (long.MaxValue, (AtlasRegion?)null);
        foreach (var page in _pages)
            FindYoungest(page);
        return found == null ? [] : [.. GetParts(found).Select(static part => part.Picture).OfType<Texture>()];

        long FindYoungest(AtlasRegion region)
        {
            if (region.IsClosed)
                return long.MaxValue;
            var youngest = region.Parts is var (first, second) ? Math.Max(FindYoungest(first), FindYoungest(second)) : FindAge(region);
            if (youngest < oldest && region.CanHold(width, height))
                (oldest, found) = (youngest, region);
            return youngest;
        }

        long FindAge(AtlasRegion region) => region.Picture is { } picture
            ? mustStay(picture) ? long.MaxValue : picture.LastUsedFrame
            : _free.Contains(region) ? long.MinValue : long.MaxValue;
    }

    /// <summary>
    /// Finds the area for a new picture that is easiest to clear: that in which smaller pictures that must stay cover the fewest pixels.
    /// </summary>
    public AtlasRegion? FindEmptiest(int width, int height, Predicate<Texture> mustStay)
    {
        var (least, found) = (double.PositiveInfinity, (AtlasRegion?)null);
        foreach (var page in _pages)
            CountPixels(page);
        return found;

        double CountPixels(AtlasRegion region)
        {
            if (region.IsClosed)
                return double.PositiveInfinity;
            var pixels = region.Parts is var (first, second) ? CountPixels(first) + CountPixels(second) : CountOwn(region);
            if (pixels < least && region.CanHold(width, height))
                (least, found) = (pixels, region);
            return pixels;
        }

        double CountOwn(AtlasRegion region)
        {
            var pixels = region.Width * region.Height;
            return region.Picture == null ? _free.Contains(region) ? 0 : double.PositiveInfinity
                : !mustStay(region.Picture) ? 0
                : pixels < width * height ? pixels : double.PositiveInfinity;
        }
    }

    /// <summary>Excludes an area from allocation until it is freed or opened again.</summary>
    /// <returns>The parts that it consists of, with their pictures.</returns>
    public IReadOnlyList<AtlasRegion> Close(AtlasRegion region)
    {
        var parts = GetParts(region).ToList();
        _free.ExceptWith(parts);
        region.IsClosed = true;
        return parts;
    }

    /// <summary>Makes a closed area available again. Some of its parts may have lost their pictures meanwhile.</summary>
    public void Open(AtlasRegion region, IReadOnlyList<AtlasRegion> parts)
    {
        region.IsClosed = false;
        foreach (var part in parts.Where(static part => part.Picture == null))
            Free(part);
    }

    private static IEnumerable<AtlasRegion> GetParts(AtlasRegion region) =>
        region.Parts is var (first, second) ? GetParts(first).Concat(GetParts(second)) : [region];

    // Returns the upper left part, or the whole region if nothing is left over.
    private AtlasRegion Cut(AtlasRegion region, int width, int height)
    {
        if (region.Width == width && region.Height == height)
            return region;
        var page = region.Page;
        var left = region.Left;
        var top = region.Top;
        var rest = region.Height > height
            ? new AtlasRegion(page, left, top + height, region.Width, region.Height - height, region)
            : new AtlasRegion(page, left + width, top, region.Width - width, region.Height, region);
        var part = new AtlasRegion(page, left, top, width, height, region);
        region.Parts = (part, rest);
        _free.Add(rest);
        return part;
    }

    /// <summary>A rectangle of a page, counted from the upper left corner: free, filled with a picture, or cut in two.</summary>
    internal sealed class AtlasRegion(int page, int left, int top, int width, int height, AtlasRegion? whole = null)
    {
        public int Page => page;

        public int Left => left;

        public int Top => top;

        public int Width => width;

        public int Height => height;

        /// <summary>The region from which this region was cut; null for a whole page.</summary>
        public AtlasRegion? Parent => whole;

        public (AtlasRegion First, AtlasRegion Second)? Parts { get; set; }

        public Texture? Picture { get; set; }

        public bool IsClosed { get; set; }

        public bool CanHold(int wantedWidth, int wantedHeight) => width >= wantedWidth && height >= wantedHeight;
    }
}
