using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>How far a building site is, and how long it will take.</summary>
public sealed class ProgressOverlay : GridTileIcon
{
    private ITimingProcess? _process;

    public required BaseProgressBar ProgressBar { get; init; }

    public required TimingTimerView TimerView { get; init; }

    public override bool ShowWhileTilesHidden => true;

    public void Initialize(ITimingProcess process, ProgressBarType progressBarType)
    {
        _process = process;
        ProgressBar.ApplyStyle(progressBarType);
        TimerView.StartTimer(process);
    }

    protected override void OnUpdate()
    {
        if (_process != null)
            ProgressBar.SetFillAmount(_process.CompletionPercentage, 0);
    }
}
