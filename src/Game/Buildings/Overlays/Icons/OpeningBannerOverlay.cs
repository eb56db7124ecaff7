using System.Collections;
using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The ribbon before a finished building. Whoever taps it cuts it, and the town gets its grand opening.</summary>
public sealed class OpeningBannerOverlay : ButtonGridTileIcon
{
    private const float SmallestSize = 0.6f;

    private RestartableRoutine? _grandOpening;
    private Func<float>? _findFreeHeight;

    /// <summary>All of it, which becomes as wide as the house.</summary>
    public required UIRect Banner { get; init; }

    public required Tweener ScissorsTweener { get; init; }

    /// <summary>The ribbon falls.</summary>
    public required AnimatedSpriteImage OpeningAnimation { get; init; }

    public required Tweener OpeningFinishedTweener { get; init; }

    public required ParticleSystem Confetti { get; init; }

    public override bool SpansPicture => true;

    /// <param name="onClicked">Cuts it.</param>
    /// <param name="findFreeHeight">Above what stands in front of the house, as a share of its picture.</param>
    public void Initialize(Action onClicked, Func<float> findFreeHeight)
    {
        Initialize(onClicked);
        _findFreeHeight = findFreeHeight;
        Hang();
    }

    protected override void OnStateChanged(VisibilityStatus state)
    {
        // While it was away, the player may have built in front of it.
        if (IsVisible)
            Hang();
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

    private void Hang()
    {
        var (rect, height) = (Object.Rect, _findFreeHeight?.Invoke() ?? 0);
        (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { Y = height }, rect.AnchorMax with { Y = height });
        Banner.Scale = new Vector2(Math.Clamp(((UIRect)rect.Parent!).Size.X / rect.Size.X, SmallestSize, 1));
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
