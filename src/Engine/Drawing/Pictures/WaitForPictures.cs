namespace Harborside.Engine;

/// <summary>Waits until pictures are loaded, so that a scene appears complete. Doesn't wait if nothing is drawn.</summary>
/// <param name="pictures">The pictures, each with a scale: how many pixels of the screen will show one of its pixels, along one side. With
/// a small scale, a smaller copy is loaded. If a picture has several, the largest one counts.</param>
public sealed class WaitForPictures(IEnumerable<(Sprite Sprite, float Scale)> pictures) : IWait
{
    private readonly (Texture Texture, float Scale)[] _pictures = [.. pictures.Select(picture => (picture.Sprite.Texture, picture.Scale))];
    private readonly Texture[] _textures = [.. pictures.Select(picture => picture.Sprite.Texture)];

    public WaitForPictures(IEnumerable<Sprite> sprites, float scale = 1)
        : this(sprites.Select(sprite => (sprite, scale)))
    {
    }

    /// <summary>
    /// Whether something covers the screen until the pictures are loaded. Then frames may take longer, because the player doesn't notice.
    /// </summary>
    public bool IsBehindCover { get; init; }

    public bool KeepWaiting
    {
        get
        {
            var application = Application.Current;
            if (application.Window == null || !application.IsDrawing)
                return false;
            var store = application.Window.GraphicsDevice.Pictures;
            if (IsBehindCover)
                store.AllowLongFrames();
            foreach (var (texture, scale) in _pictures)
                texture.RequestMipLevel(application.Clock.Frame, MipLevels.GetMipLevel(scale * store.Sharpness));
            store.Request(_textures);
            return Array.Exists(_textures, texture => texture.Layer < 0);
        }
    }
}
