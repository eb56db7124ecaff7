namespace Harborside.Engine;

/// <summary>
/// The texture atlas: all pages, and the position of each picture. It is a single array texture, so that a whole town can be drawn at once.
/// </summary>
internal sealed class TextureAtlas(GraphicsDevice device, PictureLoader loader)
{
    // In pixels. A page has room for the largest picture, or for two of 1024 pixels and small ones beside them. With its mip levels it
    // takes 14 MB.
    public const int Width = 2560;
    public const int Height = 1100;

    // The share of the pages that pictures of different sizes can fill.
    private const float MaxFill = 0.8f;

    // The numbers of pages to which the atlas grows. The title screen needs 2 (3 in a large window), a small town 6, a large town 11. The
    // last three are the limits in MaxPages. There are few steps, because all pictures are copied at each.
    private static readonly int[] Steps = [2, 3, 6, 11, 14, 24, 28];

    private readonly Dictionary<Texture, AtlasPacker.AtlasRegion> _slots = [];
    private Texture? _texture;
    private bool _isDefragmented;

    /// <summary>Allocates the pages.</summary>
    public AtlasPacker Packer { get; private set; } = new(Width, Height, pages: 0);

    public Dictionary<Texture, AtlasPacker.AtlasRegion>.KeyCollection Pictures => _slots.Keys;

    /// <summary>
    /// How many pages there can be. Higher windows need sharper pictures, and those of the next island must fit beside the visible ones.
    /// </summary>
    public int MaxPages => device.Window.Height switch { < 1000 => 14, < 2160 => 24, _ => 28 };

    // The window may have been larger before.
    public bool IsFull => Packer.Pages >= MaxPages;

    public bool Contains(Texture texture) => _slots.ContainsKey(texture);

    /// <summary>The number of pixels that a picture takes in the atlas.</summary>
    public int CountPixels(Texture texture)
    {
        var slot = _slots[texture];
        return slot.Width * slot.Height;
    }

    /// <summary>Uploads a picture to its place in the atlas.</summary>
    public void Upload(LoadedPicture picture, AtlasPacker.AtlasRegion slot)
    {
        var texture = picture.Texture;
        Free(texture);
        var pages = device.Prepare(_texture!);
        for (var level = 0; level < LoadedPicture.Levels; level++)
        {
            var (left, top) = (slot.Left >> level, slot.Top >> level);
            var area = new PixelArea(left, top, left + (slot.Width >> level), top + (slot.Height >> level));
            pages.Write<uint>(picture.GetLevel(level), area.Width, area, slot.Page, level);
        }
        (texture.MipLevel, texture.Opaque) = (picture.MipLevel, picture.Opaque);
        SetPosition(texture, slot);
    }

    /// <summary>Copies a picture from a closed area to another place in the atlas.</summary>
    public void Move(Texture texture, AtlasPacker.AtlasRegion slot)
    {
        device.Copy(_texture!, _texture!, [(_slots[texture], slot)]);
        SetPosition(texture, slot);
    }

    /// <summary>Lets other pictures take the place of this one. It can be drawn from there until they do.</summary>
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

    /// <summary>Removes a picture from a closed area, which is freed as a whole later.</summary>
    public void RemoveFromClosedRegion(Texture texture)
    {
        _slots.Remove(texture);
        texture.Layer = -1;
    }

    /// <summary>Marks all pictures as not loaded, because the GPU's memory is gone.</summary>
    public void Clear()
    {
        foreach (var texture in _slots.Keys)
            texture.Layer = -1;
        _slots.Clear();
    }

    /// <summary>
    /// Adds pages, or only defragments the atlas: pictures that must stay are put side by side, which leaves more room for large ones.
    /// </summary>
    public void Grow(Predicate<Texture> mustStay)
    {
        var pictures = _slots.OrderByDescending(slot => mustStay(slot.Key)).ThenByDescending(static slot => slot.Value.Width * slot.Value.Height).ToList();
        var pages = CountNeeded(CountPixels(mustStay));
        _isDefragmented = pages == Packer.Pages;
        var (old, parts) = (_texture, new List<(AtlasPacker.AtlasRegion, AtlasPacker.AtlasRegion)>());
        Packer = new AtlasPacker(Width, Height, pages);
        _texture = new Texture(Width, Height, []) { Layers = pages, MipLevelCount = LoadedPicture.Levels };
        _slots.Clear();
        foreach (var (texture, slot) in pictures)
        {
            if (Packer.Allocate(slot.Width, slot.Height, texture) is { } place)
            {
                parts.Add((slot, place));
                SetPosition(texture, place);
            }
            else
                texture.Layer = -1;
        }
        if (old == null)
            return;
        device.Copy(old, _texture, parts);
        old.Dispose();
    }

    // The number of pixels of all pictures that must stay or are being loaded.
    private int CountPixels(Predicate<Texture> mustStay)
    {
        var pixels = loader.CountExpectedPixels();
        foreach (var (texture, slot) in _slots)
            pixels += mustStay(texture) && !loader.IsExpected(texture) ? slot.Width * slot.Height : 0;
        return pixels;
    }

    // Returns the number of pages that have enough room. If the present ones should be enough, they are only defragmented, but not twice.
    private int CountNeeded(int pixels)
    {
        var minPages = Math.Max(_isDefragmented ? Packer.Pages + 1 : Packer.Pages, pixels / (MaxFill * Width * Height));
        return Array.Find(Steps, step => step >= Math.Min(minPages, MaxPages));
    }

    // Sets the position from which a picture is drawn.
    private void SetPosition(Texture texture, AtlasPacker.AtlasRegion slot)
    {
        var (width, height) = (texture.Width / (float)(Width << texture.MipLevel), texture.Height / (float)(Height << texture.MipLevel));
        var (left, top) = ((slot.Left + LoadedPicture.Border) / (float)Width, (slot.Top + LoadedPicture.Border) / (float)Height);
        texture.AtlasArea = new Rect(left, 1 - top - height, width, height);
        (texture.BackingTexture, texture.Layer) = (_texture!, slot.Page);
        _slots[texture] = slot;
    }
}
