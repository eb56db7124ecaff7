using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>Counts down to the end of a timing process, such as a construction. It stops while the process is paused.</summary>
public class TimingTimerView(QVBText label) : BaseTimerView(label)
{
    private ITimingProcess? _process;

    protected override double TimeLeftSeconds => _process?.TimeLeft ?? 0;

    protected override bool HidesSecondZero => true;

    public void StartTimer(ITimingProcess timingProcess)
    {
        _process = timingProcess;
        StartTimer();
    }
}
