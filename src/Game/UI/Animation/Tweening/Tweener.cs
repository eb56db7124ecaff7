namespace Harborside.Game.UI;

/// <summary>
/// An animation: tracks that share one time, which runs forwards or backwards. <see cref="Tween"/> has the tracks.
/// <code>
/// window.Object.Add(new Tweener(
///     Tween.Scale(0.92f, 1).Over(0.18f, Ease.BackOut),
///     Tween.Fade(0, 1).Over(0.15f)));
/// </code>
/// </summary>
public sealed class Tweener : Component
{
    private readonly TweenerTrack[] _tracks;
    private readonly SyncedTicker _ticker = new();

    public Tweener(params IEnumerable<TweenerTrack> tracks)
    {
        _tracks = [.. tracks.OrderBy(track => track.Delay)];
        AnimationTime = _tracks.Select(track => track.EndTime).DefaultIfEmpty().Max();
    }

    /// <summary>Raised when a pass has reached its end, which the tracks show by then. Loops have none.</summary>
    public event Action<Tweener>? FinishedPlaying;

    /// <summary>Whether it plays by itself from the first frame on.</summary>
    public bool PlayOnStart { get; init; }

    /// <summary>Whether a pass begins again when it has reached its end.</summary>
    public bool Loop { get; set; }

    /// <summary>Seconds after which it begins again, at the same moment as all others with that interval; 0 is never.</summary>
    public float SyncInterval { get; init; }

    /// <summary>Seconds that a pass takes.</summary>
    public float AnimationTime { get; }

    /// <summary>Seconds since the pass began, in either direction.</summary>
    public float Time { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The direction of this pass, or of the last.</summary>
    public bool IsPlaybackReversed { get; private set; }

    public bool IsAtStart { get; private set; }

    public bool IsAtEnd { get; private set; }

    /// <summary>Whether what it shows may be brought in now: it is out, or on its way there.</summary>
    public bool CanPlay => IsAtStart || (IsPlaying && IsPlaybackReversed);

    /// <summary>Whether what it shows may be taken out now.</summary>
    public bool CanPlayReverse => IsAtEnd || (IsPlaying && !IsPlaybackReversed);

    /// <summary>Does nothing but warn while a pass is running; see <see cref="PlayFromStart"/> and <see cref="PlayIfStopped"/>.</summary>
    public void Play() => Play(isReversed: false, offset: 0);

    public void PlayReverse() => Play(isReversed: true, offset: 0);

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

    /// <summary>Takes back what has been shown so far, from the end or in the middle of a pass.</summary>
    public void TurnBack()
    {
        if (!IsPlaying)
        {
            PlayReverseFromEnd();
        }
        else if (!IsPlaybackReversed)
        {
            IsPlaying = false;
            Play(isReversed: true, offset: AnimationTime - Time);
        }
    }

    public void PlayIfStopped()
    {
        if (!IsPlaying)
            Play();
    }

    /// <summary>Everything stays where it is.</summary>
    public void Stop()
    {
        if (!IsPlaying)
            Log.Warning("Tweener isn't playing.");
        IsPlaying = false;
    }

    public void StopIfPlaying() => IsPlaying = false;

    /// <summary>Shows the start or the end without playing.</summary>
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
            Play(isReversed: false, _ticker.Join(SyncInterval));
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
        if (SyncInterval > 0 && _ticker.HasCome(SyncInterval))
            PlayFromStart();
        else if (IsPlaying)
            Step(Application.Current.Clock.Delta);
    }

    /// <param name="offset">Seconds that are skipped.</param>
    private void Play(bool isReversed, float offset)
    {
        if (IsPlaying)
        {
            Log.Warning($"Tweener '{Object.Path}' is already playing.");
            return;
        }
        (IsAtStart, IsAtEnd, IsPlaying, IsPlaybackReversed, Time) = (false, false, true, isReversed, offset);
        ResetTracks(showsStart: !isReversed);
        DriveToTime();
    }

    private void Step(float seconds)
    {
        if (Loop && Time >= AnimationTime)
        {
            Time = 0;
            DriveToTime();
        }
        Time += seconds;
        DriveToTime();
        if (Loop || Time < AnimationTime)
            return;
        IsPlaying = false;
        Reset(resetToEnd: !IsPlaybackReversed);
        FinishedPlaying?.Invoke(this);
    }

    // Where several tracks move the same thing, the start of the earliest is what is left.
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
