using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>A hand that points to what the player should click, from the side where it hides the least.</summary>
public sealed class TutorialPointer : TutorialTransformFollower
{
    /// <summary>The distance of the hand's middle from the middle of the target, if the fingertip is there.</summary>
    public const float DefaultPointerOffset = 120;

    // The distance of the fingertip from the edge of a UI component.
    private const float Inset = 24;

    // Weights of hidden areas. A part of the hand beyond the edge of the screen has weight 1; hidden text is worse, highlighted text most
    // of all.
    private const float TextWeight = 2, HighlightedTextWeight = 8;

    // Directions of the arm, in order of preference. On the island it comes from below, where it doesn't hide the building.
    private static readonly Vector2[] Sides = [new(1, 1), new(-1, 1), new(1, -1), new(-1, -1)];
    private static readonly Vector2[] SidesOnGround = [new(1, -1), new(-1, -1), new(1, 1), new(-1, 1)];

    private readonly TutorialHand _hand = new();
    private readonly TutorialDialog _dialog;
    private IReadOnlyList<QVBText> _texts = [];
    private IReadOnlyList<QVBText> _highlightedTexts = [];
    private (float Rotation, float Offset)? _direction;

    public TutorialPointer(Camera uiCamera, TutorialDialog dialog)
        : base(uiCamera)
    {
        _dialog = dialog;
        _hand.Object.Add(this);
    }

    /// <summary>Points to a UI component.</summary>
    /// <param name="target">The component.</param>
    /// <param name="texts">Texts that the hand should not hide.</param>
    /// <param name="highlightedTexts">Highlighted texts, which are more important.</param>
    public void ShowOnUI(Component target, IReadOnlyList<QVBText> texts, IReadOnlyList<QVBText> highlightedTexts)
    {
        (_texts, _highlightedTexts) = (texts, highlightedTexts);
        ShowOnUI(target);
    }

    /// <summary>Points to the present target from a fixed direction.</summary>
    /// <param name="rotation">The counterclockwise angle of the arm in degrees. At 0 it comes from above.</param>
    /// <param name="pointerOffset">More than <see cref="DefaultPointerOffset"/> moves the hand away from the target.</param>
    public void SetDirection(float rotation, float pointerOffset = DefaultPointerOffset) => _direction = (rotation, pointerOffset);

    protected override void OnTargetChanged() => _direction = null;

    protected override void Place(Rect area)
    {
        if (_direction is var (rotation, offset))
        {
            var (sin, cos) = MathF.SinCos(rotation * MathF.PI / 180);
            _hand.Point(area.Centre + (new Vector2(-sin, cos) * (offset - DefaultPointerOffset)), rotation);
            return;
        }
        var sides = IsOnGround ? SidesOnGround : Sides;
        var (best, least) = (sides[0], float.MaxValue);
        foreach (var side in sides)
        {
            var hidden = GetHidden(GetTip(area, side), side);
            if (hidden < least)
                (best, least) = (side, hidden);
        }
        _hand.Point(GetTip(area, best), best);
    }

    // On the island it points to the middle, because other buildings may hide the lower part.
    private Vector2 GetTip(Rect area, Vector2 side) => IsOnGround
        ? new Vector2(area.Centre.X + (side.X * area.Width * 0.1f), Math.Min(area.Centre.Y, area.Y + (area.Width * 0.5f)))
        : area.Centre + (side * Vector2.Max((area.Size / 2) - new Vector2(Inset), Vector2.Zero));

    private float GetHidden(Vector2 tip, Vector2 side)
    {
        var end = tip + (side * TutorialHand.Length);
        var hand = Rect.Between(Vector2.Min(tip, end), Vector2.Max(tip, end));
        var hidden = GetSize(hand) - GetSize(hand.Intersect(Object.Parent!.Rect.Rect));
        hidden += HighlightedTextWeight * GetHidden(hand, _dialog.Balloon);
        return IsOnGround
                    ? hidden
                    : hidden + (TextWeight * GetHidden(hand, _texts)) + (HighlightedTextWeight * GetHidden(hand, _highlightedTexts));
    }

    private float GetHidden(Rect hand, IReadOnlyList<QVBText> texts)
    {
        var hidden = 0f;
        for (var index = 0; index < texts.Count; index++)
            hidden += GetHidden(hand, texts[index]);
        return hidden;
    }

    private float GetHidden(Rect hand, Component? texts) => Find(texts) is { } area ? GetSize(hand.Intersect(ToScreen(area))) : 0;

    private static float GetSize(Rect area) => area.Width * area.Height;
}
