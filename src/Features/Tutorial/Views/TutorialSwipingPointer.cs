using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A hand that demonstrates a drag: it moves from one place to another, pauses, and repeats.</summary>
public sealed class TutorialSwipingPointer : TutorialTransformFollower
{
    private readonly TutorialHand _hand = new();
    private Func<Rect?>? _findEnd;
    private float _time;
    private (float Rotation, Vector2 Offset)? _direction;

    public TutorialSwipingPointer(Camera uiCamera)
        : base(uiCamera) =>
        _hand.Object.Add(this);

    /// <summary>The duration of the movement in seconds.</summary>
    public float MoveSpeed { get; set; } = 1;

    /// <summary>The pause in seconds before the movement is repeated.</summary>
    public float LoopDelay { get; set; } = 0.66f;

    public void ShowGridAreaToGridArea(BaseIslandView island, GridArea from, GridArea to)
    {
        SetEnd(() => FindOnScreen(island, to));
        ShowOnIsland(island, from);
    }

    /// <summary>Moves from one object on an island to another.</summary>
    public void ShowWorldToWorld(BaseIslandView island, GridObjectView from, GridObjectView to)
    {
        SetEnd(() => FindOnScreen(island, to));
        ShowOnIsland(island, from);
    }

    /// <summary>Moves from a UI component to an object on an island.</summary>
    public void ShowUIToWorld(BaseIslandView island, Component from, GridObjectView to)
    {
        SetEnd(() => FindOnScreen(island, to));
        ShowOnUI(from);
    }

    /// <summary>Moves from one UI component to another.</summary>
    public void ShowUIToUI(Component from, Component to)
    {
        SetEnd(() => Find(to));
        ShowOnUI(from);
    }

    /// <summary>Gives the hand a fixed direction during the present movement.</summary>
    /// <param name="rotation">The counterclockwise angle of the arm in degrees. At 0 it comes from above.</param>
    /// <param name="pointerOffset">The distance of the hand from its way, which turns with the arm.</param>
    public void SetDirection(float rotation, Vector2 pointerOffset = default) => _direction = (rotation, pointerOffset);

    protected override void Place(Rect area)
    {
        if (_findEnd?.Invoke() is not { } end)
            return;
        var way = Ease.InOut(Math.Clamp((_time - (LoopDelay / 2)) / MoveSpeed, 0, 1));
        var place = Vector2.Lerp(area.Centre, Object.Parent!.Transform.ToLocal(end.Centre), way);
        if (_direction is var (rotation, offset))
            _hand.Point(place + Vector2.Transform(offset, Matrix3x2.CreateRotation(rotation * MathF.PI / 180)), rotation);
        else
            _hand.Point(place, Vector2.One);
        _time = (_time + Application.Current.Clock.Delta) % (MoveSpeed + LoopDelay);
    }

    private void SetEnd(Func<Rect?> find)
    {
        _time = 0;
        _findEnd = find;
        _direction = null;
    }
}
