namespace Harborside.Engine;

/// <summary>
/// Allocates and frees parts of the pages of a texture atlas. The rest of a page beside a picture is cut in two, so that the larger part
/// stays whole. Free parts are merged again in the reverse order.
/// </summary>
internal sealed class PagePacker
{
    private readonly Piece[] _pages;
    private readonly HashSet<Piece> _free;

    public PagePacker(int width, int height, int pages)
    {
        _pages = [.. Enumerable.Range(0, pages).Select(page => new Piece(page, 0, 0, width, height))];
        _free = [.. _pages];
    }

    public int Pages => _pages.Length;

    public Piece? Take(int width, int height, Texture picture)
    {
        Piece? best = null;
        foreach (var piece in _free)
        {
            if (piece.CanHold(width, height) && (best == null || Waste(piece).CompareTo(Waste(best)) < 0))
                best = piece;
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
        (bool, int, int, int) Waste(Piece piece) =>
            (piece.Whole == null, Math.Min(piece.Width - width, piece.Height - height), piece.Width * piece.Height, piece.Page);
    }

    public void Free(Piece piece)
    {
        (piece.Picture, piece.Parts, piece.IsClosed) = (null, null, false);
        while (piece.Whole is { Parts: var (first, second) } whole && _free.Remove(piece == first ? second : first))
        {
            whole.Parts = null;
            piece = whole;
        }
        _free.Add(piece);
    }

    /// <summary>Finds the pictures to evict for a new one, in the area whose most recently drawn picture was drawn longest ago.</summary>
    /// <returns>An empty list if there is no such area.</returns>
    public IReadOnlyList<Texture> FindOldest(int width, int height, Predicate<Texture> mustStay)
    {
        var (oldest, region) = (long.MaxValue, (Piece?)null);
        foreach (var page in _pages)
            FindYoungest(page);
        return region == null ? [] : [.. GetParts(region).Select(static part => part.Picture).OfType<Texture>()];

        long FindYoungest(Piece piece)
        {
            if (piece.IsClosed)
                return long.MaxValue;
            var youngest = piece.Parts is var (first, second) ? Math.Max(FindYoungest(first), FindYoungest(second)) : FindAge(piece);
            if (youngest < oldest && piece.CanHold(width, height))
                (oldest, region) = (youngest, piece);
            return youngest;
        }

        long FindAge(Piece piece) => piece.Picture is { } picture
            ? mustStay(picture) ? long.MaxValue : picture.WantedInFrame
            : _free.Contains(piece) ? long.MinValue : long.MaxValue;
    }

    /// <summary>
    /// Finds the area for a new picture that is easiest to clear: that in which smaller pictures that must stay cover the fewest pixels.
    /// </summary>
    public Piece? FindEmptiest(int width, int height, Predicate<Texture> mustStay)
    {
        var (least, region) = (double.PositiveInfinity, (Piece?)null);
        foreach (var page in _pages)
            CountPixels(page);
        return region;

        double CountPixels(Piece piece)
        {
            if (piece.IsClosed)
                return double.PositiveInfinity;
            var pixels = piece.Parts is var (first, second) ? CountPixels(first) + CountPixels(second) : CountOwn(piece);
            if (pixels < least && piece.CanHold(width, height))
                (least, region) = (pixels, piece);
            return pixels;
        }

        double CountOwn(Piece piece)
        {
            var pixels = piece.Width * piece.Height;
            return piece.Picture == null ? _free.Contains(piece) ? 0 : double.PositiveInfinity
                : !mustStay(piece.Picture) ? 0
                : pixels < width * height ? pixels : double.PositiveInfinity;
        }
    }

    /// <summary>Excludes an area from allocation until it is freed or opened again.</summary>
    /// <returns>The parts that it consists of, with their pictures.</returns>
    public IReadOnlyList<Piece> Close(Piece region)
    {
        var parts = GetParts(region).ToList();
        _free.ExceptWith(parts);
        region.IsClosed = true;
        return parts;
    }

    /// <summary>Makes a closed area available again. Some of its parts may have lost their pictures meanwhile.</summary>
    public void Open(Piece region, IReadOnlyList<Piece> parts)
    {
        region.IsClosed = false;
        foreach (var part in parts.Where(static part => part.Picture == null))
            Free(part);
    }

    private static IEnumerable<Piece> GetParts(Piece piece) =>
        piece.Parts is var (first, second) ? GetParts(first).Concat(GetParts(second)) : [piece];

    // Returns the upper left part, or the whole piece if nothing is left over.
    private Piece Cut(Piece piece, int width, int height)
    {
        if (piece.Width == width && piece.Height == height)
            return piece;
        var (page, left, top) = (piece.Page, piece.Left, piece.Top);
        var rest = piece.Height > height
            ? new Piece(page, left, top + height, piece.Width, piece.Height - height, piece)
            : new Piece(page, left + width, top, piece.Width - width, piece.Height, piece);
        var part = new Piece(page, left, top, width, height, piece);
        piece.Parts = (part, rest);
        _free.Add(rest);
        return part;
    }

    /// <summary>A rectangle of a page, counted from the upper left corner: free, filled with a picture, or cut in two.</summary>
    internal sealed class Piece(int page, int left, int top, int width, int height, Piece? whole = null)
    {
        public int Page => page;

        public int Left => left;

        public int Top => top;

        public int Width => width;

        public int Height => height;

        /// <summary>The piece from which it was cut; null for a whole page.</summary>
        public Piece? Whole => whole;

        public (Piece First, Piece Second)? Parts { get; set; }

        public Texture? Picture { get; set; }

        public bool IsClosed { get; set; }

        public bool CanHold(int wantedWidth, int wantedHeight) => width >= wantedWidth && height >= wantedHeight;
    }
}
