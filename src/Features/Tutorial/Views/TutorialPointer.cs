using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>A hand that shows what to press. It comes from the side on which it hides the least.</summary>
public sealed class TutorialPointer : TutorialTransformFollower
{
    // How far the fingertip lies inside a part of the interface.
    private const float Inset = 24;

    // A hidden word weighs more than an arm beyond the edge of the screen, and most where the player is asked to look.
    private const float WordWeight = 2, AwakeWordWeight = 8;

    // To which corner of the screen the arm belongs. The first one is the most natural; from below it hides no house.
    private static readonly Vector2[] Sides = [new(1, 1), new(-1, 1), new(1, -1), new(-1, -1)];
    private static readonly Vector2[] SidesOnGround = [new(1, -1), new(-1, -1), new(1, 1), new(-1, 1)];

    private readonly TutorialHand _hand = new();
    private readonly TutorialDialog _dialog;
    private readonly TutorialCaption _caption;
    private IReadOnlyList<QVBText> _words = [];
    private IReadOnlyList<QVBText> _awakeWords = [];

    public TutorialPointer(Camera uiCamera, TutorialDialog dialog, TutorialCaption caption)
        : base(uiCamera)
    {
        (_dialog, _caption) = (dialog, caption);
        _hand.Object.Add(this);
    }

    /// <param name="first">What comes before the target, as long as it is there.</param>
    /// <param name="words">What else can be read there.</param>
    /// <param name="awakeWords">What the player wants to read now.</param>
    public void ShowOnUI(Component target, Component? first, IReadOnlyList<QVBText> words, IReadOnlyList<QVBText> awakeWords)
    {
        (_words, _awakeWords) = (words, awakeWords);
        ShowOnUI(target, first);
    }

    protected override void Place(Rect area)
    {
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

    // Other houses may stand in front of the ground, but seldom of the middle.
    private Vector2 GetTip(Rect area, Vector2 side) => IsOnGround
        ? new Vector2(area.Centre.X + (side.X * area.Width * 0.1f), Math.Min(area.Centre.Y, area.Y + (area.Width * 0.5f)))
        : area.Centre + (side * Vector2.Max((area.Size / 2) - new Vector2(Inset), Vector2.Zero));

    private float GetHidden(Vector2 tip, Vector2 side)
    {
        var end = tip + (side * TutorialHand.Length);
        var hand = Rect.Between(Vector2.Min(tip, end), Vector2.Max(tip, end));
        var hidden = GetSize(hand) - GetSize(hand.Intersect(Object.Parent!.Rect.Rect));
        hidden += AwakeWordWeight * (GetHidden(hand, _dialog.Balloon) + GetHidden(hand, _caption.Ground));
        return IsOnGround ? hidden : hidden + (WordWeight * GetHidden(hand, _words)) + (AwakeWordWeight * GetHidden(hand, _awakeWords));
    }

    private float GetHidden(Rect hand, IReadOnlyList<QVBText> words)
    {
        var hidden = 0f;
        for (var index = 0; index < words.Count; index++)
            hidden += GetHidden(hand, words[index]);
        return hidden;
    }

    private float GetHidden(Rect hand, Component? words) => Find(words) is { } area ? GetSize(hand.Intersect(ToScreen(area))) : 0;

    private static float GetSize(Rect area) => area.Width * area.Height;
}
