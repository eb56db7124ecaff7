using System.Numerics;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Where the advisor stands, always at the bottom of the screen. In the last two positions the picture is smaller, to leave room for a
/// popup. "Top" means that the speech balloon is at the top.
/// </summary>
public enum AdvisorPositionType
{
    Left = 0,
    Right = 1,
    BottomRight = 2,
    TopRight = 3,
}

/// <summary>The picture of the advisor in one position, with a speech balloon.</summary>
public sealed class TutorialAdvisorView : Component
{
    private const float WidthBeside = 640;

    // So high that the advisor has left before a popup that opens behind them can be read.
    private const float LeavingSpeed = 4;

    // The height of the balloon above the bottom of the screen, as a share of the advisor's height.
    private const float HeightBeside = 0.36f;

    // Places of the balloon, in order of preference: the width of its text, and above the head the distance from the edge of the screen and
    // the height, as a share of the advisor's height. The last place is beside the advisor.
    private static readonly (float Width, (float FromEdge, float Height)? Above)[] Places =
    [
        (424, (24, 0.93f)), (340, (24, 0.93f)), (424, (24, 0.88f)), (340, (24, 0.88f)), (424, (130, 0.9f)), (340, (130, 0.9f)), (WidthBeside, null),
    ];

    private readonly SurfaceStyle _speechBeside;

    // Offsets of the balloon from its normal position: at the bottom of the screen, and in its corner.
    private readonly Vector2 _toBottom, _toCorner;
    private readonly float _height, _heightBeside;
    private readonly int _inwards;
    private Popup? _window;
    private Component? _subject;
    private (float FromEdge, float Height)? _above;

    public TutorialAdvisorView(AdvisorPositionType position)
    {
        var (isLeft, isHigh) = (position is AdvisorPositionType.Left, position is AdvisorPositionType.TopRight);
        var edge = isLeft ? 0 : 1;
        var away = isLeft ? 1 : -1;
        var height = GetHeight(position);
        (_speechBeside, _inwards) = (Surfaces.SpeechFrom(isLeft), TextDirection.IsRightToLeft ? -away : away);
        AdvisorImage = Build.Picture(null, height * 0.87f, height).Living();
        SpeechBalloon = new SpeechBalloon(Build.Body().Quiet(), Build.Heading().Wrapped(), isLeft, LeavingSpeed) { Width = WidthBeside };
        var screen = new SceneObject($"Advisor {position}", new UIRect()) { IsActive = false };
        screen.Rect.Pivot = new Vector2(isLeft == TextDirection.IsRightToLeft ? 1 : 0, 0);
        screen.Rect.Fill();

        // Doesn't swing beyond the end, because the pictures end at the waist.
        AdvisorTweener = screen.Add(
            new Tweener(Tween.Shift(new Vector2(0, -height), Vector2.Zero).On(AdvisorImage).Over(0.22f, Ease.Out)) { ReverseSpeed = LeavingSpeed });

        var beside = GetInnerEdge(position);
        screen.Add(this).Over(AdvisorImage, edge, 1, away * GetMargin(position));
        this.Over(SpeechBalloon, edge, isHigh ? 0 : 1, beside, isHigh ? 190 : -height * HeightBeside);
        if (isHigh)
            return;
        (_height, _heightBeside) = (height, height * HeightBeside);
        _toBottom = new Vector2(0, 40 - _heightBeside);
        _toCorner = new Vector2(-_inwards * MathF.Abs(beside), -_heightBeside);
    }

    public Image AdvisorImage { get; }

    public SpeechBalloon SpeechBalloon { get; }

    /// <summary>Makes the advisor appear, or disappear when played in reverse.</summary>
    public Tweener AdvisorTweener { get; }

    /// <summary>Returns the distance of the advisor's inner side from the edge of the screen. It is negative on the right.</summary>
    public static float GetInnerEdge(AdvisorPositionType position) =>
        (position is AdvisorPositionType.Left ? 1 : -1) * (GetMargin(position) + (GetHeight(position) * 0.8f));

    /// <summary>
    /// Places the speech balloon. In front of a popup it is beside the advisor or above the head, wherever it hides less of the popup. It
    /// stays there for the next texts about the same subject, so that the continue button doesn't jump; only its width may change.
    /// </summary>
    /// <param name="subject">The part of the popup that must stay visible, like the button that closes it.</param>
    public void PlaceBalloon(Popup? window, Component? subject)
    {
        var isNew = (window, subject) != (_window, _subject);
        (_window, _subject) = (window, subject);
        if (window == null || _toCorner == Vector2.Zero)
        {
            PlaceBalloon(Places[^1]);
            return;
        }

        // The balloon is measured at its full size.
        SpeechBalloon.DialogTweener.StopAndReset(resetToEnd: true);
        var former = _above;
        PlaceBalloon(Places.MinBy(place =>
        {
            PlaceBalloon(place);
            return CountHidden(window, hasMoved: !isNew && place.Above != former);
        }));
    }

    /// <summary>Gives the keyboard focus to the continue button, so that Enter clicks it.</summary>
    public void FocusContinueButton() => Application.Current.Events.Focus.Control = SpeechBalloon.ContinueButton;

    private static float GetHeight(AdvisorPositionType position) =>
        position is AdvisorPositionType.TopRight or AdvisorPositionType.BottomRight ? 480 : 720;

    // The pictures have transparent margins, which are moved off the screen to leave more room beside the advisor.
    private static float GetMargin(AdvisorPositionType position) => position switch
    {
        AdvisorPositionType.Left => -64,
        AdvisorPositionType.Right => 20,
        _ => -44,
    };

    private void PlaceBalloon((float Width, (float FromEdge, float Height)? Above) place)
    {
        (SpeechBalloon.Width, _above) = place;
        SpeechBalloon.Object.Get<Surface>()!.Style = place.Above == null ? _speechBeside : Surfaces.SpeechFromBelow;

        // In a small window, the advisor is smaller, but not the bars at the lower edge, which the balloon must not cover.
        SpeechBalloon.Transform.Shift = place.Above is var (fromEdge, height) ? _toCorner + new Vector2(_inwards * fromEdge, height * _height)
            : _window != null ? _toBottom
            : new Vector2(0, (_heightBeside / Object.Rect.Scale.Y) - _heightBeside);
    }

    /// <summary>Returns the areas that the balloon hides. Tuples are compared by their first values first.</summary>
    /// <param name="hasMoved">Whether the balloon would jump to another place.</param>
    private (float Close, float Subject, bool HasMoved, float Buttons, float Texts) CountHidden(Popup window, bool hasMoved)
    {
        Application.Current.Canvases.UpdateNow();
        var balloon = SpeechBalloon.Object.Rect.GetWorldRect();
        return (
            Count([window.Window?.CloseButton]),
            Count(_subject?.Object.GetInChildren<QVBButton>() ?? []),
            hasMoved,
            Count(window.Object.GetInChildren<QVBButton>()),
            Count(window.Object.GetInChildren<QVBText>()));

        float Count(IEnumerable<Component?> parts) => parts.Where(part => part?.Object.IsActiveInScene == true)
            .Select(part => part!.Object.Rect.GetWorldRect().Intersect(balloon))
            .Sum(hidden => hidden.Width * hidden.Height);
    }

    protected override void OnEnabled() => OnSizeChanged();

    // Smaller in narrow windows, where there is less room beside the popups.
    protected override void OnSizeChanged() => Object.Rect.Scale = new Vector2(MathF.Min(1, Object.Rect.Size.X / 1920));
}
