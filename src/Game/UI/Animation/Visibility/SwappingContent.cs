namespace Harborside.Game.UI;

/// <summary>A place in which one thing follows another for ever. Between the two animations the next one is put there.</summary>
public sealed class SwappingContent : Component
{
    private Action? _onSwapContent;

    public required Tweener IconInTweener { get; init; }

    public required Tweener IconOutTweener { get; init; }

    /// <param name="onSwapContent">Puts the next thing there.</param>
    public void Play(Action? onSwapContent)
    {
        _onSwapContent = onSwapContent;
        IconInTweener.PlayFromStart();
    }

    public void Stop()
    {
        IconInTweener.StopAndReset();
        IconOutTweener.StopAndReset();
    }

    protected override void OnCreated()
    {
        IconInTweener.FinishedPlaying += OnIconInTweenerFinishedPlaying;
        IconOutTweener.FinishedPlaying += OnIconOutTweenerFinishedPlaying;
    }

    protected override void OnDestroyed()
    {
        IconInTweener.FinishedPlaying -= OnIconInTweenerFinishedPlaying;
        IconOutTweener.FinishedPlaying -= OnIconOutTweenerFinishedPlaying;
    }

    private void OnIconInTweenerFinishedPlaying(Tweener tweener)
    {
        _onSwapContent?.Invoke();
        IconOutTweener.PlayFromStart();
    }

    private void OnIconOutTweenerFinishedPlaying(Tweener tweener) => IconInTweener.PlayFromStart();
}
