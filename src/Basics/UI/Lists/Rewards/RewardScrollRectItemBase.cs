namespace Harborside.Game.UI;

/// <summary>An item of a <see cref="RewardsScrollRectBase{TItem}"/>, with an animation in which it appears.</summary>
public abstract class RewardScrollRectItemBase : Component
{
    public abstract bool IsAnimating { get; }

    public abstract void AnimateIn();

    /// <summary>Shows the state before the animation, or after it.</summary>
    public abstract void ResetAnimation(bool resetToEnd);
}
