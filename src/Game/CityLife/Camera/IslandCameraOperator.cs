using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Where the game wants to look on an island. The camera follows, if there is one.</summary>
public sealed class IslandCameraOperator
{
    public const float DefaultAnimationDuration = 0.6f;

    /// <summary>A point and the seconds it may take to get there.</summary>
    public event Action<GridPoint, float>? ScrollToEvent;

    public event Action<float>? ScrollToClosestExpansionEvent;

    public void ScrollTo(GridPoint target, float duration = DefaultAnimationDuration) => ScrollToEvent?.Invoke(target, duration);

    /// <summary>Shows the land for sale that is nearest.</summary>
    public void ScrollToClosestExpansion(float duration = DefaultAnimationDuration) => ScrollToClosestExpansionEvent?.Invoke(duration);
}
