using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>
/// The cache of pictures on the GPU. A picture is loaded in the background when it is first drawn, and appears some frames later. Pictures
/// that weren't drawn for longest are evicted. When the camera is far away, smaller copies are loaded. The amount of memory is limited.
/// </summary>
internal sealed class PictureCache
{
    // Each frame uploads at least this many pixels, because the first picture may have to wait for the GPU. It uploads more while there is
    // time.
    private const int PixelsPerFrame = 1 << 20;
    private static readonly TimeSpan TimePerFrame = TimeSpan.FromMilliseconds(6);

    // While something covers the screen, a few long frames finish sooner than many short ones.
    private static readonly TimeSpan TimeBehindCover = TimeSpan.FromMilliseconds(60);

    // Returning memory to the system delays a frame or two. By then, the clouds of the transition are gone and the camera rests.
    private static readonly TimeSpan TimeUntilRest = TimeSpan.FromSeconds(1.6);

    // It takes some frames until a change of the sharpness shows whether everything fits.
    private const int FramesBetweenChanges = 60;
    private const float MinSharpness = 1 / 8f;

    private readonly Texture _placeholder = Texture.FromPixels(64, 64, Placeholder.Paint(64, 64));
    private readonly PictureLoader _loader = new();
    private readonly TextureAtlas _atlas;
    private readonly AtlasAllocator _allocator;
    private long _nextChange;
    private long _lastWork;
    private bool _isCovered;
    private bool _isNewPlace;

    public PictureCache(GraphicsDevice device)
    {
        _atlas = new TextureAtlas(device, _loader);
        _allocator = new AtlasAllocator(_atlas, _loader);
    }

    /// <summary>Below 1 if the visible pictures need more room than there is. Then everything in the world is less sharp.</summary>
    public float Sharpness { get; private set; } = 1;

    /// <summary>Allows long frames, because something covers the screen until pictures are loaded. Call it in each frame.</summary>
    public void AllowLongFrames() => _isCovered = true;

    /// <summary>Requests pictures that aren't loaded. They appear in one of the next frames.</summary>
    public void Request(IReadOnlyList<Texture> textures)
    {
        for (var index = 0; index < textures.Count; index++)
        {
            var texture = textures[index];
            for (var number = 0; number < texture.Origin?.Source.Textures.Count; number++)
            {
                var part = texture.Origin.Source.Textures[number];
                part.RequestMipLevel(texture.LastUsedFrame, texture.WantedMipLevel);
                if (!part.IsSharp)
                    _loader.Order(part);
            }
        }
    }

    /// <summary>Uploads loaded pictures, as many as fit into a frame, and starts to load those that were requested.</summary>
    public void Update(long frame)
    {
        Upload(frame);
        var isAtWork = _loader.IsBusy || _loader.HasOrders;
        _isNewPlace |= _isCovered;
        // Memory that was only needed to open a new place is returned soon. Pictures of cars and people, which appear one by one, must not
        // delay that.
        if (_isCovered || (isAtWork && !_isNewPlace))
        {
            _lastWork = Stopwatch.GetTimestamp();
        }
        else if (!isAtWork && _lastWork != 0 && Stopwatch.GetElapsedTime(_lastWork) > TimeUntilRest)
        {
            (_lastWork, _isNewPlace) = (0, false);
            _ = Task.Run(Machine.ReturnMemory);
        }
        if (Sharpness < 1)
            ReduceDetail(frame);
        if (_loader.HasOrders)
            _loader.StartLoading();
        _isCovered = false;
    }

    /// <summary>
    /// Call it when the player is about to go to another place: pictures that aren't drawn from this frame on make room for new ones.
    /// </summary>
    public void BeginEviction(long frame) => _allocator.BeginEviction(frame);

    /// <summary>Marks all pictures as not loaded, because the GPU's memory is gone.</summary>
    public void Clear() => _atlas.Clear();

    private bool MayChangeSharpness(long frame) => frame >= Math.Max(_nextChange, _allocator.EndOfShrinking);

    private void ChangeSharpness(float factor, long frame) => (Sharpness, _nextChange) = (Sharpness * factor, frame + FramesBetweenChanges);

    private void Upload(long frame)
    {
        var (start, time) = (Stopwatch.GetTimestamp(), _isCovered ? TimeBehindCover : TimePerFrame);
        var pixels = 0;
        for (var left = _loader.LoadedCount; left > 0 && (pixels < PixelsPerFrame || Stopwatch.GetElapsedTime(start) < time); left--)
        {
            if (_loader.Take() is not { } picture)
                return;
            if (picture.Width > TextureAtlas.Width || picture.Height > TextureAtlas.Height)
            {
                Refuse(picture);
                continue;
            }
            var isPlaced = TryPlace(picture, frame);
            if (!isPlaced && picture.MipLevel >= picture.Texture.WantedMipLevel)
            {
                _loader.PutBack(picture);
                continue;
            }
            if (isPlaced)
                pixels += picture.Width * picture.Height;

            // If there was no room, the picture isn't needed at this size any more. If it is still visible, it is requested again.
            _loader.Finish(picture.Texture);
            picture.Release();
        }
    }

    // Requests smaller copies of the visible pictures, until there is room for sharp ones again.
    private void ReduceDetail(long frame)
    {
        var seen = 0L;
        foreach (var texture in _atlas.Pictures)
        {
            if (texture.LastUsedFrame < frame - 1)
                continue;
            seen += _atlas.CountPixels(texture);
            if (texture.MipLevel < texture.WantedMipLevel)
                _loader.Order(texture);
        }
        if (MayChangeSharpness(frame) && seen * 5 < (long)TextureAtlas.Width * TextureAtlas.Height * _atlas.MaxPages)
            ChangeSharpness(2, frame);
    }

    // The picture is still marked as expected, so that it isn't loaded again.
    private void Refuse(LoadedPicture picture)
    {
        var texture = picture.Texture;
        Log.Error($"[Pictures] {texture.Origin!.Source.File}: a picture of {texture.Width} x {texture.Height} pixels is too large");
        texture.BackingTexture = _placeholder;
        texture.AtlasArea = new Rect(0, 0, 1, 1);
        texture.Layer = 0;
        picture.Release();
    }

    /// <summary>Returns whether the picture, or a less sharp copy that is good enough for now, is in the atlas.</summary>
    private bool TryPlace(LoadedPicture picture, long frame)
    {
        var texture = picture.Texture;
        if (texture.MipLevel < picture.MipLevel)
            _atlas.Free(texture);
        if (_allocator.Allocate(picture, frame) is { } slot)
        {
            _atlas.Upload(picture, slot);
            return true;
        }
        if (MayChangeSharpness(frame) && Sharpness > MinSharpness)
            ChangeSharpness(0.5f, frame);
        return _atlas.Contains(texture);
    }
}
