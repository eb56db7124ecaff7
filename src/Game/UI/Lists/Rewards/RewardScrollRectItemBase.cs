namespace Harborside.Game.UI;

/// <summary>One thing in a <see cref="RewardsScrollRectBase{TItem}"/>, with the way in which it comes.</summary>
public abstract class RewardScrollRectItemBase : Component
{
    public abstract bool IsAnimating { get; }

    public abstract void AnimateIn();

    /// <summary>Shows it as it is before it has come, or afterwards.</summary>
    public abstract void ResetAnimation(bool resetToEnd);
}
