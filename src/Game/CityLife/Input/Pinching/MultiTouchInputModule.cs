using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// Combines all dragging pointers into one gesture: a single pointer moves things, two also scale them. Pointers can join and leave at any
/// time without a jump. The mouse counts while its left or right button is held.
/// </summary>
public sealed class MultiTouchInputModule : Component
{
    private const int MaxVelocityMeasurementCount = 3;

    // In seconds. If the pointers rest longer than this before the release, the gesture ends without velocity. After a longer frame, it is
    // unknown whether they rested.
    private const double MaxRest = 0.06;

    private readonly PinchEventData _pinchEventData = new();
    private readonly List<Pointer> _dragging = [];
    private readonly (Vector2 Position, double Time)[] _velocityMeasurements = new (Vector2, double)[MaxVelocityMeasurementCount];
    private int _velocityMeasurementCount;
    private double _lastMovement;

    protected override void OnEnabled() => Application.Current.Events.Handled += Process;

    protected override void OnDisabled() => Application.Current.Events.Handled -= Process;

    private void Process()
    {
        if (_dragging.Count > 0)
            Pinch();
        for (var index = _dragging.Count - 1; index >= 0; index--)
        {
            if (!_dragging[index].IsDragging)
                Leave(index);
        }
        var pointers = Application.Current.Events.Pointers;
        for (var index = 0; index < pointers.Count; index++)
        {
            if (pointers[index] is { IsDragging: true, Button: PointerButton.Left or PointerButton.Right } pointer && !_dragging.Contains(pointer))
                Join(pointer);
        }
    }

    private void Join(Pointer pointer)
    {
        _dragging.Add(pointer);
        Restart();
        _pinchEventData.Velocity = Vector2.Zero;
        if (_dragging.Count > 1)
            return;
        _pinchEventData.Target = PointerDispatch.FindHandler<IPinchHandler>(pointer.Press.Object);
        Notify<IBeginPinchHandler>(static (role, data) => role.OnBeginPinch(data));
    }

    private void Leave(int index)
    {
        _dragging.RemoveAt(index);
        Restart();
        if (_dragging.Count > 0)
            return;
        if (Application.Current.Clock.RealTime - _lastMovement > MaxRest || Application.Current.Clock.Delta > MaxRest)
            _pinchEventData.Velocity = Vector2.Zero;
        Notify<IEndPinchHandler>(static (role, data) => role.OnEndPinch(data));
    }

    // Measures the next movement from the present positions, so that a change in the number of pointers doesn't cause a jump.
    private void Restart()
    {
        _velocityMeasurementCount = 0;
        _pinchEventData.Pointers = _dragging.Count;
        _pinchEventData.Center = FindPinchCenter();
        _pinchEventData.Distance = FindPinchDistance();
        AddVelocityMeasurement(_pinchEventData.Center);
        (_pinchEventData.Delta, _pinchEventData.ScaleDelta) = (Vector2.Zero, 1);
    }

    private void Pinch()
    {
        var (center, distance) = (FindPinchCenter(), FindPinchDistance());
        AddVelocityMeasurement(center);
        if (center == _pinchEventData.Center && distance == _pinchEventData.Distance)
            return;
        _lastMovement = Application.Current.Clock.RealTime;
        _pinchEventData.ScaleDelta = distance > 0 && _pinchEventData.Distance > 0 ? distance / _pinchEventData.Distance : 1;
        _pinchEventData.Delta = center - _pinchEventData.Center;
        _pinchEventData.Velocity = GetVelocity();
        (_pinchEventData.Center, _pinchEventData.Distance) = (center, distance);
        Notify<IPinchHandler>(static (role, data) => role.OnPinch(data));
    }

    private Vector2 FindPinchCenter() => _dragging switch
    {
        [] => Vector2.Zero,
        [var only] => only.Position,
        [var first, var second, ..] => (first.Position + second.Position) / 2,
    };

    private float FindPinchDistance() => _dragging is [var first, var second, ..] ? Vector2.Distance(first.Position, second.Position) : 0;

    private void AddVelocityMeasurement(Vector2 position)
    {
        if (_velocityMeasurementCount == MaxVelocityMeasurementCount)
            Array.Copy(_velocityMeasurements, 1, _velocityMeasurements, 0, --_velocityMeasurementCount);
        _velocityMeasurements[_velocityMeasurementCount++] = (position, Application.Current.Clock.RealTime);
    }

    private Vector2 GetVelocity()
    {
        if (_velocityMeasurementCount < 2)
            return Vector2.Zero;
        var (oldest, newest) = (_velocityMeasurements[0], _velocityMeasurements[_velocityMeasurementCount - 1]);
        var seconds = (float)(newest.Time - oldest.Time);
        return seconds > 0 ? (newest.Position - oldest.Position) / seconds : Vector2.Zero;
    }

    private void Notify<T>(Action<T, PinchEventData> tell)
        where T : class, IPointerHandler
    {
        if (!_pinchEventData.Target.Exists())
            return;
        foreach (var component in _pinchEventData.Target.Components)
        {
            if (component is T role && component.IsLive)
                tell(role, _pinchEventData);
        }
    }
}
