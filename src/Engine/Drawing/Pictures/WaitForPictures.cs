namespace Harborside.Engine;

/// <summary>
/// Fetches pictures before they are first drawn, so that a scene appears whole. Where nothing is drawn there is nothing to wait for.
/// </summary>
/// <param name="pictures">The pictures, and how many pixels of the screen will show a pixel of each, in length. From afar they needn't be as sharp.</param>
/// <param name="nearer">Those that are seen from nearer soon after, in the same way. They find room, but nobody waits for them.</param>
public sealed class WaitForPictures(IEnumerable<(Sprite Sprite, float Scale)> pictures, IEnumerable<(Sprite Sprite, float Scale)>? nearer = null) : IWait
{
    private readonly (Texture Texture, float Scale)[] _pictures = [.. pictures.Select(picture => (picture.Sprite.Texture, picture.Scale))];
    private readonly (Texture Texture, float Scale)[] _nearer = [.. (nearer ?? []).Select(picture => (picture.Sprite.Texture, picture.Scale))];
    private readonly Texture[] _textures = [.. pictures.Select(picture => picture.Sprite.Texture)];

    public WaitForPictures(IEnumerable<Sprite> sprites, float scale = 1)
        : this(sprites.Select(sprite => (sprite, scale)))
    {
    }

    /// <summary>Whether something covers the screen until they are there. Nobody then sees that frames take longer.</summary>
    public bool IsBehindCover { get; init; }

    public bool KeepWaiting
    {
        get
        {
            var application = Application.Current;
            if (application.Window == null || !application.IsDrawing)
                return false;
            var store = application.Window.Card.Pictures;
            if (IsBehindCover)
                store.HurryBehindCover();
            foreach (var (texture, scale) in _pictures)
                texture.Want(application.Clock.Frame, PictureDetail.FindHalvings(scale * store.Sharpness));
            store.Expect(_nearer.Sum(static picture => CountMore(picture.Texture, PictureDetail.FindHalvings(picture.Scale))));
            store.Request(_textures);
            return Array.Exists(_textures, texture => texture.Layer < 0);
        }
    }

    private static int CountMore(Texture texture, int halvings) =>
        texture.Layer >= 0 && texture.Halvings <= halvings ? 0 : texture.CountPixels(halvings) - texture.CountPixels(texture.WantedHalvings);
}
