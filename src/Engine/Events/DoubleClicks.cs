using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Tells the second half of a double click from a click of its own: where a button has made room for something else, it was still meant for the
/// button.
/// </summary>
internal sealed class DoubleClicks
{
    private const double Seconds = 0.4;
    private const float Pixels = 16;

    private SceneObject? _button;
    private Vector2 _position;
    private double _time;

    /// <summary>To be asked once for each click.</summary>
    public bool IsMeantFor(SceneObject clicked, Vector2 position)
    {
        var now = Application.Current.Clock.RealTime;
        if (_button != null && _button != clicked && now - _time < Seconds && Vector2.Distance(position, _position) < Pixels)
            return false;
        (_button, _position, _time) = (clicked.Get<Button>() != null ? clicked : null, position, now);
        return true;
    }
}
