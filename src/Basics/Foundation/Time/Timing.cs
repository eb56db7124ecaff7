using Harborside.Game.Persistence;

namespace Harborside.Game.Foundation;

/// <summary>The clocks on which the game measures durations.</summary>
public enum DeltaTimeType
{
    Unscaled = 0,
    Animation = 1,
    Game = 2,
}

/// <summary>The clocks of one save. They continue while the game is closed.</summary>
public sealed class Timing(StorageDictionary storage) : IStorable
{
    private readonly TimeGroup _unscaledGroup = new(storage.GetStorageDict("UnscaledGroup"));
    private readonly TimeGroup _animationGroup = new(storage.GetStorageDict("AnimationGroup"));
    private readonly TimeGroup _gameGroup = new(storage.GetStorageDict("GameGroup"));

    /// <summary>The trusted time, in seconds since the year 1.</summary>
    public static double UtcNow => AntiCheatDateTime.UtcNow.Ticks / (double)TimeSpan.TicksPerSecond;

    public double UnscaledGameTime => _unscaledGroup.GetTime();

    public double AnimationTime => _animationGroup.GetTime();

    public TimeSpan AnimationTimeSpan => TimeSpan.FromSeconds(AnimationTime);

    /// <summary>Seconds since this save was created, including the time in which the game was closed.</summary>
    public double GameTime => _gameGroup.GetTime();

    public double GetTime(DeltaTimeType type) => GetTimeGroup(type).GetTime();

    public double GetTimeScale(DeltaTimeType type) => GetTimeGroup(type).Scale;

    /// <inheritdoc cref="TimeGroup.SetScale"/>
    public void SetTimeScale(DeltaTimeType type, double scale)
    {
        if (type is DeltaTimeType.Unscaled)
            Log.Error("Cannot change the timescale of the Unscaled time group.");
        else
            GetTimeGroup(type).SetScale(scale);
    }

    /// <summary>Duration of the last frame on the given clock, in seconds. It doesn't contain a pause, so that animations don't jump after it.</summary>
    public float GetDeltaTime(DeltaTimeType type) => Application.Current.Clock.Delta * (float)GetTimeScale(type);

    public StorageDictionary Serialize()
    {
        storage.Set("UnscaledGroup", _unscaledGroup);
        storage.Set("AnimationGroup", _animationGroup);
        storage.Set("GameGroup", _gameGroup);
        return storage;
    }

    public TimeGroup GetTimeGroup(DeltaTimeType type) => type switch
    {
        DeltaTimeType.Unscaled => _unscaledGroup,
        DeltaTimeType.Animation => _animationGroup,
        DeltaTimeType.Game => _gameGroup,
        _ => throw new ArgumentOutOfRangeException(nameof(type), $"Cannot get time group for {nameof(DeltaTimeType)}: {type}"),
    };
}
