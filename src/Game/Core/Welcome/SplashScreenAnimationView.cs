using System.Collections;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>The splash screen: the sea with the name of the game. It covers the old screen, and then reveals the new one.</summary>
internal sealed class SplashScreenAnimationView : Component
{
    private const float CoveringSeconds = 0.08f;
    private const float RevealingSeconds = 0.3f;

    private readonly CanvasGroup _group;

    /// <param name="coversAtOnce">Whether there is no old screen to fade out.</param>
    /// <param name="lowering">How far the lighthouse and the name of the game are below their places on the title screen.</param>
    public SplashScreenAnimationView(SceneObject screen, bool coversAtOnce, float lowering = 0)
    {
        new TitleBackdrop(screen).Stage
            .Over(Picture(Resources.Pictures["lighthouse"], 220, 330), 0.5f, 0, 0, 20 + lowering)
            .Over(Picture(Resources.Pictures["ui-logo"], 975, 345), 0.5f, 0, 0, 210 + lowering);
        _group = screen.Add(new CanvasGroup { Alpha = coversAtOnce ? 1 : 0 });
        screen.Add(this);
    }

    public event Action<State>? LoadingStateChangedEvent;

    public enum State
    {
        Intro = 0,
        Loading = 1,
        Outro = 2,
        Finished = 3,
    }

    public State LoadingState
    {
        get;
        private set
        {
            field = value;
            LoadingStateChangedEvent?.Invoke(value);
        }
    }

    // Starts with the duration of the last frame, during which the view already existed, but was transparent.
    public void StartIntroAnimation() => StartRoutine(Fade(State.Intro, 1, CoveringSeconds, State.Loading, (float)Application.Current.Clock.RealDelta));

    public void StartOutroAnimation() => StartRoutine(Fade(State.Outro, 0, RevealingSeconds, State.Finished, time: 0));

    private IEnumerator Fade(State during, float to, float seconds, State after, float time)
    {
        LoadingState = during;

        // At the start of the program the view is opaque from the beginning, so there is nothing to wait for.
        for (var from = _group.Alpha; time < seconds && _group.Alpha != to; time += (float)Application.Current.Clock.RealDelta)
        {
            _group.Alpha = from + ((to - from) * time / seconds);
            yield return null;
        }
        _group.Alpha = to;
        LoadingState = after;
    }
}
