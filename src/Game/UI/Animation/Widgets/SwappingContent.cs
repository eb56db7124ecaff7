namespace Harborside.Game.UI;

/// <summary>Shows one thing after the other in the same place: one way out, the next one in, for ever.</summary>
public sealed class SwappingContent : Component
{
    private const float Seconds = 2.4f, SwapSeconds = 0.15f, Small = 0.7f;

    private readonly Tweener _iconInTweener, _iconOutTweener;
    private Action? _onSwapContent;

    /// <param name="iconInTweener">Leads to the moment in which the content may change.</param>
    /// <param name="iconOutTweener">Leads away from it.</param>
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

    /// <summary>Lets a picture shrink a little while it changes.</summary>
    public static SwappingContent On(Image picture) => picture.Object.Add(new SwappingContent(
        picture.Object.Add(new Tweener(Tween.Scale(1, Small).After(Seconds).Over(SwapSeconds))),
        picture.Object.Add(new Tweener(Tween.Scale(Small, 1).Over(SwapSeconds, Ease.BackOut)))));

    public void Play(Action onSwapContent)
    {
        _onSwapContent = onSwapContent;
        _iconInTweener.PlayFromStart();
    }

    /// <summary>What is shown now stays, as large as it is.</summary>
    public void Stop()
    {
        _iconOutTweener.StopAndReset(resetToEnd: true);
        _iconInTweener.StopAndReset();
    }
}
