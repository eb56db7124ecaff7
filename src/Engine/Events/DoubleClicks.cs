using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Tells the second half of a double click from a click of its own: where a button has made room for something else, it was still meant for the
/// button. What costs something that is hard to earn again needs a click of its own, after a longer pause.
/// </summary>
internal sealed class DoubleClicks
{
    private const double Seconds = 0.4, SecondsBeforePaying = 1.5, SecondsBetweenTaps = 0.5;
    private const float Pixels = 16;

    private SceneObject? _button;
    private Vector2 _position;
    private double _time = double.NegativeInfinity, _lastTap = double.NegativeInfinity;

    /// <summary>To be asked once for each click.</summary>
    public bool IsMeantFor(SceneObject clicked, Vector2 position)
    {
        var now = Application.Current.Clock.RealTime;
        var button = clicked.Get<Button>();
        var isCostly = button is { IsCostly: true };
        var pause = isCostly ? SecondsBeforePaying : _button != null && _button != clicked ? Seconds : 0;

        // Whoever taps on and on hasn't seen what came in between.
        var isTapping = isCostly && now - _lastTap < SecondsBetweenTaps;
        _lastTap = now;
        if ((isTapping || now - _time < pause) && Vector2.Distance(position, _position) < Pixels)
            return false;
        (_button, _position, _time) = (button != null ? clicked : null, position, now);
        return true;
    }
}
