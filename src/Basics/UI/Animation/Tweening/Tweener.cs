namespace Harborside.Game.UI;

/// <summary>
/// Plays an animation of one or more tracks, forwards or backwards. <see cref="Tween"/> creates the tracks.
/// <code>
/// window.Object.Add(new Tweener(
///     Tween.Scale(0.92f, 1).Over(0.18f, Ease.BackOut),
///     Tween.Fade(0, 1).Over(0.15f)));
/// </code>
/// </summary>
public sealed class Tweener : Component
{
    private readonly TweenerTrackBase[] _tracks;
    private readonly SyncedTicker _ticker = new();

    public Tweener(params IEnumerable<TweenerTrackBase> tracks) => _tracks = [.. tracks.OrderBy(track => track.Delay)];

    /// <summary>Raised when the animation has ended, in either direction. Never raised for loops.</summary>
    public event Action<Tweener>? FinishedPlaying;

    /// <summary>Whether the animation starts by itself in the first frame of the object.</summary>
    public bool PlayOnStart { get; init; }

    /// <summary>Whether the animation is repeated until it is stopped.</summary>
    public bool Loop { get; set; }

    /// <summary>
    /// If this isn't 0, the animation is repeated at this interval in seconds, at the same time as all others with the interval.
    /// </summary>
    public float SyncInterval { get; init; }

    /// <summary>The clock of the game that the animation follows.</summary>
    public DeltaTimeType DeltaTimeType { get; init; } = DeltaTimeType.Animation;

    /// <summary>How many times faster the animation plays backwards.</summary>
    public float ReverseSpeed { get; init; } = 1;

    /// <summary>The duration in seconds.</summary>
    public float AnimationTime
    {
        get
        {
            var time = 0f;
            foreach (var track in _tracks)
                time = Math.Max(time, track.EndTime);
            return time;
        }
    }

    /// <summary>The seconds since the animation has started, in either direction.</summary>
    public float Time { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Whether the animation stands still although it is playing.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>Whether the animation is playing backwards, or did so the last time.</summary>
    public bool IsPlaybackReversed { get; private set; }

    public bool IsAtStart { get; private set; }

    public bool IsAtEnd { get; private set; }

    /// <summary>For animations that make something appear: whether it is hidden or disappearing, so that it can be shown now.</summary>
    public bool CanPlay => IsAtStart || (IsPlaying && IsPlaybackReversed);

    /// <summary>For animations that make something appear: whether it is visible or appearing, so that it can be hidden now.</summary>
    public bool CanPlayReverse => IsAtEnd || (IsPlaying && !IsPlaybackReversed);

    /// <summary>
    /// Starts the animation. If it is already playing, this only logs a warning; see <see cref="PlayFromStart"/> and
    /// <see cref="PlayIfStopped"/>.
    /// </summary>
    public void Play() => Play(playReversed: false, offset: 0);

    public void PlayReverse() => Play(playReversed: true, offset: 0);

    /// <param name="playReversed">Whether to play backwards.</param>
    /// <param name="offset">The number of seconds to skip. If it is negative, the animation begins later.</param>
    public void Play(bool playReversed, float offset)
    {
        if (IsPlaying)
        {
            Log.Warning($"Tweener '{this.GetHierarchyName()}' is already playing.");
            return;
        }
        IsAtStart = false;
        IsAtEnd = false;
        IsPlaying = true;
        IsPaused = false;
        IsPlaybackReversed = playReversed;
        Time = offset;
        ResetTracks(showsStart: !playReversed);
        DriveToTime();
    }

    /// <summary>Starts the animation as if it had begun some seconds ago. For a loop, these may be more than its duration.</summary>
    public void PlayWithOffset(float offset) => Play(playReversed: false, LimitOffset(offset));

    /// <inheritdoc cref="PlayWithOffset"/>
    public void PlayReverseWithOffset(float offset) => Play(playReversed: true, LimitOffset(offset));

    public void PlayFromStart()
    {
        StopAndReset();
        Play();
    }

    public void PlayReverseFromEnd()
    {
        StopAndReset(resetToEnd: true);
        PlayReverse();
    }

    /// <summary>Plays forwards. If the animation is playing backwards, it turns round at its present state.</summary>
    public void PlayFromHere()
    {
        if (!IsPlaying)
        {
            PlayFromStart();
        }
        else if (IsPlaybackReversed)
        {
            IsPlaying = false;
            PlayWithOffset(AnimationTime - Time);
        }
    }

    /// <summary>Plays backwards. If the animation is playing forwards, it turns round at its present state.</summary>
    public void ReverseFromHere()
    {
        if (!IsPlaying)
        {
            PlayReverseFromEnd();
        }
        else if (!IsPlaybackReversed)
        {
            IsPlaying = false;
            PlayReverseWithOffset(AnimationTime - Time);
        }
    }

    public void PlayIfStopped()
    {
        if (!IsPlaying)
            Play();
    }

    /// <summary>Stops the animation in its present state.</summary>
    public void Stop()
    {
        if (!IsPlaying)
            Log.Warning("Tweener isn't playing.");
        IsPlaying = false;
    }

    public void StopIfPlaying() => IsPlaying = false;

    public void TogglePause() => IsPaused = !IsPaused;

    /// <summary>Shows the state at the start or the end, without playing.</summary>
    public void Reset(bool resetToEnd = false)
    {
        if (IsPlaying)
        {
            Log.Warning("Can't reset while playing.");
            return;
        }
        ResetTracks(showsStart: !resetToEnd);
        if (resetToEnd)
            Drive(AnimationTime);
        (IsAtStart, IsAtEnd) = (!resetToEnd, resetToEnd);
    }

    public void StopAndReset(bool resetToEnd = false)
    {
        IsPlaying = false;
        Reset(resetToEnd);
    }

    protected override void OnEnabled()
    {
        if (SyncInterval > 0)
            Play(playReversed: false, _ticker.Start(SyncInterval));
    }

    protected override void OnDisabled()
    {
        if (SyncInterval > 0)
            StopAndReset();
    }

    protected override void OnFirstFrame()
    {
        if (PlayOnStart && !IsPlaying && SyncInterval <= 0)
            Play();
    }

    protected override void OnUpdate()
    {
        if (SyncInterval > 0 && _ticker.HasTicked(SyncInterval))
            PlayFromStart();
        else if (IsPlaying && !IsPaused)
            Step(TimingView.GetAnimationDelta(DeltaTimeType));
    }

    private float LimitOffset(float offset) =>
        Loop && AnimationTime > 0 ? offset % AnimationTime : Math.Clamp(offset, 0, AnimationTime);

    private void Step(float seconds)
    {
        if (Loop && Time >= AnimationTime)
        {
            Time = 0;
            DriveToTime();
        }
        Time += IsPlaybackReversed ? seconds * ReverseSpeed : seconds;
        DriveToTime();
        if (Loop || Time < AnimationTime)
            return;
        IsPlaying = false;
        Reset(resetToEnd: !IsPlaybackReversed);
        FinishedPlaying?.Invoke(this);
    }

    // In reverse order, so that the first of several tracks for the same property determines its start value.
    private void ResetTracks(bool showsStart)
    {
        for (var index = _tracks.Length - 1; index >= 0; index--)
            _tracks[index].Reset(Object, showsStart);
    }

    private void DriveToTime() => Drive(IsPlaybackReversed ? AnimationTime - Time : Time);

    private void Drive(float time)
    {
        foreach (var track in _tracks)
            track.Drive(Object, time, IsPlaybackReversed);
    }
}
