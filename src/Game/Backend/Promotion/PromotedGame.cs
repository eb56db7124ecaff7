using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>An ad that can be clicked. It counts as viewed when all of it has been visible.</summary>
public sealed class PromotedGame : Component
{
    private readonly Image _image;
    private readonly UIRect? _viewport;

    /// <param name="viewport">The visible area of the list in which the ad can be scrolled; null if it isn't in a list.</param>
    public PromotedGame(float width, float height, UIRect? viewport = null)
    {
        (_image, _viewport) = (Build.Picture(sprite: null, width, height), viewport);
        Button = Build.Pressable(Tone.Blue, _image, Build.Near, height + (2 * Build.Near));
        Button.Clicked += () => Ad?.Click();
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    public CrossPromoAd? Ad { get; private set; }

    public void Show(CrossPromoAd ad) => (Ad, _image.Sprite) = (ad, ad.Sprite);

    // Runs after all updates of the frame, because these can scroll the list.
    protected override void OnLateUpdate()
    {
        if (Ad is { IsViewed: false } ad && IsFullyVisible())
            ad.AddView();
    }

    private bool IsFullyVisible()
    {
        if (_viewport == null)
            return true;
        // Tolerates one unit on each side, because the first ad of a list touches its edge.
        var (viewport, area) = (_viewport.GetWorldRect(), Object.Rect.GetWorldRect().Grow(-1));
        return viewport.Contains(new Vector2(area.X, area.Y)) && viewport.Contains(new Vector2(area.Right, area.Top));
    }
}
