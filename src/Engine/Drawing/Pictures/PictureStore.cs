using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>
/// The pictures from files that are on the graphics card. What is drawn for the first time is fetched in the background and appears
/// some frames later; what was not drawn for longest makes room. What is seen from afar comes as a smaller copy. All of them together never
/// take more than a fixed amount of memory.
/// </summary>
internal sealed class PictureStore
{
    // What a frame brings over at least, because the first picture may have to wait for the card; more while there is time.
    private const int PixelsPerFrame = 1 << 20;
    private static readonly TimeSpan TimePerFrame = TimeSpan.FromMilliseconds(6);

    // Where nobody sees the frame, a few long ones are over sooner than many short ones.
    private static readonly TimeSpan TimeBehindCover = TimeSpan.FromMilliseconds(60);

    // Returning memory holds up a frame or two. By then the clouds are gone and the camera rests.
    private static readonly TimeSpan TimeUntilRest = TimeSpan.FromSeconds(1.6);

    // Whether everything fits shows only after a while.
    private const int FramesBetweenChanges = 60;
    private const float LeastSharpness = 1 / 8f;

    private readonly Texture _placeholder = Texture.FromPixels(64, 64, Placeholder.Paint(64, 64));
    private readonly PictureFetcher _fetcher = new();
    private readonly PicturePages _pages;
    private readonly PictureRoom _room;
    private long _nextChange;
    private long _lastWork;
    private int _pixelsLater;
    private bool _isCovered;
    private bool _isNewPlace;

    public PictureStore(GraphicsCard card)
    {
        _pages = new PicturePages(card, _fetcher);
        _room = new PictureRoom(card, _pages, _fetcher);
    }

    /// <summary>Below 1 where more is seen at once than there is room for: everything in the world is less sharp then.</summary>
    public float Sharpness { get; private set; } = 1;

    /// <summary>Says in each frame how much more will be wanted soon than what is being fetched.</summary>
    public void Expect(int pixelsLater) => _pixelsLater += pixelsLater;

    /// <summary>Says in each frame in which something covers the screen, and somebody waits until it can be shown.</summary>
    public void HurryBehindCover() => _isCovered = true;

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
                if (!part.IsSharp)
                    _fetcher.Order(part);
            }
        }
    }

    /// <summary>Brings what arrived to the card, as much as fits into a frame, and sends for what is wanted.</summary>
    public void Update(long frame)
    {
        if (!_pages.IsGrowing)
            BringOver(frame);
        // What was ordered since the last frame may be here before the next one, and still have made others find memory for it.
        var isAtWork = _fetcher.IsBusy || _fetcher.HasOrders;
        _isNewPlace |= _isCovered;
        // What a new place took is given back soon: its cars and people, who appear one by one, would put that off again and again.
        if (_isCovered || (isAtWork && !_isNewPlace))
        {
            _lastWork = Stopwatch.GetTimestamp();
        }
        else if (!isAtWork && _lastWork != 0 && Stopwatch.GetElapsedTime(_lastWork) > TimeUntilRest)
        {
            (_lastWork, _isNewPlace) = (0, false);
            _pages.StayAsTheyAre();
            _ = Task.Run(Machine.ReturnMemory);
        }
        if (Sharpness < 1)
            MakeSmaller(frame);
        if (_fetcher.HasOrders)
        {
            _room.Prepare(_pixelsLater);
            _fetcher.Send();
        }
        _pixelsLater = 0;
        _isCovered = false;
    }

    /// <summary>Says that the player is about to go elsewhere. What isn't drawn from this frame on makes room for what comes.</summary>
    public void BeginPlace(long frame) => _room.BeginPlace(frame);

    /// <summary>Forgets everything, because the card is no longer there.</summary>
    public void Clear() => _pages.Clear();

    private bool MayChangeSharpness(long frame) => frame >= Math.Max(_nextChange, _room.EndOfShrinking);

    private void ChangeSharpness(float factor, long frame) => (Sharpness, _nextChange) = (Sharpness * factor, frame + FramesBetweenChanges);

    private void BringOver(long frame)
    {
        var (start, time) = (Stopwatch.GetTimestamp(), _isCovered ? TimeBehindCover : TimePerFrame);
        var pixels = 0;
        for (var left = _fetcher.Arrived; left > 0 && (pixels < PixelsPerFrame || Stopwatch.GetElapsedTime(start) < time); left--)
        {
            if (_fetcher.Take() is not { } picture)
                return;
            if (picture.Width > PicturePages.Width || picture.Height > PicturePages.Height)
            {
                Refuse(picture);
                continue;
            }
            var isPlaced = TryPlace(picture, frame);
            if (!isPlaced && picture.Halvings >= picture.Texture.WantedHalvings)
            {
                _fetcher.Keep(picture);
                continue;
            }
            if (isPlaced)
                pixels += picture.Width * picture.Height;

            // If it wasn't placed, a smaller copy is enough by now. Whoever still wants it asks again.
            _fetcher.Finish(picture.Texture);
            picture.Release();
        }
    }

    // Sends for smaller copies of what is seen, until there is room for sharp ones again.
    private void MakeSmaller(long frame)
    {
        var seen = 0L;
        foreach (var texture in _pages.Pictures)
        {
            if (texture.WantedInFrame < frame - 1)
                continue;
            seen += _pages.CountPixels(texture);
            if (texture.Halvings < texture.WantedHalvings)
                _fetcher.Order(texture);
        }
        if (MayChangeSharpness(frame) && seen * 5 < (long)PicturePages.Width * PicturePages.Height * PicturePages.Most)
            ChangeSharpness(2, frame);
    }

    // It remains expected, so that nobody asks for it again.
    private void Refuse(LoadedPicture picture)
    {
        var texture = picture.Texture;
        Log.Error($"[Pictures] {texture.Origin!.Source.File}: a picture of {texture.Width} x {texture.Height} pixels is too large");
        (texture.Home, texture.Place, texture.Layer) = (_placeholder, new Rect(0, 0, 1, 1), 0);
        picture.Release();
    }

    /// <summary>Returns whether it is on the card, or a less sharp copy that will do for now.</summary>
    private bool TryPlace(LoadedPicture picture, long frame)
    {
        var texture = picture.Texture;
        if (texture.Halvings < picture.Halvings)
            _pages.Free(texture);
        if (_room.Make(picture, frame) is { } slot)
        {
            _pages.Put(picture, slot);
            return true;
        }
        if (MayChangeSharpness(frame) && Sharpness > LeastSharpness)
            ChangeSharpness(0.5f, frame);
        return _pages.Contains(texture);
    }
}
