namespace Harborside.Game.UI;

/// <summary>What a <see cref="Tweener"/> does to one thing, in a window of its time.</summary>
public abstract class TweenerTrack
{
    private bool _hasBegun;

    /// <summary>When it begins, in seconds of the whole animation.</summary>
    public float Delay { get; internal set; }

    public float Duration { get; internal set; }

    public float EndTime => Delay + Duration;

    /// <summary>What it moves instead of the tweener's own object.</summary>
    internal SceneObject? Target { get; set; }

    internal Func<float, float> Curve { get; set; } = Ease.InOut;

    /// <summary>Prepares a new pass.</summary>
    /// <param name="own">The tweener's object.</param>
    internal void Reset(SceneObject own, bool showsStart)
    {
        _hasBegun = false;
        if (!showsStart)
            return;
        ReadStart(Target ?? own);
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
        Show(node, Curve(Duration > 0 ? Math.Min((time - Delay) / Duration, 1) : 1));
    }

    /// <summary>Remembers how things stand, for those that begin from there.</summary>
    /// <param name="node">What is moved.</param>
    protected abstract void ReadStart(SceneObject node);

    /// <param name="node">What is moved.</param>
    /// <param name="way">0 is the start and 1 the end; some curves go beyond.</param>
    protected abstract void Show(SceneObject node, float way);
}

/// <summary>A track from one value to another. Views may change both between two passes.</summary>
public abstract class TweenerTrack<T>(T? from, T to) : TweenerTrack
    where T : struct
{
    /// <summary>Nothing stands for the value that is found when the track begins.</summary>
    public T? From { get; set; } = from;

    public T To { get; set; } = to;
}

/// <summary>The words in which a track is described.</summary>
public static class TweenerTrackExtensions
{
    /// <summary>How long it takes, and how it runs.</summary>
    public static T Over<T>(this T track, float seconds, Func<float, float>? curve = null)
        where T : TweenerTrack
    {
        (track.Duration, track.Curve) = (seconds, curve ?? track.Curve);
        return track;
    }

    public static T After<T>(this T track, float seconds)
        where T : TweenerTrack
    {
        track.Delay = seconds;
        return track;
    }

    /// <summary>Moves another object than the tweener's own.</summary>
    public static T On<T>(this T track, SceneObject target)
        where T : TweenerTrack
    {
        track.Target = target;
        return track;
    }

    /// <inheritdoc cref="On{T}(T, SceneObject)"/>
    public static T On<T>(this T track, Component target)
        where T : TweenerTrack =>
        track.On(target.Object);
}
