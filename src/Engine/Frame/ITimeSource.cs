namespace Harborside.Engine;

/// <summary>
/// The source of the <see cref="Clock"/>'s times. Tests pass a <see cref="ManualTime"/>, which moves all of them together.
/// </summary>
public interface ITimeSource
{
    /// <summary>Time since any start. It never goes back, and continues while the machine sleeps.</summary>
    TimeSpan Running { get; }

    /// <summary>The device clock, which the player can set.</summary>
    DateTime UtcNow { get; }

    /// <summary>Time since the machine was started, its sleep included.</summary>
    TimeSpan Uptime { get; }

    /// <summary>An id that changes with every start of the machine; null if the system has none.</summary>
    string? BootId { get; }

    /// <summary>Blocks the thread until the work is done or the time is over. Returns whether the work is done.</summary>
    bool Wait(Task work, TimeSpan longest) => work.Wait(longest);
}
