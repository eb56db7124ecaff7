namespace Harborside.Game.Foundation;

/// <summary>Waits for some seconds on one of the game's clocks. Time in which the game is closed or paused counts.</summary>
public class WaitForTimingSeconds(Timing timing, double seconds, DeltaTimeType type) : IWait
{
    private readonly double _endTime = timing.GetTime(type) + seconds;

    public bool KeepWaiting => timing.GetTime(type) < _endTime;
}

public sealed class WaitForGameTimeSeconds(Timing timing, double seconds) : WaitForTimingSeconds(timing, seconds, DeltaTimeType.Game);

public sealed class WaitForAnimationTimeSeconds(Timing timing, double seconds) : WaitForTimingSeconds(timing, seconds, DeltaTimeType.Animation);

/// <summary>Waits for some seconds of trusted time.</summary>
public sealed class WaitForUnscaledTimeSeconds(double seconds) : IWait
{
    private readonly double _endTime = Timing.UtcNow + seconds;

    public bool KeepWaiting => Timing.UtcNow < _endTime;
}

/// <summary>Waits until the trusted clock reaches the given time.</summary>
public sealed class WaitUntilUTCDateTime : IWait
{
    private readonly DateTime _endDateTime;

    public WaitUntilUTCDateTime(DateTime endDateTime)
    {
        _endDateTime = endDateTime;
        if (endDateTime.Kind is DateTimeKind.Local)
            Log.Error("You are starting `WaitUntilUTCDateTime` with a `Local` `DateTimeKind`!");
    }

    public bool KeepWaiting => _endDateTime > AntiCheatDateTime.UtcNow;
}

/// <summary>Waits until the trusted clock reaches the given time in the device's time zone.</summary>
public sealed class WaitUntilLocalDateTime : IWait
{
    private readonly DateTime _endDateTime;

    public WaitUntilLocalDateTime(DateTime endDateTime)
    {
        _endDateTime = endDateTime;
        if (endDateTime.Kind is DateTimeKind.Utc)
            Log.Error("You are starting `WaitUntilLocalDateTime` with a `Utc` `DateTimeKind`!");
    }

    public bool KeepWaiting => _endDateTime > AntiCheatDateTime.Now;
}

/// <summary>Starts an operation, and waits until it calls the callback that it gets.</summary>
public sealed class WaitUntilCallbackValue<T> : IWait
{
    public WaitUntilCallbackValue(Action<Action<T>> start) => start(value => (Value, KeepWaiting) = (value, false));

    public bool KeepWaiting { get; private set; } = true;

    /// <summary>The value that the operation has passed to the callback.</summary>
    public T? Value { get; private set; }
}
