namespace Harborside.Game.Foundation;

public enum TimestampSource
{
    /// <summary>The device clock had to be believed.</summary>
    Guess = 0,

    /// <summary>The machine's uptime told how much time had passed.</summary>
    Device = 1,

    Server = 2,
}
