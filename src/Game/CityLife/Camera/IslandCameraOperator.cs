using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Where the game wants to look on an island. The camera follows, or begins there when the island is shown.</summary>
public sealed class IslandCameraOperator
{
    public const float DefaultAnimationDuration = 0.6f;

    private GridPoint? _beginning;

    /// <summary>A point and the seconds it may take to get there.</summary>
    public event Action<GridPoint, float>? ScrollToEvent;

    public event Action<float>? ScrollToClosestExpansionEvent;

    public void ScrollTo(GridPoint target, float duration = DefaultAnimationDuration)
    {
        if (ScrollToEvent == null)
            _beginning = target;
        else
            ScrollToEvent(target, duration);
    }

    /// <summary>Where to look first, if somebody has asked for it.</summary>
    public GridPoint? TakeBeginning()
    {
        var beginning = _beginning;
        _beginning = null;
        return beginning;
    }

    /// <summary>Shows the land for sale that is nearest.</summary>
    public void ScrollToClosestExpansion(float duration = DefaultAnimationDuration) => ScrollToClosestExpansionEvent?.Invoke(duration);
}
