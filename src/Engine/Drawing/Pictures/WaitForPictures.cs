namespace Harborside.Engine;

/// <summary>
/// Fetches pictures before they are first drawn, so that a scene appears whole. Without a window there is nothing to wait for.
/// </summary>
public sealed class WaitForPictures(IEnumerable<Sprite> sprites) : IWait
{
    private readonly Texture[] _textures = [.. sprites.Select(sprite => sprite.Texture)];

    public bool KeepWaiting
    {
        get
        {
            var application = Application.Current;
            if (application.Window == null)
                return false;
            foreach (var texture in _textures)
                texture.WantedInFrame = application.Clock.Frame;
            application.Window.Card.Pictures.Request(_textures);
            return Array.Exists(_textures, texture => texture.Layer < 0);
        }
    }
}
