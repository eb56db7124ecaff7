using System.Collections;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The ribbon before a finished building. Whoever taps it cuts it, and the town gets its grand opening.</summary>
public sealed class OpeningBannerOverlay : ButtonGridTileIcon
{
    private RestartableRoutine? _grandOpening;

    public required Tweener ScissorsTweener { get; init; }

    /// <summary>The ribbon falls.</summary>
    public required AnimatedSpriteImage OpeningAnimation { get; init; }

    public required Tweener OpeningFinishedTweener { get; init; }

    public required ParticleSystem Confetti { get; init; }

    public override bool SpansPicture => true;

    protected override void OnStateChanged(VisibilityStatus state)
    {
        if (state is VisibilityStatus.Hidden or VisibilityStatus.AnimatingToShow)
            ScissorsTweener.StopAndReset();
        else if (state is VisibilityStatus.Showing)
            ScissorsTweener.PlayIfStopped();
    }

    protected override void RemoveIcon()
    {
        _grandOpening ??= new RestartableRoutine(this, GrandOpening);
        _grandOpening.StartRoutine(restartIfPlaying: true);
    }

    private IEnumerator GrandOpening()
    {
        Button.IsInteractable = false;
        ScissorsTweener.Object.IsActive = false;
        Confetti.Play();
        yield return new WaitForPictures(OpeningAnimation.Definition!.Sprites);
        OpeningAnimation.PlayFromStart();
        while (OpeningAnimation.IsPlaying)
            yield return null;
        OpeningFinishedTweener.Play();
        yield return new WaitUntil(() => !Confetti.IsPlaying && !OpeningFinishedTweener.IsPlaying);
        OnIconRemoved();
    }
}
