using System.Collections;

namespace Harborside.Game.UI;

/// <summary>A progress bar with two fills: the present progress, and behind it a lighter one for the progress to come.</summary>
public abstract class BaseProgressBar : Component
{
    private readonly Surface _track = Build.Ground("Progress", Surfaces.Track);
    private readonly BarFill _backgroundFill = Build.New("Coming").Add(new BarFill { Colour = Colour.White.WithAlpha(0.45f) });
    private ProgressAnimation? _animation;
    private Routine? _routine;

    protected BaseProgressBar(ProgressBarType type, QVBText? label)
    {
        Label = label;
        _track.Lay(_backgroundFill, Insets.All(3)).Lay(Fill, Insets.All(3));
        if (label != null)
            _track.Lay(label, default);
        _track.Object.Add(this);
        ApplyStyle(type);
    }

    /// <summary>Raised with each displayed progress from 0 to 1, including the steps of animations.</summary>
    public event Action<float>? AnimationPercentageShownEvent;

    public BarFill Fill { get; } = Build.New("Fill").Add(new BarFill());

    public QVBText? Label { get; }

    /// <summary>The duration of an animation from empty to full, in seconds.</summary>
    public float AnimationSpeed { get; init; } = 5;

    /// <summary>The displayed progress, from 0 to 1.</summary>
    public float CurrentPercentage { get; protected set; }

    public void ApplyStyle(ProgressBarType type)
    {
        if (type != ProgressBarType.None)
            ApplyStyle(ProgressBarStyleSettingsAssetCollection.GetAsset(type));
    }

    public void ApplyStyle(ProgressBarStyleSettings style)
    {
        _track.Style = style.Background;
        SetFill(style.Fill);
        Label?.ApplyStyle(style.TextStyleSettings);
    }

    public void SetFill(Colour colour) => Fill.Tone = _backgroundFill.Tone = colour;

    public void SetFillAmount(float progress, float background)
    {
        Fill.Amount = progress;
        _backgroundFill.Amount = background;
        AnimationPercentageShownEvent?.Invoke(progress);
    }

    /// <summary>Stops the animation at the present progress.</summary>
    public void StopAnimateProgress()
    {
        _routine?.Stop();
        (_routine, _animation) = (null, null);
    }

    /// <summary>Starts an animation, whose steps the caller shows.</summary>
    /// <param name="from">The progress at the start, which determines the duration.</param>
    /// <param name="to">The progress at the end.</param>
    /// <param name="onStep">Called in each frame with the share of the animation that is done, and whether it has finished.</param>
    public void AnimateProgress(float from, float to, Action<float, bool> onStep)
    {
        StopAnimateProgress();
        _animation = new ProgressAnimation(Math.Abs(to - from) * AnimationSpeed, onStep);
        TryStart();
    }

    // Continues an animation that was interrupted because the object was inactive.
    protected override void OnEnabled() => TryStart();

    private void TryStart()
    {
        if (_animation == null || _routine is { IsRunning: true } || !Object.IsActiveInScene)
            return;
        var routine = StartRoutine(PlayAnimation(_animation));

        // The animation may have finished in its first step already.
        if (routine.IsRunning)
            _routine = routine;
    }

    private IEnumerator PlayAnimation(ProgressAnimation animation)
    {
        for (; animation.Time < animation.Duration; animation.Time += Application.Current.Clock.Delta)
        {
            animation.OnStep(animation.Time / animation.Duration, false);
            yield return null;
        }
        (_routine, _animation) = (null, null);
        animation.OnStep(1, true);
    }

    private sealed record ProgressAnimation(float Duration, Action<float, bool> OnStep)
    {
        public float Time { get; set; }
    }
}
