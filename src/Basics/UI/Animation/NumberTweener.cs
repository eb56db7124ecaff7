namespace Harborside.Game.UI;

/// <summary>Animates a number from one value to another, in real time.</summary>
public sealed class NumberTweener : Component
{
    private Action<decimal>? _callback;
    private decimal _from;
    private decimal _to;
    private double _startTime;
    private float _duration;

    /// <summary>Raised when the final value has been reached, but not after <see cref="StopTweening"/>.</summary>
    public event Action? FinishedTweeningEvent;

    /// <summary>In seconds; with 0 the final value is shown at once.</summary>
    public float Duration { get; init; } = 0.4f;

    /// <summary>Converts the elapsed share of the time into the share of the way.</summary>
    public Func<float, float> Curve { get; init; } = Ease.Out;

    public bool IsTweening => _callback != null;

    /// <summary>Starts a new animation, which replaces the running one.</summary>
    /// <param name="from">The start value. The callback receives the first value in the next frame.</param>
    /// <param name="to">The final value, which the callback always receives exactly.</param>
    /// <param name="callback">Called in each frame with the present value.</param>
    public void StartTweening(decimal from, decimal to, Action<decimal> callback) => StartTweening(from, to, Duration, callback);

    /// <summary>Starts a new animation from the start value of the last one.</summary>
    public void StartTweening(decimal to, Action<decimal> callback) => StartTweening(_from, to, Duration, callback);

    public void StartTweening(decimal from, decimal to, float duration, Action<decimal> callback)
    {
        StopTweening();
        if (duration <= 0)
            callback(to);
        else
        {
            _from = from;
            _to = to;
            _duration = duration;
            _callback = callback;
            _startTime = Application.Current.Clock.RealTime;
        }
    }

    public void StopTweening() => _callback = null;

    protected override void OnEnabled() => UpdateTweening();

    protected override void OnUpdate() => UpdateTweening();

    private void UpdateTweening()
    {
        if (_callback is not { } callback)
            return;
        var share = (float)((Application.Current.Clock.RealTime - _startTime) / _duration);
        if (share < 1)
        {
            callback(_from + ((decimal)Curve(share) * (_to - _from)));
            return;
        }
        StopTweening();
        callback(_to);
        FinishedTweeningEvent?.Invoke();
    }
}
