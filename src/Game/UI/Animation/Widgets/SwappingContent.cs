namespace Harborside.Game.UI;

/// <summary>Shows one thing after the other in the same place: one way out, the next one in, for ever.</summary>
public sealed class SwappingContent : Component
{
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

    public void Play(Action onSwapContent)
    {
        _onSwapContent = onSwapContent;
        _iconInTweener.PlayFromStart();
    }

    public void Stop()
    {
        _iconInTweener.StopAndReset();
        _iconOutTweener.StopAndReset();
    }
}
