using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <inheritdoc cref="ITimingProcess"/>
public class TimingProcess : ITimingProcess
{
    private const string StartTimeKey = "StartTime";
    private const string EndTimeKey = "EndTime";
    private const string PauseTimeKey = "PauseTime";
    private const string PausedKey = "Paused";
    private const string CancelledKey = "Cancelled";
    private const string DeltaTimeTypeKey = "DeltaTimeType";

    private readonly StorageDictionary _storage;
    private double _pauseTime;

    public TimingProcess(Timing timing, double duration, DeltaTimeType deltaTimeType = DeltaTimeType.Game)
    {
        _storage = new StorageDictionary();
        Timing = timing;
        DeltaTimeType = deltaTimeType;
        StartTime = CurrentTime;
        EndTime = StartTime + duration;
    }

    public TimingProcess(StorageDictionary storage, Timing timing)
    {
        _storage = storage;
        Timing = timing;
        StartTime = storage.Get(StartTimeKey, 0.0);
        EndTime = storage.Get(EndTimeKey, 0.0);
        _pauseTime = storage.Get(PauseTimeKey, 0.0);
        Paused = storage.Get(PausedKey, false);
        Cancelled = storage.Get(CancelledKey, false);
        DeltaTimeType = storage.GetEnum(DeltaTimeTypeKey, DeltaTimeType.Game);
    }

    public event Action? TimingChangedEvent;

    public Timing Timing { get; }

    public DeltaTimeType DeltaTimeType { get; }

    public double StartTime { get; private set; }

    public double EndTime { get; private protected set; }

    public double TimeLeft => EndTime - CurrentTime;

    public double Duration => EndTime - StartTime;

    public float CompletionPercentage => Duration > 0 ? 1 - Math.Clamp((float)(TimeLeft / Duration), 0, 1) : 1;

    public bool Paused { get; private set; }

    public bool Cancelled { get; private set; }

    public bool KeepWaiting => !Cancelled && TimeLeft > 0;

    /// <summary>The time on the clock of the process. It doesn't advance during a pause.</summary>
    private protected double CurrentTime => Paused ? _pauseTime : Timing.GetTime(DeltaTimeType);

    public void Pause()
    {
        if (Paused)
            return;
        _pauseTime = CurrentTime;
        Paused = true;
        TimingChangedEvent?.Invoke();
    }

    public void Resume()
    {
        if (!Paused)
            return;
        Paused = false;
        var pause = CurrentTime - _pauseTime;
        StartTime += pause;
        EndTime += pause;
        TimingChangedEvent?.Invoke();
    }

    /// <summary>Restarts the process with another duration in seconds.</summary>
    public void OverrideDuration(double duration)
    {
        StartTime = CurrentTime;
        EndTime = StartTime + duration;
        TimingChangedEvent?.Invoke();
    }

    /// <summary>Ends the process for good, without raising an event.</summary>
    public void Cancel() => Cancelled = true;

    public StorageDictionary Serialize()
    {
        Serialize(_storage);
        return _storage;
    }

    protected virtual void Serialize(StorageDictionary storage)
    {
        storage.Set(StartTimeKey, StartTime);
        storage.Set(EndTimeKey, EndTime);
        storage.Set(PauseTimeKey, _pauseTime);
        storage.Set(PausedKey, Paused);
        storage.Set(CancelledKey, Cancelled);
        storage.SetEnum(DeltaTimeTypeKey, DeltaTimeType);
    }
}
