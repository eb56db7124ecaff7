namespace Harborside.Game.UI;

/// <summary>Shows different contents in turn, with one animation before and one after each change.</summary>
public sealed class SwappingContent : Component
{
    private const float Seconds = 2.4f, SwapSeconds = 0.15f, Small = 0.7f;

    private readonly Tweener _iconInTweener, _iconOutTweener;
    private Action? _onSwapContent;

    /// <param name="iconInTweener">Played before the content changes.</param>
    /// <param name="iconOutTweener">Played after the content has changed.</param>
    public SwappingContent(Tweener iconInTweener, Tweener iconOutTweener)
    {
        (_iconInTweener, _iconOutTweener) = (iconInTweener, iconOutTweener);
        iconInTweener.FinishedPlaying += _ =>
        {
            _onSwapContent?.Invoke();
            iconOutTweener.PlayFromStart();
        };
        iconOutTweener.FinishedPlaying += _ => iconInTweener.PlayFromStart();
    }

    /// <summary>Creates animations in which a picture shrinks, changes, and grows again.</summary>
    public static SwappingContent On(Image picture) => picture.Object.Add(new SwappingContent(
        picture.Object.Add(new Tweener(Tween.Scale(1, Small).After(Seconds).Over(SwapSeconds))),
        picture.Object.Add(new Tweener(Tween.Scale(Small, 1).Over(SwapSeconds, Ease.BackOut)))));

    /// <summary>Starts the animation.</summary>
    /// <param name="onSwapContent">Called each time to show the next content.</param>
    public void Play(Action onSwapContent)
    {
        _onSwapContent = onSwapContent;
        _iconInTweener.PlayFromStart();
    }

    /// <summary>Stops with the present content in its full size.</summary>
    public void Stop()
    {
        _iconOutTweener.StopAndReset(resetToEnd: true);
        _iconInTweener.StopAndReset();
    }
}
