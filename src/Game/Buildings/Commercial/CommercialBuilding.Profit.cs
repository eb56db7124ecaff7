using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>
/// How the building earns: a profit cycle runs, its profit waits until the player has collected it, and only then does the next cycle
/// begin. No cycle runs during a conversion.
/// </summary>
public sealed partial class CommercialBuilding
{
    private TimingProcess? _profitProcess;
    private bool _isEarning;

    public event Action<ProfitCollectBehaviour?>? AvailableProfitChangedEvent;

    public enum ProfitRoutineStateType
    {
        WaitForProfit = 0,
        WaitForConversion = 1,
        WaitForCollect = 2,
    }

    /// <summary>What must happen before the next profit cycle.</summary>
    public ProfitRoutineStateType ProfitRoutineState => IsConverting ? ProfitRoutineStateType.WaitForConversion
        : ProfitCollectBehaviour is { CanCollect: true } ? ProfitRoutineStateType.WaitForCollect
        : ProfitRoutineStateType.WaitForProfit;

    public ITimingProcess? ProfitTimingProcess => _profitProcess;

    public Currencies CurrentProfit { get; private set; }

    public CurrencyType ProfitCurrencyType => _properties.ProfitCurrencyType;

    public ProfitCollectBehaviour? ProfitCollectBehaviour { get; private set; }

    private bool IsProductive => HasRoad && State is BuildingState.Normal && Employees > 0;

    private void StartEarning()
    {
        StopEarning();
        _isEarning = true;
        ContinueEarning();
    }

    private void StopEarning()
    {
        if (!_isEarning)
            return;
        _isEarning = false;
        _profitAlarm.Clear();
        _conversionRoutine?.Stop();
        AvailableProfitChangedEvent?.Invoke(null);
    }

    private void ContinueEarning()
    {
        if (!_isEarning)
            return;
        switch (ProfitRoutineState)
        {
            case ProfitRoutineStateType.WaitForConversion:
                _conversionRoutine = Dependencies.RoutineRunner.BeginRoutine(WaitForConversion(CurrencyConversionProcess!));
                break;
            case ProfitRoutineStateType.WaitForCollect:
                AvailableProfitChangedEvent?.Invoke(ProfitCollectBehaviour);
                break;
            default:
                ContinueProfitCycle();
                break;
        }
    }

    private void ContinueProfitCycle()
    {
        // A cycle can end while the game is closed or minimised. Without employees it brings nothing, and a new one begins.
        if (_profitProcess == null || (Employees == 0 && !_profitProcess.KeepWaiting))
            SetProfitProcess(new TimingProcess(Dependencies.Timing, _properties.ProfitDurationSeconds));
        PauseOrResume(_profitProcess);
        UpdateProfitAlarm();
    }

    /// <summary>Starts a profit cycle that counts from the given game time.</summary>
    private void BeginProfitCycle(double startTime) => SetProfitProcess(new TimingProcess(
        Dependencies.Timing, Math.Max(0, startTime + _properties.ProfitDurationSeconds - Dependencies.Timing.GameTime)));

    private void FinishProfitCycle()
    {
        if (MaxEmployees > 0 && Employees > 0)
        {
            var profit = CurrentProfit * ((decimal)Employees / MaxEmployees);
            var isMaxed = CurrentProfit.All(full => profit.GetValue(full.Name) >= full.Value);
            ProfitCollectBehaviour = new FullProfitCollectBehaviour(profit, Dependencies.Reasons.Profit, isMaxed);
        }
        SetProfitProcess(null);
        ContinueEarning();
    }

    private void SetProfitProcess(TimingProcess? process)
    {
        _profitProcess = process;
        FireStatsChangedEvent(BuildingProperty.TimeUntilProfit);
    }

    private void UpdateProfitAlarm()
    {
        // After an upgrade, the next cycle already runs while earlier profit may still wait.
        if (_isEarning && _profitProcess is { Paused: false } && ProfitRoutineState is ProfitRoutineStateType.WaitForProfit)
            _profitAlarm.Set(_profitProcess.EndTime);
        else
            _profitAlarm.Clear();
    }

    private void PauseOrResumeAll()
    {
        PauseOrResume(CurrencyConversionProcess);
        if (_profitProcess != null)
            ContinueProfitCycle();
    }

    /// <summary>Pauses the process while the building has no road or no employees, and resumes it afterwards.</summary>
    private void PauseOrResume(TimingProcess? process)
    {
        if (process == null || process.Paused == !IsProductive)
            return;
        if (IsProductive)
            process.Resume();
        else
            process.Pause();
        FireStatsChangedEvent(BuildingProperty.TimeUntilProfit);
    }
}
