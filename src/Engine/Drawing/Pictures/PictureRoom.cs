namespace Harborside.Engine;

/// <summary>
/// Finds room on the pages for a new picture: first where nothing lies, then where something lies that wasn't seen for longest, then by moving
/// small pictures aside, and on more pages at last.
/// </summary>
internal sealed class PictureRoom(GraphicsCard card, PicturePages pages, PictureFetcher fetcher)
{
    // Moving pictures in vain takes time.
    private const int FramesBetweenTidyings = 60;

    // Smaller copies are there by then.
    private const int FramesToShrink = 60;

    private long _begin;

    /// <summary>Land shrinks until this frame. It is too early to say that there is no room.</summary>
    public long EndOfShrinking { get; private set; }

    /// <summary>What isn't drawn from this frame on makes room before there are more pages.</summary>
    public void BeginPlace(long frame) => _begin = frame;

    /// <summary>Looks ahead to what the place needs, as soon as pictures are sent for.</summary>
    /// <param name="pixelsLater">What will be wanted on top of that.</param>
    public void Prepare(int pixelsLater) => pages.PrepareToGrow(texture => texture.WantedInFrame >= _begin, pixelsLater);

    /// <summary>Returns nothing where all that lies on the pages is seen.</summary>
    public PagePacker.Piece? Make(LoadedPicture picture, long frame)
    {
        if (pages.ShouldGrow)
            pages.Grow(texture => texture == picture.Texture || texture.IsLasting || texture.WantedInFrame >= _begin);
        while (true)
        {
            if (pages.Packer.Take(picture.Width, picture.Height, picture.Texture) is { } slot)
                return slot;
            var isFull = pages.IsFull;
            var limit = isFull ? frame - 1 : Math.Min(_begin, frame - 1);
            var old = pages.Packer.FindOldest(picture.Width, picture.Height, MustStay);
            if (isFull)
                ShrinkLand(old.Count > 0 ? old.Max(static texture => texture.WantedInFrame) : limit, frame);
            var mayTidy = frame >= picture.NextTidying;
            if (old.Count == 0 && !(mayTidy && TryTidy(picture.Width, picture.Height, MustStay)))
            {
                if (mayTidy)
                    picture.NextTidying = frame + FramesBetweenTidyings;
                if (isFull)
                    return null;
                pages.Grow(MustStay);
            }
            pages.Remove(old);

            bool MustStay(Texture texture) => texture == picture.Texture || texture.IsLasting || texture.WantedInFrame >= limit;
        }
    }

    // Moves smaller pictures that must stay out of the way of a large one, into gaps and over what nobody needs any more. New pages would take
    // more memory and longer.
    private bool TryTidy(int width, int height, Predicate<Texture> mustStay)
    {
        if (!card.CopiesWithinPages || pages.Packer.FindEmptiest(width, height, mustStay) is not { } place)
            return false;
        var parts = pages.Packer.Close(place);
        foreach (var part in parts.Where(static part => part.Picture != null).OrderByDescending(static part => part.Width * part.Height))
        {
            var texture = part.Picture!;
            if (!mustStay(texture))
            {
                pages.Drop(texture);
            }
            else if (FindGap(texture, part.Width, part.Height, mustStay) is { } gap)
            {
                // The old place is nobody's, so the new one never touches it.
                pages.Move(texture, gap);
            }
            else
            {
                pages.Packer.Open(place, parts);
                return false;
            }
            part.Picture = null;
        }
        pages.Packer.Free(place);
        return true;
    }

    private PagePacker.Piece? FindGap(Texture texture, int width, int height, Predicate<Texture> mustStay)
    {
        if (pages.Packer.Take(width, height, texture) is { } gap)
            return gap;
        var old = pages.Packer.FindOldest(width, height, mustStay);
        pages.Remove(old);
        return old.Count > 0 || TryTidy(width, height, mustStay) ? pages.Packer.Take(width, height, texture) : null;
    }

    // It stays until its small copy is here. So there will be room soon.
    private void ShrinkLand(long limit, long frame)
    {
        foreach (var texture in pages.Pictures)
        {
            if (!texture.IsLasting || texture.WantedInFrame >= limit || texture.Halvings == PictureDetail.MostHalvings || fetcher.IsExpected(texture))
                continue;
            texture.Want(texture.WantedInFrame - 1, PictureDetail.MostHalvings);
            fetcher.Order(texture);
            EndOfShrinking = frame + FramesToShrink;
        }
    }
}
