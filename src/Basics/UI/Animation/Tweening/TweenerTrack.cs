namespace Harborside.Game.UI;

/// <summary>What a track does after its end, while the animation continues.</summary>
public enum TrackEnd
{
    /// <summary>Keeps its last value.</summary>
    Clamp,

    /// <summary>Begins again.</summary>
    Loop,

    /// <summary>Goes back to its start value, and so on.</summary>
    PingPong,
}

/// <summary>A part of a <see cref="Tweener"/>: the animation of one property of one object, with its own delay and duration.</summary>
public abstract class TweenerTrackBase
{
    private bool _hasBegun;

    /// <summary>The start of the track, in seconds from the start of the whole animation.</summary>
    public float Delay { get; internal set; }

    public float Duration { get; internal set; }

    public float EndTime => Delay + Duration;

    /// <summary>The object to animate, or null for the tweener's own object.</summary>
    internal SceneObject? Target { get; set; }

    internal Func<float, float> Curve { get; set; } = Ease.InOut;

    internal TrackEnd End { get; set; }

    /// <summary>Prepares the track before the animation starts.</summary>
    /// <param name="own">The tweener's object.</param>
    /// <param name="showsStart">Whether to show the start value.</param>
    internal void Reset(SceneObject own, bool showsStart)
    {
        _hasBegun = false;
        ReadStart(Target ?? own);
        if (showsStart)
            Show(Target ?? own, Curve(0));
    }

    internal void Drive(SceneObject own, float time, bool isReversed)
    {
        var node = Target ?? own;
        if (time < Delay)
        {
            if (isReversed)
                Show(node, 0);
            return;
        }
        if (!_hasBegun)
            ReadStart(node);
        _hasBegun = true;
        Show(node, Curve(GetShare(time - Delay)));
    }

    /// <summary>Reads the present value, for tracks without a start value.</summary>
    /// <param name="node">The animated object.</param>
    protected abstract void ReadStart(SceneObject node);

    /// <summary>Shows the value at a point of the track.</summary>
    /// <param name="node">The animated object.</param>
    /// <param name="way">The progress from 0 to 1. Some curves go beyond this range.</param>
    protected abstract void Show(SceneObject node, float way);

    private float GetShare(float time)
    {
        var share = Duration > 0 ? time / Duration : 1;
        return End switch
        {
            TrackEnd.PingPong => 1 - MathF.Abs(1 - (share % 2)),
            TrackEnd.Loop when share > 1 => share % 1,
            _ => Math.Min(share, 1),
        };
    }
}

/// <summary>A track from one value to another. Both can be changed at any time.</summary>
public abstract class TweenerTrack<T>(T? from, T to) : TweenerTrackBase
    where T : struct
{
    /// <summary>The start value, or null to begin with the present value.</summary>
    public T? From { get; set; } = from;

    public T To { get; set; } = to;
}

/// <summary>Methods to set the options of a track in one expression.</summary>
public static class TweenerTrackExtensions
{
    /// <summary>Sets the duration and the easing curve.</summary>
    public static T Over<T>(this T track, float seconds, Func<float, float>? curve = null)
        where T : TweenerTrackBase
    {
        (track.Duration, track.Curve) = (seconds, curve ?? track.Curve);
        return track;
    }

    /// <summary>Sets the delay.</summary>
    public static T After<T>(this T track, float seconds)
    where T : TweenerTrackBase
    {
        track.Delay = seconds;
        return track;
    }

    /// <summary>Sets what the track does when it has ended before the others.</summary>
    public static T Then<T>(this T track, TrackEnd end)
        where T : TweenerTrackBase
    {
        track.End = end;
        return track;
    }

    /// <summary>Sets the object to animate, if it isn't the tweener's own.</summary>
    public static T On<T>(this T track, SceneObject target)
        where T : TweenerTrackBase
    {
        track.Target = target;
        return track;
    }

    /// <inheritdoc cref="On{T}(T, SceneObject)"/>
    public static T On<T>(this T track, Component target)
        where T : TweenerTrackBase =>
        track.On(target.Object);
}
