using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Knows what has just appeared, moved or made room under the resting mouse. Whoever presses then meant what was there before.
/// </summary>
internal sealed class Arrivals(Raycasters raycasters)
{
    private const double SecondsToSee = 0.5, SecondsBetweenLooks = 0.1;
    private const float Pixels = 16;

    private Vector2 _place = new(float.NegativeInfinity);
    private SceneObject? _there;
    private double _cameAt, _lookedAt;

    /// <summary>To be called in each frame.</summary>
    public void Watch(Pointer mouse)
    {
        if (!mouse.IsDown && Application.Current.Clock.RealTime - _lookedAt >= SecondsBetweenLooks)
            Look(mouse.Position);
    }

    public bool IsExpected(Vector2 press)
    {
        Look(press);
        return Application.Current.Clock.RealTime - _cameAt >= SecondsToSee;
    }

    // Things of the world move by themselves, and may be caught as soon as they are there.
    private void Look(Vector2 position)
    {
        _lookedAt = Application.Current.Clock.RealTime;
        var there = PointerDispatch.FindHandler<IPointerClick>(raycasters.FindOnScreen(position));
        if (Vector2.Distance(position, _place) >= Pixels)
            (_place, _there, _cameAt) = (position, there, double.NegativeInfinity);
        else if (_there != there)
            (_there, _cameAt) = (there, _lookedAt);
    }
}
