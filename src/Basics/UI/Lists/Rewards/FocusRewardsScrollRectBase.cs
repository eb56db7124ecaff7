using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A list of rewards that always stops with one of them in the centre.</summary>
public abstract class FocusRewardsScrollRectBase<TItem> : RewardsScrollRectBase<TItem>
    where TItem : RewardScrollRectItemBase
{
    public event Action? FocusedItemChangedEvent;

    /// <summary>The item in the centre. Setting it scrolls to it.</summary>
    public TItem FocusedItem
    {
        get => Items[GetClosestItemIndex()];
        set => SetFocusedItem(Items.IndexOf(value));
    }

    public void SetFocusedItem(int itemIndex) => GlideTo(Items[itemIndex].Object.Rect);

    /// <summary>Returns the index of the item nearest to the centre, or -1 if there are no items.</summary>
    public int GetClosestItemIndex()
    {
        var (closest, shortest) = (-1, float.PositiveInfinity);
        for (var index = 0; index < Items.Count; index++)
        {
            var place = Items[index].Object.Rect;
            var distance = Vector2.Distance(Viewport.ToLocal(place.ToWorld(place.Rect.Centre)), Viewport.Rect.Centre);
            if (Items[index].Object.IsActive && distance < shortest)
                (closest, shortest) = (index, distance);
        }
        return closest;
    }

    protected override void OnDragEnded()
    {
        if (GetClosestItemIndex() is not (>= 0 and var index))
            return;
        SetFocusedItem(index);
        FocusedItemChangedEvent?.Invoke();
    }
}
