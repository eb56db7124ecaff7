namespace Harborside.Engine;

/// <summary>
/// The pages on the card that all pictures share: how many there are, and where each picture lies. They are one texture, so that a whole city is
/// drawn at once.
/// </summary>
internal sealed class PicturePages(GraphicsCard card, PictureFetcher fetcher)
{
    // A page has room for the largest picture, or for two of 1024 pixels and small ones beside them. With its smaller copies it takes 14 MB.
    public const int Width = 2560;
    public const int Height = 1100;

    public const int Most = 14;

    // Each smaller copy has a quarter of the pixels.
    private const long BytesOfPage = Width * Height * 4L * 21 / 16;

    // As much of their pages as pictures of all sizes can fill.
    private const float MostFilled = 0.8f;

    // Two hold the title, three also in a large window, six a small town beside it, the next a grown one. There are few steps, because all
    // pictures are copied each time.
    private static readonly int[] Steps = [2, 3, 6, 11, Most];

    private readonly Dictionary<Texture, PagePacker.Piece> _slots = [];
    private Texture? _texture;
    private Task? _memory;
    private int _pixelsOfMemory;
    private int _pixelsWithRoom;
    private bool _isOrdered;
    private bool _isNeededLater;

    /// <summary>Which places are free.</summary>
    public PagePacker Packer { get; private set; } = new(Width, Height, pages: 0);

    /// <summary>All pictures that are on the card.</summary>
    public Dictionary<Texture, PagePacker.Piece>.KeyCollection Pictures => _slots.Keys;

    public bool IsFull => Packer.Pages == Most;

    /// <summary>Whether memory for more pages is there, and it is known that they will be needed soon.</summary>
    public bool ShouldGrow => _isNeededLater && _memory is { IsCompleted: true };

    /// <summary>Whether memory for more pages is on its way. What arrives meanwhile waits for them.</summary>
    public bool IsGrowing => _memory is { IsCompleted: false };

    public bool Contains(Texture texture) => _slots.ContainsKey(texture);

    /// <summary>How many pixels the place of a picture has.</summary>
    public int CountPixels(Texture texture)
    {
        var slot = _slots[texture];
        return slot.Width * slot.Height;
    }

    /// <summary>Brings a picture to its place.</summary>
    public void Put(LoadedPicture picture, PagePacker.Piece slot)
    {
        var texture = picture.Texture;
        Free(texture);
        var pages = card.Prepare(_texture!);
        for (var level = 0; level < LoadedPicture.Levels; level++)
        {
            var (left, top) = (slot.Left >> level, slot.Top >> level);
            var area = new PixelArea(left, top, left + (slot.Width >> level), top + (slot.Height >> level));
            pages.Write<uint>(picture.GetLevel(level), area.Width, area, slot.Page, level);
        }
        (texture.Halvings, texture.Opaque) = (picture.Halvings, picture.Opaque);
        Show(texture, slot);
    }

    /// <summary>Brings a picture from a closed place to another one.</summary>
    public void Move(Texture texture, PagePacker.Piece slot)
    {
        card.Copy(_texture!, _texture!, [(_slots[texture], slot)]);
        Show(texture, slot);
    }

    /// <summary>Others can have its place. It is still seen there until they do.</summary>
    public void Free(Texture texture)
    {
        if (_slots.Remove(texture, out var slot))
            Packer.Free(slot);
    }

    public void Remove(IReadOnlyList<Texture> textures)
    {
        foreach (var texture in textures)
        {
            Free(texture);
            texture.Layer = -1;
        }
    }

    /// <summary>Removes a picture from a closed place, which is freed as a whole.</summary>
    public void Drop(Texture texture)
    {
        _slots.Remove(texture);
        texture.Layer = -1;
    }

    /// <summary>Forgets everything, because the card is no longer there.</summary>
    public void Clear()
    {
        foreach (var texture in _slots.Keys)
            texture.Layer = -1;
        _slots.Clear();
    }

    /// <summary>While pictures are decoded there is time to find memory for the pages that they will need.</summary>
    public void PrepareToGrow(Predicate<Texture> mustStay, int pixelsLater)
    {
        if (Packer.Pages == 0 || _memory != null)
            return;
        var pixels = CountPixels(mustStay);
        // All pages are only for what is really seen.
        _pixelsOfMemory = CountNeeded(pixels + pixelsLater) < Most ? pixels + pixelsLater : pixels;
        _isNeededLater = _pixelsOfMemory > pixels && _pixelsOfMemory > Packer.Pages * MostFilled * Width * Height;
        // About as many have had room before.
        if (_pixelsOfMemory < _pixelsWithRoom + (Width * Height / 2))
            return;
        var pages = CountNeeded(_pixelsOfMemory);
        if (pages > Packer.Pages)
            _memory = Machine.FindMemory(pages * BytesOfPage);
    }

    /// <summary>Says that there was no need for the memory that was found.</summary>
    public void StayAsTheyAre()
    {
        if (_memory != null)
            _pixelsWithRoom = _pixelsOfMemory;
        _memory = null;
    }

    /// <summary>
    /// Makes more pages, or puts those that are there in order. What must stay lies scattered among what needn't; put together it leaves more room
    /// for large pictures.
    /// </summary>
    public void Grow(Predicate<Texture> mustStay)
    {
        var pictures = _slots.OrderByDescending(slot => mustStay(slot.Key)).ThenByDescending(static slot => slot.Value.Width * slot.Value.Height).ToList();
        // More than was found would have to be found now. Whoever lacks room nevertheless grows again.
        var pages = CountNeeded(_memory == null ? CountPixels(mustStay) : _pixelsOfMemory);
        _isOrdered = pages == Packer.Pages;
        var (old, parts) = (_texture, new List<(PagePacker.Piece, PagePacker.Piece)>());
        Machine.ExpectLargePieces();
        Packer = new PagePacker(Width, Height, pages);
        _texture = new Texture(Width, Height, []) { Layers = pages, Levels = LoadedPicture.Levels };
        _slots.Clear();
        foreach (var (texture, slot) in pictures)
        {
            if (Packer.Take(slot.Width, slot.Height, texture) is { } place)
            {
                parts.Add((slot, place));
                Show(texture, place);
            }
            else
                texture.Layer = -1;
        }
        if (_memory != null)
            Machine.UseFoundMemory(() => card.Prepare(_texture));
        _memory = null;
        if (old == null)
            return;
        card.Copy(old, _texture, parts);
        old.Dispose();
    }

    // What must stay or is on its way.
    private int CountPixels(Predicate<Texture> mustStay)
    {
        var pixels = fetcher.CountExpectedPixels();
        foreach (var (texture, slot) in _slots)
            pixels += mustStay(texture) && !fetcher.IsExpected(texture) ? slot.Width * slot.Height : 0;
        return pixels;
    }

    // As many as have room for them. When those that are there should do, they are only put in order, once.
    private int CountNeeded(int pixels)
    {
        var least = Math.Max(_isOrdered ? Packer.Pages + 1 : Packer.Pages, pixels / (MostFilled * Width * Height));
        return Array.Find(Steps, step => step >= Math.Min(least, Most));
    }

    // Says where it is from now on.
    private void Show(Texture texture, PagePacker.Piece slot)
    {
        var (width, height) = (texture.Width / (float)(Width << texture.Halvings), texture.Height / (float)(Height << texture.Halvings));
        var (left, top) = ((slot.Left + LoadedPicture.Border) / (float)Width, (slot.Top + LoadedPicture.Border) / (float)Height);
        texture.Place = new Rect(left, 1 - top - height, width, height);
        (texture.Home, texture.Layer) = (_texture!, slot.Page);
        _slots[texture] = slot;
    }
}
