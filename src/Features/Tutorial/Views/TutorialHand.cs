using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>A hand that points to something with an animated fingertip.</summary>
public sealed class TutorialHand : Component
{
    /// <summary>The width and height of the visible hand, measured from the fingertip.</summary>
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

    /// <summary>Points to a position from any direction.</summary>
    /// <param name="place">The position of the fingertip.</param>
    /// <param name="rotation">The counterclockwise angle of the arm in degrees. At 0 it is above the fingertip.</param>
    public void Point(Vector2 place, float rotation)
    {
        Transform.Position = new Vector3(place, 0);
        (Transform.Rotation, Transform.Scale) = (45 + rotation, Vector2.One);
    }

    /// <summary>Points to a position.</summary>
    /// <param name="place">The position of the fingertip.</param>
    /// <param name="inwards">The direction of the arm from the fingertip: X is 1 for right or -1 for left, Y is 1 for up or -1 for
    /// down.</param>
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
