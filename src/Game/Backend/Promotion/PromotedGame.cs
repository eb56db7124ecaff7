using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>
/// An ad that can be clicked, twice as large as its picture if there is room. It counts as viewed when all of it has been visible. Its picture
/// is freed together with it.
/// </summary>
public sealed class PromotedGame : Component
{
    private const float Scale = 2;

    private readonly Image _image = Build.Picture(sprite: null, 0, 0);
    private readonly Vector2 _maxSize;
    private readonly UIRect? _viewport;

    /// <param name="viewport">The visible area of the list in which the ad can be scrolled; null if it isn't in a list.</param>
    public PromotedGame(float maxWidth, float maxHeight, UIRect? viewport = null)
    {
        (_maxSize, _viewport) = (new Vector2(maxWidth, maxHeight), viewport);
        Button = Build.Pressable(Tone.Blue, _image, Build.Near, maxHeight);
        Button.Clicked += () => Ad?.Click();
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    public CrossPromoAd? Ad { get; private set; }

    /// <summary>The size of the picture on the screen, if there is room for it.</summary>
    public Vector2 Size { get; private set; }

    public void Show(CrossPromoAd ad)
    {
        if (Ad != ad)
            Ad?.Release();
        (Ad, _image.Sprite) = (ad, ad.Sprite);
        var size = ad.Sprite.Rectangle.Size;
        Size = size * Math.Min(Scale, Math.Min(_maxSize.X / size.X, _maxSize.Y / size.Y));
        _image.HighAtMost(Size.Y);
        Button.HighAtMost(Size.Y + (2 * Build.Near));
        (Placement.Of(_image).MinWidth, Placement.Of(_image).PreferredWidth) = (0, Size.X);
    }

    // Runs after all updates of the frame, because these can scroll the list.
    protected override void OnLateUpdate() => Ad?.AddViewIfFullyVisible(Object.Rect, _viewport);

    protected override void OnDestroyed() => Ad?.Release();
}
