namespace Harborside.Game.Foundation;

public enum TimestampSource
{
    /// <summary>Taken from the device clock, which may be wrong.</summary>
    Guess = 0,

    /// <summary>Calculated from the last confirmed time and the machine's uptime.</summary>
    Device = 1,

    Server = 2,
}
