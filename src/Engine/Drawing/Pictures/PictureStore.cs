using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// The pictures from files that are on the graphics card. What is drawn for the first time is fetched in the background and appears
/// some frames later; what was not drawn for longest makes room. All of them together never take more than a fixed amount of memory.
/// </summary>
internal sealed class PictureStore(GraphicsCard card)
{
    // Four pictures of 1024 pixels fill a page; with its smaller copies it takes 22 MB. To begin with few of them shows the first
    // picture sooner. The rest follows at once before a scene needs it, because some cards take long to make room.
    private const int PageSize = 2 * (1024 + (2 * LoadedPicture.Border));
    private const int PageLevels = LoadedPicture.Levels - 1;
    private const int FirstPages = 2;
    private const int MostPages = 9;
    private const int FramesWithFirstPages = 60;
    private static readonly int SourcesAtOnce = Math.Max(2, Environment.ProcessorCount - 1);

    // What a frame brings over at least, because the first picture may have to wait for the card; more while there is time.
    private const int PixelsPerFrame = 1 << 20;
    private static readonly TimeSpan TimePerFrame = TimeSpan.FromMilliseconds(6);

    private readonly Texture _placeholder = Texture.FromPixels(64, 64, Placeholder.Paint(64, 64));
    private readonly ShelfPacker _packer = new(PageSize);
    private readonly Dictionary<Texture, ShelfPacker.Slot> _slots = [];
    private readonly HashSet<Texture> _expected = [];
    private readonly List<Texture> _wanted = [];
    private readonly ConcurrentQueue<LoadedPicture> _arrived = new();
    private readonly SemaphoreSlim _turns = new(SourcesAtOnce);
    private Texture? _pages;

    /// <summary>Asks for pictures that are not there. They arrive in one of the next frames.</summary>
    public void Request(IReadOnlyList<Texture> textures)
    {
        for (var index = 0; index < textures.Count; index++)
        {
            var texture = textures[index];
            foreach (var part in texture.Origin?.Source.Textures ?? [])
            {
                if (part.Layer >= 0 || !_expected.Add(part))
                    continue;
                part.WantedInFrame = texture.WantedInFrame;
                _wanted.Add(part);
            }
        }
    }

    /// <summary>Brings what arrived to the card, as much as fits into a frame, and sends for what is wanted.</summary>
    public void Update(long frame)
    {
        if (_packer.Pages == FirstPages && frame > FramesWithFirstPages)
            AddPages(MostPages - FirstPages);
        var start = Stopwatch.GetTimestamp();
        var pixels = 0;
        while ((pixels < PixelsPerFrame || Stopwatch.GetElapsedTime(start) < TimePerFrame) && _arrived.TryDequeue(out var picture))
        {
            Place(picture, frame);
            pixels += picture.Width * picture.Height;
            picture.Release();
        }
        if (_wanted.Count == 0)
            return;
        foreach (var source in _wanted.GroupBy(texture => texture.Origin!.Source))
            _ = Load(source.Key, [.. source]);
        _wanted.Clear();
    }

    /// <summary>Forgets everything, because the card is no longer there.</summary>
    public void Clear()
    {
        foreach (var texture in _slots.Keys.Concat(_expected))
            texture.Layer = -1;
        _slots.Clear();
    }

    private async Task Load(PictureSource source, Texture[] textures)
    {
        await _turns.WaitAsync().ConfigureAwait(false);
        try
        {
            await Task.Run(() => Read(source, textures)).ConfigureAwait(false);
        }
        finally
        {
            _turns.Release();
        }
    }

    private void Read(PictureSource source, Texture[] textures)
    {
        try
        {
            using var bitmap = PictureFile.Decode(source.ReadBytes())
                ?? throw new InvalidDataException("It is no PNG, JPEG or WebP picture.");
            var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
            foreach (var texture in textures)
                _arrived.Enqueue(new LoadedPicture(texture, pixels, bitmap.Width, texture.Origin!.Area));
        }
        catch (Exception exception)
        {
            Log.Error($"[Pictures] {source.File} can't be shown: {exception.Message}");
            foreach (var texture in textures)
            {
                var area = new PixelArea(0, 0, texture.Width, texture.Height);
                _arrived.Enqueue(new LoadedPicture(texture, Placeholder.Paint(texture.Width, texture.Height), texture.Width, area));
            }
        }
    }

    private void Place(LoadedPicture picture, long frame)
    {
        // Where all pages are full of what is being drawn, half the resolution has to do.
        for (var smaller = 0; smaller <= LoadedPicture.Levels - PageLevels; smaller++)
        {
            if (MakeRoom(picture.Width >> smaller, picture.Height >> smaller, frame) is not { } slot)
                continue;
            Write(picture, slot, smaller);
            var texture = picture.Texture;
            var (shrink, border) = (1f / (1 << smaller), LoadedPicture.Border >> smaller);
            var (width, height) = (texture.Width * shrink / PageSize, texture.Height * shrink / PageSize);
            var (left, top) = ((slot.Left + border) / (float)PageSize, (slot.Top + border) / (float)PageSize);
            texture.Place = new Rect(left, 1 - top - height, width, height);
            (texture.Home, texture.Layer) = (_pages!, slot.Page);
            _slots[texture] = slot;
            _expected.Remove(texture);
            return;
        }
        var lost = picture.Texture;
        Log.Error($"[Pictures] {lost.Origin!.Source.File}: no room for a picture of {lost.Width} x {lost.Height} pixels");
        (lost.Home, lost.Place, lost.Layer) = (_placeholder, new Rect(0, 0, 1, 1), 0);
    }

    private void Write(LoadedPicture picture, ShelfPacker.Slot slot, int smaller)
    {
        var pages = card.Prepare(_pages!);
        for (var level = 0; level < PageLevels; level++)
        {
            var (left, top) = (slot.Left >> level, slot.Top >> level);
            var area = new PixelArea(left, top, left + (slot.Width >> level), top + (slot.Height >> level));
            pages.Write(picture.GetLevel(level + smaller), area.Width, area, slot.Page, level);
        }
    }

    private ShelfPacker.Slot? MakeRoom(int width, int height, long frame)
    {
        while (true)
        {
            if (_packer.Take(width, height) is { } slot)
                return slot;
            if (_packer.Pages < MostPages)
            {
                AddPages(_packer.Pages == 0 ? FirstPages : MostPages - FirstPages);
                continue;
            }
            var oldest = _slots.Keys.MinBy(texture => texture.WantedInFrame);
            if (oldest == null || oldest.WantedInFrame >= frame - 1)
                return null;
            _packer.Free(_slots[oldest]);
            _slots.Remove(oldest);
            oldest.Layer = -1;
        }
    }

    // All pages are one texture, so that a whole city is drawn at once.
    private void AddPages(int count)
    {
        _packer.AddPages(count);
        var larger = new Texture(PageSize, PageSize, []) { Layers = _packer.Pages, Levels = PageLevels };
        if (_pages != null)
        {
            card.CopyLayers(_pages, larger);
            _pages.Dispose();
        }
        foreach (var texture in _slots.Keys)
            texture.Home = larger;
        _pages = larger;
    }
}
