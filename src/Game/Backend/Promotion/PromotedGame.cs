using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>One ad that can be pressed. It counts as seen once all of it was to be seen.</summary>
public sealed class PromotedGame : Component
{
    private readonly Image _image;
    private readonly UIRect? _viewport;

    /// <param name="viewport">What it can be scrolled out of; nothing when left out.</param>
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

    // Only now the layout is settled.
    protected override void OnLateUpdate()
    {
        if (Ad is { IsViewed: false } ad && IsFullyVisible())
            ad.AddView();
    }

    private bool IsFullyVisible()
    {
        if (_viewport == null)
            return true;
        // The first one in a list touches its edge.
        var (seen, all) = (_viewport.GetWorldRect(), Object.Rect.GetWorldRect().Grow(-1));
        return seen.Contains(new Vector2(all.X, all.Y)) && seen.Contains(new Vector2(all.Right, all.Top));
    }
}
