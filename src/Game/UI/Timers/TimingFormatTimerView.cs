using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>A <see cref="TimingTimerView"/> that shows the remaining time inside a sentence.</summary>
public sealed class TimingFormatTimerView(QVBText label) : TimingTimerView(label)
{
    private ILocalizedString? _formatLocalization;

    public void StartTimer(ITimingProcess timingProcess, ILocalizedString formatLocalization)
    {
        _formatLocalization = formatLocalization;
        StartTimer(timingProcess);
    }

    protected override ILocalizedString Write(TimeSpan time) => Localization.Format(_formatLocalization!, base.Write(time));
}
