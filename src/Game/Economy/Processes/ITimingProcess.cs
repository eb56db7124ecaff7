using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A saved timer that runs on while the game is closed. Routines wait for its end by yielding it.</summary>
public interface ITimingProcess : IStorable, IWait
{
    /// <summary>Raised when the start or end has been changed, but not when the time is over.</summary>
    event Action? TimingChangedEvent;

    Timing Timing { get; }

    DeltaTimeType DeltaTimeType { get; }

    double EndTime { get; }

    /// <summary>In seconds; negative after the end.</summary>
    double TimeLeft { get; }

    double Duration { get; }

    /// <summary>From 0 to 1.</summary>
    float CompletionPercentage { get; }

    bool Paused { get; }

    void Pause();

    void Resume();
}
