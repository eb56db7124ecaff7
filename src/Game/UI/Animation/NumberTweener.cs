namespace Harborside.Game.UI;

/// <summary>Counts from one number to another, in real time and ever more slowly.</summary>
public sealed class NumberTweener : Component
{
    private Action<decimal>? _callback;
    private decimal _from;
    private decimal _to;
    private double _startTime;

    /// <summary>Raised when a count has reached its end, not when it was stopped or replaced.</summary>
    public event Action? FinishedTweeningEvent;

    /// <summary>In seconds; 0 goes to the end at once.</summary>
    public float Duration { get; init; } = 0.4f;

    public bool IsTweening => _callback != null;

    /// <param name="from">The first value is shown with the next frame.</param>
    /// <param name="to">Always shown at the end, exactly.</param>
    /// <param name="callback">Gets every value on the way.</param>
    public void StartTweening(decimal from, decimal to, Action<decimal> callback)
    {
        StopTweening();
        if (Duration <= 0)
            callback(to);
        else
            (_from, _to, _callback, _startTime) = (from, to, callback, Application.Current.Clock.RealTime);
    }

    public void StopTweening() => _callback = null;

    protected override void OnEnabled() => UpdateTweening();

    protected override void OnUpdate() => UpdateTweening();

    private void UpdateTweening()
    {
        if (_callback is not { } callback)
            return;
        var share = (float)((Application.Current.Clock.RealTime - _startTime) / Duration);
        if (share < 1)
        {
            callback(_from + ((decimal)Ease.Out(share) * (_to - _from)));
            return;
        }
        StopTweening();
        callback(_to);
        FinishedTweeningEvent?.Invoke();
    }
}
