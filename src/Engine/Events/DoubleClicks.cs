using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Tells the second half of a double click from a click of its own: where the first one has brought something else, the second wasn't meant for
/// that. What costs something that is hard to earn again needs a click of its own, after a longer pause.
/// </summary>
internal sealed class DoubleClicks
{
    private const double Seconds = 0.4, SecondsBeforePaying = 1.5, SecondsBetweenTaps = 0.5;
    private const float Pixels = 16;

    private SceneObject? _clicked;
    private Key _key;
    private Vector2 _position;
    private long _frame = -1;
    private double _time = double.NegativeInfinity, _lastTap = double.NegativeInfinity;

    /// <summary>To be called in each frame. The one that carries out a click can take longer than a double click.</summary>
    public void Watch()
    {
        var clock = Application.Current.Clock;
        if (clock.Frame == _frame + 1)
            _time = clock.RealTime;
    }

    /// <summary>To be asked once for each click, and for each key that presses something.</summary>
    public bool IsMeantFor(SceneObject clicked, Key key, Vector2 position)
    {
        var clock = Application.Current.Clock;
        var now = clock.RealTime;
        var isCostly = clicked.Get<Button>() is { IsCostly: true };
        var pause = isCostly ? SecondsBeforePaying : _clicked != clicked ? Seconds : 0;

        // Whoever taps on and on hasn't seen what came in between.
        var isTapping = isCostly && now - _lastTap < SecondsBetweenTaps;
        _lastTap = now;
        if ((isTapping || now - _time < pause) && key == _key && Vector2.Distance(position, _position) < Pixels)
            return false;
        (_clicked, _key, _position) = (clicked, key, position);
        (_time, _frame) = (now, clock.Frame);
        return true;
    }
}
