using System.Collections;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows currencies side by side. They appear one after the other.</summary>
public sealed class RewardsScrollRect : FocusRewardsScrollRectBase<RewardScrollRectItem>
{
    private const float ItemSize = 150, SingleItemSize = 300, Gap = Build.Edge;

    private readonly float _width;

    /// <param name="width">The width of the list. Items that don't fit can be scrolled.</param>
    public RewardsScrollRect(float width)
    {
        _width = width;
        Build.Scrolled(this);
        Content.Object.Add(new UI.Stack(Axis.Horizontal, Gap));
        Content.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        AnimationOverlay = new SceneObject("Overlay", new UIRect(), Viewport.Object);
        AnimationOverlay.Rect.Fill();
        AnimationOverlay.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        AnimationOverlay.Add(new Button { TakesFocus = false }).Clicked += FinishAnimation;
    }

    public void Show(Currencies currencies, RewardDistributorView distributorView)
    {
        Deinitialize();
        Currency[] shown = [.. currencies.OnlyPositive().Where(distributorView.CanShowCurrency)];
        var size = shown.Length == 1 ? SingleItemSize : ItemSize;
        RewardScrollRectItem[] items = [.. shown.Select(currency => CreateItem(currency, size))];

        // Large numbers are wider than the pictures, and their shadows reach below them.
        this.Wide(_width).High(size + Build.Near);
        Initialize(items);
        if (items.Length > 0)
            StartAnimation();
    }

    protected override IEnumerator AnimationRoutine()
    {
        yield return new WaitSeconds(RewardScrollRectItem.StartDelay);
        foreach (var item in Items)
        {
            item.AnimateIn();
            GlideTo(item.Object.Rect);
            yield return new WaitSeconds(RewardScrollRectItem.Interval);
        }
        while (Items[^1].IsAnimating)
            yield return null;
        SetFocusedItem((Items.Count - 1) / 2);
        FinishAnimation();
    }

    private RewardScrollRectItem CreateItem(Currency currency, float size)
    {
        var view = new RewardView(size);
        view.Initialize(currency);
        view.Object.SetParent(Content.Object);
        return new RewardScrollRectItem(view.Object);
    }
}
