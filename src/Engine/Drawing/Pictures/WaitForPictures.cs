namespace Harborside.Engine;

/// <summary>
/// Fetches pictures before they are first drawn, so that a scene appears whole. Where nothing is drawn there is nothing to wait for.
/// </summary>
/// <param name="sprites">The pictures.</param>
/// <param name="scale">How many pixels of the screen will show a pixel of theirs, in length. From afar they needn't be as sharp.</param>
public sealed class WaitForPictures(IEnumerable<Sprite> sprites, float scale = 1) : IWait
{
    private readonly Texture[] _textures = [.. sprites.Select(sprite => sprite.Texture)];

    public bool KeepWaiting
    {
        get
        {
            var application = Application.Current;
            if (application.Window == null || !application.IsDrawing)
                return false;
            var pictures = application.Window.Card.Pictures;
            foreach (var texture in _textures)
                texture.Want(application.Clock.Frame, PictureDetail.FindHalvings(scale * pictures.Sharpness));
            pictures.Request(_textures);
            return Array.Exists(_textures, texture => texture.Layer < 0);
        }
    }
}
