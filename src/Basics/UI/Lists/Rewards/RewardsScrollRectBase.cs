using System.Collections;

namespace Harborside.Game.UI;

/// <summary>A horizontal list of rewards that appear one after the other. A click shows all of them at once.</summary>
public abstract class RewardsScrollRectBase<TItem> : ScrollView
    where TItem : RewardScrollRectItemBase
{
    private Routine? _animationRoutine;

    protected RewardsScrollRectBase()
    {
        IsHorizontal = true;
        IsVertical = false;
        Alignment = TextAnchor.MiddleCenter;
    }

    public event Action? AnimationFinishedEvent;

    public IReadOnlyList<TItem> Items { get; private set; } = [];

    /// <summary>Covers the items during the animation. A click on it should call <see cref="FinishAnimation"/>.</summary>
    protected SceneObject? AnimationOverlay { get; init; }

    public void Initialize(IReadOnlyList<TItem> items)
    {
        Items = items;
        foreach (var item in items)
            item.ResetAnimation(resetToEnd: false);
        AnimationOverlay?.IsActive = false;
    }

    public void Deinitialize()
    {
        _animationRoutine?.Stop();
        foreach (var item in Items)
            item.Object.Destroy();
        Items = [];
    }

    public void StartAnimation()
    {
        _animationRoutine?.Stop();
        AnimationOverlay?.IsActive = true;
        _animationRoutine = StartRoutine(AnimationRoutine());
    }

    public void FinishAnimation()
    {
        AnimationOverlay?.IsActive = false;
        _animationRoutine?.Stop();
        foreach (var item in Items)
            item.ResetAnimation(resetToEnd: true);
        AnimationFinishedEvent?.Invoke();
    }

    /// <summary>Makes the items appear, and then calls <see cref="FinishAnimation"/>.</summary>
    protected abstract IEnumerator AnimationRoutine();
}
