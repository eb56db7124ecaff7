using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Lets the game show something on an island. The camera moves there, or starts there if the island isn't open yet.</summary>
public sealed class IslandCameraOperator
{
    private GridPoint? _initialPosition;
    private bool _startsAtExpansion;

    public event Action<GridPoint>? ScrollToEvent;

    public event Action? ScrollToClosestExpansionEvent;

    public void ScrollTo(GridPoint target)
    {
        if (ScrollToEvent == null)
            (_initialPosition, _startsAtExpansion) = (target, false);
        else
            ScrollToEvent(target);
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
    public void ScrollToClosestExpansion()
    {
        if (ScrollToClosestExpansionEvent == null)
            _startsAtExpansion = true;
        else
            ScrollToClosestExpansionEvent();
    }
}
