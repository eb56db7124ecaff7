using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Rejects the second half of a double click if the first has put another object in its place. A button with <see cref="Button.IsCostly"/>
/// needs a longer pause after the click before.
/// </summary>
internal sealed class DoubleClickFilter
{
    private const double Seconds = 0.4, SecondsBeforeCostly = 1.5, SecondsBetweenClicks = 0.5;

    // Clicks further apart than this are independent.
    private const float Pixels = 16;

    private SceneObject? _clicked;
    private Key _key;
    private Vector2 _position;
    private long _frame = -1;
    private double _time = double.NegativeInfinity, _lastClick = double.NegativeInfinity;

    /// <summary>Call it in each frame. Pauses count from the frame after a click, because handling the click can take long.</summary>
    public void Update()
    {
        var clock = Application.Current.Clock;
        if (clock.Frame == _frame + 1)
            _time = clock.RealTime;
    }

    /// <summary>Makes the next click on an object need the same pause as a click on another object.</summary>
    public void Forget(SceneObject clicked)
    {
        if (_clicked == clicked)
            _clicked = null;
    }

    /// <summary>Whether a click, or a key that presses a button, counts. Call it once for each: it remembers the last one.</summary>
    public bool Accepts(SceneObject clicked, Key key, Vector2 position)
    {
        var clock = Application.Current.Clock;
        var now = clock.RealTime;
        var isCostly = clicked.Get<Button>() is { IsCostly: true };
        var pause = isCostly ? SecondsBeforeCostly : _clicked != clicked ? Seconds : 0;

        // A player who clicks continuously may not have noticed that a costly button appeared.
        var isClicking = isCostly && now - _lastClick < SecondsBetweenClicks;
        _lastClick = now;
        if ((isClicking || now - _time < pause) && key == _key && Vector2.Distance(position, _position) < Pixels)
            return false;
        (_clicked, _key, _position) = (clicked, key, position);
        (_time, _frame) = (now, clock.Frame);
        return true;
    }
}
