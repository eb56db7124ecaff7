using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>A hand that shows what to press.</summary>
public sealed class TutorialPointer : TutorialFollower
{
    private const float ArmLength = 260;

    public required TutorialHand Hand { get; init; }

    public static TutorialPointer Create(Camera uiCamera)
    {
        var hand = TutorialHand.Create();
        return hand.Object.Add(new TutorialPointer { UICamera = uiCamera, Hand = hand });
    }

    protected override void Place(Rect area)
    {
        // The arm comes from above on the right, unless it would lie beyond the edge of the screen.
        var screen = Object.Parent!.Rect.Rect;
        var inwards = new Vector2(screen.Right - area.Centre.X < ArmLength ? -1 : 1, screen.Top - area.Centre.Y < ArmLength ? -1 : 1);
        Hand.Point(area.Centre + (inwards * Vector2.Min(area.Size * 0.1f, new Vector2(60))), inwards);
    }
}
