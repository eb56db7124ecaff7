using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>The advisor's hand. Its fingertip taps the point where it is.</summary>
public sealed class TutorialHand : Component
{
    /// <summary>How far it reaches from its fingertip, aside and up.</summary>
    public const float Length = 134;

    private const float Size = 160;

    public TutorialHand()
    {
        // The picture points to the lower left, with its fingertip on the pivot.
        Picture = new SceneObject("Hand", new UIRect()).Add(new Image { Sprite = Resources.Pictures["dot-hand"], KeepsAspect = true });
        Picture.Object.Rect.Pivot = Picture.Sprite!.Pivot;
        Picture.Object.Rect.Size = new Vector2(Size);
        var hand = new SceneObject("Pointer", new UIRect());
        Picture.Object.SetParent(hand);
        Picture.Object.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(20, 15)).Over(0.9f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        hand.Add(this);
    }

    public Image Picture { get; }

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
