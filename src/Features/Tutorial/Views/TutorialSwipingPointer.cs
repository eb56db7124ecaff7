using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A hand that demonstrates a drag: it moves from one tile to another, pauses, and repeats.</summary>
public sealed class TutorialSwipingPointer : TutorialTransformFollower
{
    // In seconds: the movement, and the pause before it is repeated.
    private const float MoveDuration = 1, LoopDelay = 0.66f;

    private readonly TutorialHand _hand = new();
    private Func<Rect?>? _findEnd;
    private float _time;

    public TutorialSwipingPointer(Camera uiCamera)
        : base(uiCamera) =>
        _hand.Object.Add(this);

    public void ShowGridAreaToGridArea(BaseIslandView island, GridArea from, GridArea to)
    {
        (_time, _findEnd) = (0, () => FindOnScreen(island, to));
        ShowOnIsland(island, from);
    }

    protected override void Place(Rect area)
    {
        if (_findEnd?.Invoke() is not { } end)
            return;
        var way = Ease.InOut(Math.Clamp((_time - (LoopDelay / 2)) / MoveDuration, 0, 1));
        _hand.Point(Vector2.Lerp(area.Centre, Object.Parent!.Transform.ToLocal(end.Centre), way), Vector2.One);
        _time = (_time + Application.Current.Clock.Delta) % (MoveDuration + LoopDelay);
    }
}
