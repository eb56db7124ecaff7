namespace Harborside.Engine;

/// <summary>Where the <see cref="Clock"/> reads its times. Tests hand in a <see cref="ManualTime"/> that moves them all together.</summary>
public interface ITimeSource
{
    /// <summary>Time that only ever grows, from any start. It goes on while the machine sleeps.</summary>
    TimeSpan Running { get; }

    /// <summary>The device clock, which the player can set.</summary>
    DateTime UtcNow { get; }

    /// <summary>Time since the machine was started, its sleep included.</summary>
    TimeSpan Uptime { get; }

    /// <summary>Another one after every start of the machine; null where the system doesn't tell.</summary>
    string? BootId { get; }

    /// <summary>Stops everything until the work is done or the time is over, and tells whether it is done.</summary>
    bool Wait(Task work, TimeSpan longest) => work.Wait(longest);
}
