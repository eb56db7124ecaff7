using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Rejects clicks on an interface object that has only just come under the resting mouse: the player meant what was there before.
/// </summary>
internal sealed class NewTargetFilter(HitTester hitTester)
{
    private const double SecondsToNotice = 0.5, SecondsBetweenChecks = 0.1;

    // The mouse is at rest while it stays within this distance.
    private const float RestPixels = 16;

    private Vector2 _position = new(float.NegativeInfinity);
    private SceneObject? _target;
    private double _appearedAt, _checkedAt;

    public void Update(Pointer mouse)
    {
        if (!mouse.IsDown && Application.Current.Clock.RealTime - _checkedAt >= SecondsBetweenChecks)
            Check(mouse.Position);
    }

    public bool Accepts(Vector2 press)
    {
        Check(press);
        return Application.Current.Clock.RealTime - _appearedAt >= SecondsToNotice;
    }

    // Ignores objects of the world: they move by themselves, and can be clicked at once.
    private void Check(Vector2 position)
    {
        _checkedAt = Application.Current.Clock.RealTime;
        var target = PointerDispatch.FindHandler<IPointerClick>(hitTester.FindOnScreen(position));
        if (Vector2.Distance(position, _position) >= RestPixels)
            (_position, _target, _appearedAt) = (position, target, double.NegativeInfinity);
        else if (_target != target)
            (_target, _appearedAt) = (target, _checkedAt);
    }
}
