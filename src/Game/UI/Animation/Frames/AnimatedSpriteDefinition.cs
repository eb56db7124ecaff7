namespace Harborside.Game.UI;

public enum AnimationMode
{
    /// <summary>Waits on the last frame, then begins again.</summary>
    Loop = 0,

    /// <summary>There and back, with a wait at both ends.</summary>
    PingEndPong = 1,

    /// <summary>Any frame after any other.</summary>
    Random = 2,

    /// <summary>Once; the last frame stays.</summary>
    Single = 3,

    /// <summary>Once at every interval, at the same moments as all others with that interval.</summary>
    SyncedLoop = 4,

    /// <summary>There and back, with a wait at the start only.</summary>
    PingPongEnd = 5,
}

/// <summary>Pictures that follow each other.</summary>
public sealed record AnimatedSpriteDefinition
{
    public IReadOnlyList<Sprite> Sprites { get; init; } = [];

    public float FPS { get; init; } = 12;

    public AnimationMode AnimationMode { get; init; }

    public float WaitAtEndSeconds { get; init; }

    /// <summary>How often it is shown at least before an <see cref="AnimatedSpriteGroup"/> picks again.</summary>
    public int RepeatTimesMin { get; init; } = 1;

    /// <summary>Without this number itself, unless it is the least, too.</summary>
    public int RepeatTimesMax { get; init; } = 1;

    private bool GoesBack => AnimationMode is AnimationMode.PingEndPong or AnimationMode.PingPongEnd;

    /// <summary>Seconds for all frames, without the waits.</summary>
    public float GetAnimationDuration() => Sprites.Count / FPS * (GoesBack ? 2 : 1);

    /// <summary>Only what begins again by itself is shown more than once.</summary>
    public int GetRandomRepeatCount() =>
        GoesBack || AnimationMode is AnimationMode.Loop ? GameRandom.Shared.Next(RepeatTimesMin, RepeatTimesMax) : 1;
}
