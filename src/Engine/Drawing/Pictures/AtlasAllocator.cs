namespace Harborside.Engine;

/// <summary>
/// Finds room in the texture atlas for a new picture. First where it is free, then by evicting pictures that weren't drawn for longest,
/// then by moving small pictures, and finally by adding pages.
/// </summary>
internal sealed class AtlasAllocator(TextureAtlas atlas, PictureLoader loader)
{
    // A failed attempt to move pictures costs time, so the next one has to wait.
    private const int FramesBetweenMoves = 60;

    // By then, the smaller copies are loaded.
    private const int FramesToShrink = 60;

    private long _begin;

    /// <summary>
    /// Until this frame, large pictures of the land are being replaced by smaller copies, so a lack of room may be temporary.
    /// </summary>
    public long EndOfShrinking { get; private set; }

    /// <summary>
    /// Call it when the player goes to another place: pictures that aren't drawn from this frame on are evicted before the atlas grows.
    /// </summary>
    public void BeginEviction(long frame) => _begin = frame;

    /// <summary>Returns null if the atlas can't grow any more and is filled with visible pictures.</summary>
    public AtlasPacker.AtlasRegion? Allocate(LoadedPicture picture, long frame)
    {
        while (true)
        {
            if (atlas.Packer.Allocate(picture.Width, picture.Height, picture.Texture) is { } slot)
                return slot;
            var isFull = atlas.IsFull;
            var limit = isFull ? frame - 1 : Math.Min(_begin, frame - 1);
            var old = atlas.Packer.FindLeastRecentlyUsed(picture.Width, picture.Height, MustStay);
            if (isFull)
                ShrinkLand(old.Count > 0 ? old.Max(static texture => texture.LastUsedFrame) : limit, frame);
            var mayMove = frame >= picture.NextCompaction;
            if (old.Count == 0 && !(mayMove && TryMovePictures(picture.Width, picture.Height, MustStay)))
            {
                if (mayMove)
                    picture.NextCompaction = frame + FramesBetweenMoves;
                if (isFull)
                    return null;
                atlas.Grow(MustStay);
            }
            atlas.Remove(old);

            bool MustStay(Texture texture) => texture == picture.Texture || texture.KeepsSmallCopy || texture.LastUsedFrame >= limit;
        }
    }

    // Moves smaller pictures that must stay into gaps, or over pictures that can be evicted, to make room for a large one. Adding pages
    // would take longer, and more memory.
    private bool TryMovePictures(int width, int height, Predicate<Texture> mustStay)
    {
        if (atlas.Packer.FindEmptiest(width, height, mustStay) is not { } region)
            return false;
        var parts = atlas.Packer.Close(region);
        foreach (var part in parts.Where(static part => part.Picture != null).OrderByDescending(static part => part.Width * part.Height))
        {
            var texture = part.Picture!;
            if (!mustStay(texture))
            {
                atlas.RemoveFromClosedRegion(texture);
            }
            else if (FindGap(texture, part.Width, part.Height, mustStay) is { } gap)
            {
                // The old place is closed, so the new one can't overlap it.
                atlas.Move(texture, gap);
            }
            else
            {
                atlas.Packer.Open(region, parts);
                return false;
            }
            part.Picture = null;
        }
        atlas.Packer.Free(region);
        return true;
    }

    private AtlasPacker.AtlasRegion? FindGap(Texture texture, int width, int height, Predicate<Texture> mustStay)
    {
        if (atlas.Packer.Allocate(width, height, texture) is { } gap)
            return gap;
        var old = atlas.Packer.FindLeastRecentlyUsed(width, height, mustStay);
        atlas.Remove(old);
        return old.Count > 0 || TryMovePictures(width, height, mustStay) ? atlas.Packer.Allocate(width, height, texture) : null;
    }

    // Orders small copies of land pictures that weren't drawn recently. Each picture stays until its copy is loaded and leaves room.
    private void ShrinkLand(long limit, long frame)
    {
        foreach (var texture in atlas.Pictures)
        {
            if (!texture.KeepsSmallCopy || texture.LastUsedFrame >= limit || texture.MipLevel == MipLevels.MaxMipLevel || loader.IsExpected(texture))
                continue;
            texture.RequestMipLevel(texture.LastUsedFrame - 1, MipLevels.MaxMipLevel);
            loader.Order(texture);
            EndOfShrinking = frame + FramesToShrink;
        }
    }
}
