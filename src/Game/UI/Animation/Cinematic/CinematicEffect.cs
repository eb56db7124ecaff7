using System.Collections;
using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.Popups;

namespace Harborside.Game.UI;

/// <summary>Clouds that close over the old island and open over the new one. Whoever changes islands waits for them in between.</summary>
public sealed class CinematicEffect : SingletonComponent<CinematicEffect>
{
    // Nobody wants to wait for clouds that only hide the way; while they open the island can be used already.
    private const float ClosingSeconds = 0.18f;
    private const float OpeningSeconds = 0.5f;
    private const float MinScale = 3;
    private const float LoadScale = 5;
    private const float MaxScale = 7;

    private Routine? _fadeRoutine;

    /// <summary>Raised when the clouds begin to close, and when the last one is gone.</summary>
    public event Action? IsShowingChangedEvent;

    public required Camera Camera { get; init; }

    public required CanvasGroup CanvasGroup { get; init; }

    public required Transform Background { get; init; }

    public required Tweener EventIslandInTransitionTweener { get; init; }

    /// <summary>Played backwards.</summary>
    public required Tweener EventIslandOutTransitionTweener { get; init; }

    public required CinematicEffectPlayerView PlayerView { get; init; }

    public bool IsShowing => Camera.IsEnabled;

    /// <summary>Ends when nothing of the island can be seen any more.</summary>
    /// <param name="scaleUp">Whether the player comes nearer; else he moves away.</param>
    /// <param name="showEventIslandInTransition">Whether somebody travels there.</param>
    /// <param name="showEventIslandOutTransition">Whether he travels back.</param>
    /// <param name="profileData">Whose island it is, when it isn't the player's.</param>
    public Routine ShowAnimated(
        bool scaleUp, bool showEventIslandInTransition = false, bool showEventIslandOutTransition = false, ProfileData? profileData = null)
    {
        StopRoutine();
        PlayerView.UpdateVisuals(profileData);
        PlayTransition(showEventIslandInTransition, showEventIslandOutTransition);
        return _fadeRoutine = StartRoutine(Show(scaleUp ? MinScale : MaxScale));
    }

    /// <summary>Ends when the last cloud is gone. The island can be used before.</summary>
    public Routine HideAnimated(bool scaleUp)
    {
        StopRoutine();
        return _fadeRoutine = StartRoutine(Hide(scaleUp ? MaxScale : MinScale));
    }

    public void ShowInstant(bool showEventIslandInTransition = false, bool showEventIslandOutTransition = false)
    {
        StopRoutine();
        PlayerView.UpdateVisuals(null);
        PlayTransition(showEventIslandInTransition, showEventIslandOutTransition);
        (Camera.IsEnabled, CanvasGroup.BlocksPointers) = (true, true);
        Fade(1, LoadScale);
    }

    public void HideInstant()
    {
        StopRoutine();
        Camera.IsEnabled = false;
        EventIslandInTransitionTweener.StopAndReset();
        EventIslandOutTransitionTweener.StopAndReset();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        HideInstant();
        StartRoutine(FetchPictures());
    }

    protected override void OnDestroyed()
    {
        StopRoutine();
        base.OnDestroyed();
    }

    // There is no time for it when the clouds are wanted.
    private IEnumerator FetchPictures()
    {
        yield return new WaitForPictures(Object.GetInChildren<Image>().Select(image => image.Sprite).OfType<Sprite>());
    }

    private void StopRoutine()
    {
        _fadeRoutine?.Stop();
        SpinnerManager.PopSpinnerRequest(this);
    }

    private void PlayTransition(bool isIn, bool isOut)
    {
        if (isIn)
            EventIslandInTransitionTweener.PlayFromStart();
        else if (isOut)
            EventIslandOutTransitionTweener.PlayReverseFromEnd();
    }

    private IEnumerator Show(float fromScale)
    {
        CanvasGroup.BlocksPointers = true;
        SetShowing(true);
        for (var time = 0.0; time < ClosingSeconds; time += Application.Current.Clock.RealDelta)
        {
            Fade((float)time / ClosingSeconds, fromScale);
            yield return null;
        }
        Fade(1, fromScale);
        yield return new WaitUntil(() => !EventIslandInTransitionTweener.IsPlaying && !EventIslandOutTransitionTweener.IsPlaying);
        SpinnerManager.PushSpinnerRequest(this);
    }

    private IEnumerator Hide(float toScale)
    {
        CanvasGroup.BlocksPointers = false;
        for (var time = 0.0; time < OpeningSeconds; time += Application.Current.Clock.RealDelta)
        {
            Fade(1 - ((float)time / OpeningSeconds), toScale);
            yield return null;
        }
        SetShowing(false);
    }

    private void Fade(float covered, float outerScale)
    {
        CanvasGroup.Alpha = Ease.InOut(covered);
        Background.Scale = new Vector2(float.Lerp(outerScale, LoadScale, covered));
    }

    private void SetShowing(bool isShowing)
    {
        Camera.IsEnabled = isShowing;
        IsShowingChangedEvent?.Invoke();
    }
}
