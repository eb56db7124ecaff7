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
        foreach (var atlasRegion in _free)
        {
            if (atlasRegion.CanHold(width, height) && (best == null || Waste(atlasRegion).CompareTo(Waste(best)) < 0))
                best = atlasRegion;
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
        (bool, int, int, int) Waste(AtlasRegion atlasRegion) =>
            (atlasRegion.Parent == null, Math.Min(atlasRegion.Width - width, atlasRegion.Height - height), atlasRegion.Width * atlasRegion.Height, atlasRegion.Page);
    }

    public void Free(AtlasRegion atlasRegion)
    {
        (atlasRegion.Picture, atlasRegion.Parts, atlasRegion.IsClosed) = (null, null, false);
        while (atlasRegion.Parent is { Parts: var (first, second) } whole && _free.Remove(atlasRegion == first ? second : first))
        {
            whole.Parts = null;
            atlasRegion = whole;
        }
        _free.Add(atlasRegion);
    }

    /// <summary>Finds the pictures to evict for a new one, in the area whose most recently drawn picture was drawn longest ago.</summary>
    /// <returns>An empty list if there is no such area.</returns>
    public IReadOnlyList<Texture> FindLeastRecentlyUsed(int width, int height, Predicate<Texture> mustStay)
    {
        var (oldest, region) = (long.MaxValue, (AtlasRegion?)null);
        foreach (var page in _pages)
            FindYoungest(page);
        return region == null ? [] : [.. GetParts(region).Select(static part => part.Picture).OfType<Texture>()];

        long FindYoungest(AtlasRegion atlasRegion)
        {
            if (atlasRegion.IsClosed)
                return long.MaxValue;
            var youngest = atlasRegion.Parts is var (first, second) ? Math.Max(FindYoungest(first), FindYoungest(second)) : FindAge(atlasRegion);
            if (youngest < oldest && atlasRegion.CanHold(width, height))
                (oldest, region) = (youngest, atlasRegion);
            return youngest;
        }

        long FindAge(AtlasRegion atlasRegion) => atlasRegion.Picture is { } picture
            ? mustStay(picture) ? long.MaxValue : picture.LastUsedFrame
            : _free.Contains(atlasRegion) ? long.MinValue : long.MaxValue;
    }

    /// <summary>
    /// Finds the area for a new picture that is easiest to clear: that in which smaller pictures that must stay cover the fewest pixels.
    /// </summary>
    public AtlasRegion? FindEmptiest(int width, int height, Predicate<Texture> mustStay)
    {
        var (least, region) = (double.PositiveInfinity, (AtlasRegion?)null);
        foreach (var page in _pages)
            CountPixels(page);
        return region;

        double CountPixels(AtlasRegion atlasRegion)
        {
            if (atlasRegion.IsClosed)
                return double.PositiveInfinity;
            var pixels = atlasRegion.Parts is var (first, second) ? CountPixels(first) + CountPixels(second) : CountOwn(atlasRegion);
            if (pixels < least && atlasRegion.CanHold(width, height))
                (least, region) = (pixels, atlasRegion);
            return pixels;
        }

        double CountOwn(AtlasRegion atlasRegion)
        {
            var pixels = atlasRegion.Width * atlasRegion.Height;
            return atlasRegion.Picture == null ? _free.Contains(atlasRegion) ? 0 : double.PositiveInfinity
                : !mustStay(atlasRegion.Picture) ? 0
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

    private static IEnumerable<AtlasRegion> GetParts(AtlasRegion atlasRegion) =>
        atlasRegion.Parts is var (first, second) ? GetParts(first).Concat(GetParts(second)) : [atlasRegion];

    // Returns the upper left part, or the whole piece if nothing is left over.
    private AtlasRegion Cut(AtlasRegion atlasRegion, int width, int height)
    {
        if (atlasRegion.Width == width && atlasRegion.Height == height)
            return atlasRegion;
        var (page, left, top) = (atlasRegion.Page, atlasRegion.Left, atlasRegion.Top);
        var rest = atlasRegion.Height > height
            ? new AtlasRegion(page, left, top + height, atlasRegion.Width, atlasRegion.Height - height, atlasRegion)
            : new AtlasRegion(page, left + width, top, atlasRegion.Width - width, atlasRegion.Height, atlasRegion);
        var part = new AtlasRegion(page, left, top, width, height, atlasRegion);
        atlasRegion.Parts = (part, rest);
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

        /// <summary>The piece from which it was cut; null for a whole page.</summary>
        public AtlasRegion? Parent => whole;

        public (AtlasRegion First, AtlasRegion Second)? Parts { get; set; }

        public Texture? Picture { get; set; }

        public bool IsClosed { get; set; }

        public bool CanHold(int wantedWidth, int wantedHeight) => width >= wantedWidth && height >= wantedHeight;
    }
}
