namespace Harborside.Game.UI;

/// <summary>A progress bar without a text.</summary>
public sealed class ProgressBar(ProgressBarType type) : BaseProgressBar(type, label: null)
{
    public void SetProgress(float progress, float? background = null)
    {
        StopAnimateProgress();
        Show(progress, background);
    }

    public void AnimateProgress(float to, float? background = null, Action<float, bool>? onStep = null)
    {
        var from = CurrentPercentage;
        base.AnimateProgress(from, to, (way, isFinished) =>
        {
            Show(float.Lerp(from, to, way), background ?? to);
            onStep?.Invoke(way, isFinished);
        });
    }

    private void Show(float progress, float? background)
    {
        CurrentPercentage = progress;
        SetFillAmount(progress, background ?? progress);
    }
}
