using System.Collections;

namespace Harborside.Game.UI;

/// <summary>A bar with two fills: what is there, and behind it what is about to come.</summary>
public abstract class BaseProgressBar : Component
{
    private readonly Surface _track = Build.Ground("Progress", Surfaces.Track);
    private readonly BarFill _coming = Build.New("Coming").Add(new BarFill { Colour = Colour.White.WithAlpha(0.45f) });
    private Run? _run;
    private Routine? _routine;

    protected BaseProgressBar(ProgressBarType type, QVBText? label)
    {
        Label = label;
        _track.Lay(_coming, Insets.All(3)).Lay(Fill, Insets.All(3));
        if (label != null)
            _track.Lay(label, default);
        _track.Object.Add(this);
        ApplyStyle(type);
    }

    /// <summary>Tells every share that is shown, also those on the way.</summary>
    public event Action<float>? AnimationPercentageShownEvent;

    public BarFill Fill { get; } = Build.New("Fill").Add(new BarFill());

    public QVBText? Label { get; }

    /// <summary>Seconds for the way from empty to full.</summary>
    public float AnimationSpeed { get; init; } = 5;

    /// <summary>The share that was set or reached last.</summary>
    public float CurrentPercentage { get; protected set; }

    public void ApplyStyle(ProgressBarType type)
    {
        if (type != ProgressBarType.None)
            ApplyStyle(ProgressBarStyleSettingsAssetCollection.GetAsset(type));
    }

    public void ApplyStyle(ProgressBarStyleSettings style)
    {
        _track.Style = style.Background;
        Fill.Tone = _coming.Tone = style.Fill;
        Label?.ApplyStyle(style.TextStyleSettings);
    }

    public void SetFillAmount(float progress, float background)
    {
        Fill.Amount = progress;
        _coming.Amount = background;
        AnimationPercentageShownEvent?.Invoke(progress);
    }

    /// <summary>Forgets where the bar was going.</summary>
    public void StopAnimateProgress()
    {
        _routine?.Stop();
        (_routine, _run) = (null, null);
    }

    /// <param name="onStep">Gets how much of the way is done, and whether that was all.</param>
    protected void Animate(float from, float to, Action<float, bool> onStep)
    {
        StopAnimateProgress();
        _run = new Run(Math.Abs(to - from) * AnimationSpeed, onStep);
        TryStart();
    }

    // A bar that slept on its way goes on when it wakes.
    protected override void OnEnabled() => TryStart();

    private void TryStart()
    {
        if (_run == null || !Object.IsActiveInScene)
            return;
        var routine = StartRoutine(Follow(_run));

        // The way may have been done with its first step.
        _routine = _run == null ? null : routine;
    }

    private IEnumerator Follow(Run run)
    {
        for (; run.Time < run.Duration; run.Time += Application.Current.Clock.Delta)
        {
            run.OnStep(run.Time / run.Duration, false);
            yield return null;
        }
        (_routine, _run) = (null, null);
        run.OnStep(1, true);
    }

    private sealed record Run(float Duration, Action<float, bool> OnStep)
    {
        public float Time { get; set; }
    }
}
