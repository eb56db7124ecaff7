using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>The advisor's hand. Its fingertip taps the point where it is.</summary>
public sealed class TutorialHand : Component
{
    /// <summary>How far it reaches from its fingertip, aside and up.</summary>
    public const float Length = 134;

    private const float Size = 160;

    public required Image Picture { get; init; }

    public static TutorialHand Create()
    {
        // The picture points to the lower left, with its fingertip on the pivot.
        var picture = new SceneObject("Hand", new UIRect()).Add(new Image { Sprite = Resources.Pictures["dot-hand"], KeepsAspect = true });
        picture.Object.Rect.Pivot = picture.Sprite!.Pivot;
        picture.Object.Rect.Size = new Vector2(Size);
        var hand = new SceneObject("Pointer", new UIRect());
        picture.Object.SetParent(hand);
        picture.Object.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(20, 15)).Over(0.9f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        return hand.Add(new TutorialHand { Picture = picture });
    }

    /// <param name="inwards">To which corner of the screen the arm belongs: 1 is right, and above.</param>
    public void Point(Vector2 place, Vector2 inwards)
    {
        Transform.Position = new Vector3(place, 0);
        (Transform.Rotation, Transform.Scale) = (inwards.X, inwards.Y) switch
        {
            ( > 0, > 0) => (0, Vector2.One),
            ( < 0, > 0) => (0, new Vector2(-1, 1)),
            ( > 0, < 0) => (-90, Vector2.One),
            _ => (90, new Vector2(-1, 1)),
        };
    }
}
