using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// The pictures from files that are on the graphics card. What is drawn for the first time is fetched in the background and appears
/// some frames later; what was not drawn for longest makes room. What is seen from afar comes as a smaller copy. All of them together never
/// take more than a fixed amount of memory.
/// </summary>
internal sealed class PictureStore(GraphicsCard card)
{
    // A page has room for the largest picture, or for two of 1024 pixels and small ones beside them. With its smaller copies it takes 14 MB.
    private const int PageWidth = 2560;
    private const int PageHeight = 1100;

    private const int MostPages = 14;

    // Each smaller copy has a quarter of the pixels.
    private const long BytesOfPage = PageWidth * PageHeight * 4L * 21 / 16;

    // Two hold the title, five also in a large window, the next a grown town. There are few steps, because all pictures are copied each time.
    private static readonly int[] PageSteps = [2, 3, 5, 11, MostPages];

    // As much of their pages as pictures of all sizes can fill.
    private const float MostFilled = 0.8f;

    private static readonly int SourcesAtOnce = Math.Max(2, Environment.ProcessorCount - 1);

    // What a frame brings over at least, because the first picture may have to wait for the card; more while there is time.
    private const int PixelsPerFrame = 1 << 20;
    private static readonly TimeSpan TimePerFrame = TimeSpan.FromMilliseconds(6);

    // Decoded pictures that wait for the card take memory. This is more than all cores read in a frame.
    private const int MostPixelsUnderway = 1 << 23;

    private static readonly TimeSpan TimeUntilRest = TimeSpan.FromSeconds(0.5);

    // Whether everything fits shows only after a while.
    private const int FramesBetweenChanges = 60;
    private const float LeastSharpness = 1 / 8f;

    private readonly Texture _placeholder = Texture.FromPixels(64, 64, Placeholder.Paint(64, 64));
    private readonly Dictionary<Texture, PagePacker.Piece> _slots = [];
    private readonly HashSet<Texture> _expected = [];
    private readonly List<Texture> _wanted = [];
    private readonly ConcurrentQueue<LoadedPicture> _arrived = new();
    private readonly SemaphoreSlim _turns = new(SourcesAtOnce);
    private PagePacker _packer = new(PageWidth, PageHeight, pages: 0);
    private Texture? _pages;
    private long _begin;
    private long _nextChange;
    private long _lastWork;
    private int _pixelsUnderway;
    private Task? _memory;
    private bool _isOrdered;

    /// <summary>Below 1 where more is seen at once than there is room for: everything in the world is less sharp then.</summary>
    public float Sharpness { get; private set; } = 1;

    /// <summary>Asks for pictures that are not there. They arrive in one of the next frames.</summary>
    public void Request(IReadOnlyList<Texture> textures)
    {
        for (var index = 0; index < textures.Count; index++)
        {
            var texture = textures[index];
            for (var number = 0; number < texture.Origin?.Source.Textures.Count; number++)
            {
                var part = texture.Origin.Source.Textures[number];
                part.Want(texture.WantedInFrame, texture.WantedHalvings);
                if (!part.IsSharp && _expected.Add(part))
                    _wanted.Add(part);
            }
        }
    }

    /// <summary>Brings what arrived to the card, as much as fits into a frame, and sends for what is wanted.</summary>
    public void Update(long frame)
    {
        BringOver(frame);
        if (_pixelsUnderway > 0)
        {
            _lastWork = Stopwatch.GetTimestamp();
        }
        else if (_lastWork != 0 && Stopwatch.GetElapsedTime(_lastWork) > TimeUntilRest)
        {
            (_lastWork, _memory) = (0, null);
            _ = Task.Run(Machine.ReturnMemory);
        }
        if (Sharpness < 1)
            MakeSmaller(frame);
        if (_wanted.Count > 0)
            SendForWanted();
    }

    /// <summary>What isn't drawn from this frame on makes room before there are more pages.</summary>
    public void BeginPlace(long frame) => _begin = frame;

    /// <summary>Forgets everything, because the card is no longer there.</summary>
    public void Clear()
    {
        foreach (var texture in _slots.Keys.Concat(_expected))
            texture.Layer = -1;
        _slots.Clear();
    }

    private void SendForWanted()
    {
        PrepareToGrow();
        HashSet<PictureSource> sources = [];

        // Small ones first: a button is there at once, also while a whole island comes.
        foreach (var source in _wanted.GroupBy(texture => texture.Origin!.Source).OrderBy(CountPixels).TakeWhile(_ => _pixelsUnderway < MostPixelsUnderway))
        {
            sources.Add(source.Key);
            _pixelsUnderway += CountPixels(source);
            _ = Load(source.Key, [.. source], source.Min(texture => texture.WantedHalvings));
        }
        _wanted.RemoveAll(texture => sources.Contains(texture.Origin!.Source));
    }

    // While the pictures are decoded there is time to find room for more pages.
    private void PrepareToGrow()
    {
        if (_packer.Pages == 0 || _memory != null)
            return;
        var pages = CountPages(texture => texture.WantedInFrame >= _begin);
        if (pages > _packer.Pages)
            _memory = Machine.FindMemory(pages * BytesOfPage);
    }

    private static int CountPixels(IGrouping<PictureSource, Texture> textures)
    {
        var halvings = textures.Min(texture => texture.WantedHalvings);
        return textures.Sum(texture => CountPixels(texture, halvings));
    }

    // As many as are decoded for it.
    private static int CountPixels(Texture texture, int halvings) =>
        texture.Width * texture.Height >> (2 * texture.Origin!.Source.FindHalvings(halvings));

    private void BringOver(long frame)
    {
        if (_memory is { IsCompleted: false })
            return;
        var start = Stopwatch.GetTimestamp();
        var pixels = 0;
        for (var left = _arrived.Count; left > 0 && (pixels < PixelsPerFrame || Stopwatch.GetElapsedTime(start) < TimePerFrame); left--)
        {
            if (!_arrived.TryDequeue(out var picture))
                return;
            if (!picture.HasWaited)
                _pixelsUnderway -= CountPixels(picture.Texture, picture.Halvings);
            var isPlaced = TryPlace(picture, frame);
            if (!isPlaced && picture.Halvings >= picture.Texture.WantedHalvings)
            {
                picture.HasWaited = true;
                _arrived.Enqueue(picture);
                continue;
            }
            if (isPlaced)
                pixels += picture.Width * picture.Height;
            else
                // By now a smaller copy is enough. Whoever still wants it asks again.
                _expected.Remove(picture.Texture);
            picture.Release();
        }
    }

    // Sends for smaller copies of what is seen, until there is room for sharp ones again.
    private void MakeSmaller(long frame)
    {
        var seen = 0L;
        foreach (var (texture, slot) in _slots)
        {
            if (texture.WantedInFrame < frame - 1)
                continue;
            seen += slot.Width * slot.Height;
            if (texture.Halvings < texture.WantedHalvings && _expected.Add(texture))
                _wanted.Add(texture);
        }
        if (frame >= _nextChange && seen * 5 < (long)PageWidth * PageHeight * MostPages)
            (Sharpness, _nextChange) = (Sharpness * 2, frame + FramesBetweenChanges);
    }

    private async Task Load(PictureSource source, Texture[] textures, int halvings)
    {
        await _turns.WaitAsync().ConfigureAwait(false);
        try
        {
            await Task.Run(() => Read(source, textures, halvings)).ConfigureAwait(false);
        }
        finally
        {
            _turns.Release();
        }
    }

    private void Read(PictureSource source, Texture[] textures, int halvings)
    {
        var before = source.FindHalvings(halvings);
        try
        {
            using var bitmap = source.Decode(isSmall: before > 0)
                ?? throw new InvalidDataException("It is no PNG, JPEG or WebP picture.");
            var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
            foreach (var texture in textures)
            {
                var area = before > 0 ? new PixelArea(0, 0, bitmap.Width, bitmap.Height) : texture.Origin!.Area;
                _arrived.Enqueue(new LoadedPicture(texture, pixels, bitmap.Width, area, halvings - before, before));
            }
        }
        catch (Exception exception)
        {
            Log.Error($"[Pictures] {source.File} can't be shown: {exception.Message}");
            foreach (var texture in textures)
            {
                var area = new PixelArea(0, 0, texture.Width, texture.Height);
                _arrived.Enqueue(new LoadedPicture(texture, Placeholder.Paint(texture.Width, texture.Height), texture.Width, area, halvings));
            }
        }
    }

    /// <summary>Returns whether there is room for it now.</summary>
    private bool TryPlace(LoadedPicture picture, long frame)
    {
        var texture = picture.Texture;
        if (picture.Width > PageWidth || picture.Height > PageHeight)
        {
            Log.Error($"[Pictures] {texture.Origin!.Source.File}: a picture of {texture.Width} x {texture.Height} pixels is too large");
            (texture.Home, texture.Place, texture.Layer) = (_placeholder, new Rect(0, 0, 1, 1), 0);
            return true;
        }
        if (texture.Halvings < picture.Halvings)
            Free(texture);
        if (MakeRoom(picture, frame) is not { } slot)
        {
            if (frame >= _nextChange && Sharpness > LeastSharpness)
                (Sharpness, _nextChange) = (Sharpness / 2, frame + FramesBetweenChanges);
            if (!_slots.ContainsKey(texture))
                return false;
            _expected.Remove(texture);
            return true;
        }
        Free(texture);
        Write(picture, slot);
        (texture.Halvings, texture.Opaque) = (picture.Halvings, picture.Opaque);
        Show(texture, slot);
        _expected.Remove(texture);
        return true;
    }

    private void Free(Texture texture)
    {
        if (_slots.Remove(texture, out var slot))
            _packer.Free(slot);
    }

    // Says where it is from now on.
    private void Show(Texture texture, PagePacker.Piece slot)
    {
        var (width, height) = (texture.Width / (float)(PageWidth << texture.Halvings), texture.Height / (float)(PageHeight << texture.Halvings));
        var (left, top) = ((slot.Left + LoadedPicture.Border) / (float)PageWidth, (slot.Top + LoadedPicture.Border) / (float)PageHeight);
        texture.Place = new Rect(left, 1 - top - height, width, height);
        (texture.Home, texture.Layer) = (_pages!, slot.Page);
        _slots[texture] = slot;
    }

    private void Write(LoadedPicture picture, PagePacker.Piece slot)
    {
        var pages = card.Prepare(_pages!);
        for (var level = 0; level < LoadedPicture.Levels; level++)
        {
            var (left, top) = (slot.Left >> level, slot.Top >> level);
            var area = new PixelArea(left, top, left + (slot.Width >> level), top + (slot.Height >> level));
            pages.Write<uint>(picture.GetLevel(level), area.Width, area, slot.Page, level);
        }
    }

    private PagePacker.Piece? MakeRoom(LoadedPicture picture, long frame)
    {
        while (true)
        {
            if (_packer.Take(picture.Width, picture.Height, picture.Texture) is { } slot)
                return slot;
            var isFull = _packer.Pages == MostPages;
            var limit = isFull ? frame - 1 : Math.Min(_begin, frame - 1);
            var old = _packer.FindOldest(picture.Width, picture.Height, MustStay);
            if (isFull)
                ShrinkLand(old.Count > 0 ? old.Max(static texture => texture.WantedInFrame) : limit, frame);
            var mayTidy = frame >= picture.NextTidying;
            if (old.Count == 0 && !(mayTidy && TryTidy(picture.Width, picture.Height, MustStay)))
            {
                if (mayTidy)
                    picture.NextTidying = frame + FramesBetweenChanges;
                if (isFull)
                    return null;
                AddPages(MustStay);
            }
            Remove(old);

            bool MustStay(Texture texture) => texture == picture.Texture || texture.IsLasting || texture.WantedInFrame >= limit;
        }
    }

    private void Remove(IReadOnlyList<Texture> textures)
    {
        foreach (var texture in textures)
        {
            Free(texture);
            texture.Layer = -1;
        }
    }

    // Moves smaller pictures that must stay out of the way of a large one, into gaps and over what nobody needs any more. New pages would take
    // more memory and longer.
    private bool TryTidy(int width, int height, Predicate<Texture> mustStay)
    {
        if (!card.CopiesWithinPages || _packer.FindEmptiest(width, height, mustStay) is not { } place)
            return false;
        var parts = _packer.Close(place);
        foreach (var part in parts.Where(static part => part.Picture != null).OrderByDescending(static part => part.Width * part.Height))
        {
            var texture = part.Picture!;
            if (!mustStay(texture))
            {
                _slots.Remove(texture);
                texture.Layer = -1;
            }
            else if (FindGap(texture, part.Width, part.Height, mustStay) is { } gap)
            {
                // The old place is nobody's, so the new one never touches it.
                card.Copy(_pages!, _pages!, [(part, gap)]);
                Show(texture, gap);
            }
            else
            {
                _packer.Open(place, parts);
                return false;
            }
            part.Picture = null;
        }
        _packer.Free(place);
        return true;
    }

    private PagePacker.Piece? FindGap(Texture texture, int width, int height, Predicate<Texture> mustStay)
    {
        if (_packer.Take(width, height, texture) is { } gap)
            return gap;
        var old = _packer.FindOldest(width, height, mustStay);
        Remove(old);
        return old.Count > 0 || TryTidy(width, height, mustStay) ? _packer.Take(width, height, texture) : null;
    }

    // It stays until its small copy is here. So there will be room soon.
    private void ShrinkLand(long limit, long frame)
    {
        foreach (var texture in _slots.Keys)
        {
            if (!texture.IsLasting || texture.WantedInFrame >= limit || texture.Halvings == PictureDetail.MostHalvings || _expected.Contains(texture))
                continue;
            SendForSmallCopy(texture);
            _nextChange = Math.Max(_nextChange, frame + FramesBetweenChanges);
        }
    }

    private void SendForSmallCopy(Texture texture)
    {
        texture.Want(texture.WantedInFrame - 1, PictureDetail.MostHalvings);
        if (_expected.Add(texture))
            _wanted.Add(texture);
    }

    // As many as have room for all that must stay or is on its way. When those that are there should do, they are only put in order, once.
    private int CountPages(Predicate<Texture> mustStay)
    {
        var pixels = _expected.Sum(static texture => texture.Width * texture.Height >> (2 * texture.WantedHalvings));
        foreach (var (texture, slot) in _slots)
            pixels += mustStay(texture) && !_expected.Contains(texture) ? slot.Width * slot.Height : 0;
        var least = Math.Max(_isOrdered ? _packer.Pages + 1 : _packer.Pages, pixels / (MostFilled * PageWidth * PageHeight));
        return Array.Find(PageSteps, step => step >= Math.Min(least, MostPages));
    }

    // All pages are one texture, so that a whole city is drawn at once. What must stay lies scattered among what needn't; put together it leaves
    // more room for large pictures.
    private void AddPages(Predicate<Texture> mustStay)
    {
        var pictures = _slots.OrderByDescending(slot => mustStay(slot.Key)).ThenByDescending(static slot => slot.Value.Width * slot.Value.Height).ToList();
        var pages = CountPages(mustStay);
        _isOrdered = pages == _packer.Pages;
        var (old, parts) = (_pages, new List<(PagePacker.Piece, PagePacker.Piece)>());
        Machine.ExpectLargePieces();
        _packer = new PagePacker(PageWidth, PageHeight, pages);
        _pages = new Texture(PageWidth, PageHeight, []) { Layers = pages, Levels = LoadedPicture.Levels };
        _slots.Clear();
        foreach (var (texture, slot) in pictures)
        {
            if (_packer.Take(slot.Width, slot.Height, texture) is { } place)
            {
                parts.Add((slot, place));
                Show(texture, place);
            }
            else
                texture.Layer = -1;
        }
        if (_memory != null)
            Machine.UseFoundMemory(() => card.Prepare(_pages));
        _memory = null;
        if (old == null)
            return;
        card.Copy(old, _pages, parts);
        old.Dispose();
    }
}
