using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Where the game wants to look on an island. The camera follows, or begins there when the island is shown.</summary>
public sealed class IslandCameraOperator
{
    public const float DefaultAnimationDuration = 0.6f;

    private GridPoint? _beginning;
    private RoadAgent? _followed;
    private bool _beginsAtExpansion;

    /// <summary>A point and the seconds it may take to get there.</summary>
    public event Action<GridPoint, float>? ScrollToEvent;

    public event Action<float>? ScrollToClosestExpansionEvent;

    public event Action<RoadAgent>? FollowEvent;

    public void ScrollTo(GridPoint target, float duration = DefaultAnimationDuration)
    {
        if (ScrollToEvent == null)
            (_beginning, _followed, _beginsAtExpansion) = (target, null, false);
        else
            ScrollToEvent(target, duration);
    }

    /// <summary>Stays with somebody for a while, until the player touches the island.</summary>
    public void Follow(RoadAgent roadAgent)
    {
        if (FollowEvent == null)
            (_beginning, _followed, _beginsAtExpansion) = (roadAgent.Position, roadAgent, false);
        else
            FollowEvent(roadAgent);
    }

    /// <summary>Whom to follow first, if somebody has asked for it.</summary>
    public RoadAgent? TakeFollowed()
    {
        var followed = _followed;
        _followed = null;
        return followed;
    }

    /// <summary>Where to look first, if somebody has asked for it.</summary>
    /// <param name="findExpansion">Finds the land for sale that is nearest.</param>
    public GridPoint? TakeBeginning(Func<GridPoint?> findExpansion)
    {
        var beginning = _beginsAtExpansion ? findExpansion() : _beginning;
        (_beginning, _beginsAtExpansion) = (null, false);
        return beginning;
    }

    /// <summary>Shows the land for sale that is nearest.</summary>
    public void ScrollToClosestExpansion(float duration = DefaultAnimationDuration)
    {
        if (ScrollToClosestExpansionEvent == null)
            (_beginsAtExpansion, _followed) = (true, null);
        else
            ScrollToClosestExpansionEvent(duration);
    }
}
