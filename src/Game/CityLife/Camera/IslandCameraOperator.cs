using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Lets the game show something on an island. The camera moves there, or starts there if the island isn't open yet.</summary>
public sealed class IslandCameraOperator
{
    /// <summary>The usual duration of a movement, in seconds.</summary>
    public const float DefaultAnimationDuration = 0.6f;

    private GridPoint? _initialPosition;
    private bool _startsAtExpansion;

    /// <summary>Raised with the target, and with the duration in seconds.</summary>
    public event Action<GridPoint, float>? ScrollToEvent;

    public event Action<float>? ScrollToClosestExpansionEvent;

    public void ScrollTo(IGridObject target, float duration = DefaultAnimationDuration) => ScrollTo(target.Area.Center, duration);

    public void ScrollTo(RoadAgent target, float duration = DefaultAnimationDuration) => ScrollTo(target.Position, duration);

    public void ScrollTo(GridPoint target, float duration = DefaultAnimationDuration)
    {
        if (ScrollToEvent == null)
            (_initialPosition, _startsAtExpansion) = (target, false);
        else
            ScrollToEvent(target, duration);
    }

    /// <summary>Returns the position where the camera should start, if there is one, and forgets it.</summary>
    /// <param name="findExpansion">Returns the position of the nearest expansion that is for sale.</param>
    public GridPoint? TakeInitialPosition(Func<GridPoint?> findExpansion)
    {
        var beginning = _startsAtExpansion ? findExpansion() : _initialPosition;
        (_initialPosition, _startsAtExpansion) = (null, false);
        return beginning;
    }

    /// <summary>Shows the nearest expansion that is for sale.</summary>
    public void ScrollToClosestExpansion(float duration = DefaultAnimationDuration)
    {
        if (ScrollToClosestExpansionEvent == null)
            _startsAtExpansion = true;
        else
            ScrollToClosestExpansionEvent(duration);
    }
}
