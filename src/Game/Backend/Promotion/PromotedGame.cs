using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>One ad that can be pressed. It counts as seen once all of it was to be seen.</summary>
public sealed class PromotedGame : Component
{
    private CrossPromoAd? _ad;

    public required QVBButton Button { get; init; }

    public required Image Image { get; init; }

    /// <summary>What it can be scrolled out of; nothing when left out.</summary>
    public UIRect? Viewport { get; init; }

    public static PromotedGame Create(float width, float height, UIRect? viewport = null)
    {
        var image = Build.Picture(sprite: null, width, height);
        var button = Build.Pressable(Tone.Blue, image, Build.Near, height + (2 * Build.Near));
        var view = button.Object.Add(new PromotedGame { Button = button, Image = image, Viewport = viewport });
        button.Clicked += () => view._ad?.Click();
        return view;
    }

    public void Show(CrossPromoAd ad) => (_ad, Image.Sprite) = (ad, ad.Sprite);

    // Only now the layout is settled.
    protected override void OnLateUpdate()
    {
        if (_ad is { IsViewed: false } ad && IsFullyVisible())
            ad.AddView();
    }

    private bool IsFullyVisible()
    {
        if (Viewport == null)
            return true;
        // The first one in a list touches its edge.
        var (seen, all) = (Viewport.GetWorldRect(), Object.Rect.GetWorldRect().Grow(-1));
        return seen.Contains(new Vector2(all.X, all.Y)) && seen.Contains(new Vector2(all.Right, all.Top));
    }
}
