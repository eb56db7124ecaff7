namespace Harborside.Game.UI;

/// <summary>A switch with three states. Each state has an animation that leads to it.</summary>
public sealed class AnimatedProgressToggle(Tweener inactiveTweener, Tweener inProgressTweener, Tweener activeTweener) : Component
{
    private State _currentState;

    public enum State
    {
        InActive = 0,
        InProgress = 1,
        Active = 2,
    }

    public void Toggle(State state, bool animated)
    {
        if (animated)
            ToggleAnimated(state);
        else
            ToggleInstant(state);
    }

    public void ToggleAnimated(State state)
    {
        if (state == _currentState)
            return;
        _currentState = state;
        StopAllTweeners();
        GetTweenerForState(state).Play();
    }

    public void ToggleInstant(State state)
    {
        _currentState = state;
        StopAllTweeners();
        GetTweenerForState(state).Reset(resetToEnd: true);
    }

    public Tweener GetTweenerForState(State state) => state switch
    {
        State.InProgress => inProgressTweener,
        State.Active => activeTweener,
        _ => inactiveTweener,
    };

    public void StopAllTweeners()
    {
        inactiveTweener.StopIfPlaying();
        activeTweener.StopIfPlaying();
        inProgressTweener.StopIfPlaying();
    }
}
