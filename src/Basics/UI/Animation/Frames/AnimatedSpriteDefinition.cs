namespace Harborside.Game.UI;

public enum AnimationMode
{
    /// <summary>Plays forwards, waits on the last frame, and repeats.</summary>
    Loop = 0,

    /// <summary>Plays forwards and backwards, waits at both ends, and repeats.</summary>
    PingEndPong = 1,

    /// <summary>Shows the frames in random order.</summary>
    Random = 2,

    /// <summary>Plays once and stays on the last frame.</summary>
    Single = 3,

    /// <summary>Plays once per interval, at the same time as all other animations with this interval.</summary>
    SyncedLoop = 4,

    /// <summary>Plays forwards and backwards, waits only on the first frame, and repeats.</summary>
    PingPongEnd = 5,
}

/// <summary>The frames of an animation, and how to play them.</summary>
public sealed record AnimatedSpriteDefinition
{
    public IReadOnlyList<Sprite> Sprites { get; init; } = [];

    public float FPS { get; init; } = 12;

    public AnimationMode AnimationMode { get; init; }

    public float WaitAtEndSeconds { get; init; }

    /// <summary>The minimum number of repetitions before an <see cref="AnimatedSpriteGroup"/> selects another animation.</summary>
    public int RepeatTimesMin { get; init; } = 1;

    /// <summary>The exclusive maximum of the repetitions, unless it equals the minimum.</summary>
    public int RepeatTimesMax { get; init; } = 1;

    private bool GoesBack => AnimationMode is AnimationMode.PingEndPong or AnimationMode.PingPongEnd;

    /// <summary>Returns the duration of all frames in seconds, without the waits.</summary>
    public float GetAnimationDuration() => Sprites.Count / FPS * (GoesBack ? 2 : 1);

    /// <summary>Returns a random number of repetitions. Animations that don't repeat by themselves are played once.</summary>
    public int GetRandomRepeatCount() =>
        GoesBack || AnimationMode is AnimationMode.Loop ? GameRandom.Shared.Next(RepeatTimesMin, RepeatTimesMax) : 1;
}
