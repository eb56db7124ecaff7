using System.Numerics;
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
    private const float WidthBeside = 640, Edge = 24;

    // So high that the advisor has left before a popup that opens behind them can be read.
    private const float LeavingSpeed = 4;

    // The height of the balloon above the bottom of the screen, as a share of the advisor's height: beside the advisor, and above the head.
    private const float HeightBeside = 0.36f, HeightAbove = 0.93f;

    // Possible text widths above the head; the narrow one is for wide popups.
    private static readonly float?[] WidthsAbove = [424, 340];

    private readonly SurfaceStyle _speechBeside;

    // Offsets of the balloon from its normal position: at the bottom of the screen, and above the head.
    private readonly Vector2 _toEdge, _toHead;
    private readonly float _heightBeside;
    private readonly int _inwards;
    private Component? _window;
    private bool _isAbove;

    public TutorialAdvisorView(AdvisorPositionType position)
    {
        var (isLeft, isHigh) = (position is AdvisorPositionType.Left, position is AdvisorPositionType.TopRight);
        var (edge, away, height) = (isLeft ? 0 : 1, isLeft ? 1 : -1, GetHeight(position));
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
        _heightBeside = height * HeightBeside;
        _toEdge = new Vector2(0, 40 - _heightBeside);
        _toHead = new Vector2(_inwards * (Edge - MathF.Abs(beside)), height * (HeightAbove - HeightBeside));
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
    /// stays there for the next texts, so that the continue button doesn't jump; only its width may change.
    /// </summary>
    public void PlaceBalloon(Component? window)
    {
        var isNew = window != _window;
        _window = window;
        if (window == null || _toHead == Vector2.Zero)
        {
            PlaceBalloon(widthAbove: null);
            return;
        }
        if (isNew)
            ChooseWidth(window, [.. WidthsAbove, null]);
        if (!_isAbove)
            return;

        // Chooses the width again for each text, because a balloon above the head could hide the popup's close button.
        SpeechBalloon.DialogTweener.StopAndReset(resetToEnd: true);
        ChooseWidth(window, WidthsAbove);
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

    private void ChooseWidth(Component window, float?[] widthsAbove) => PlaceBalloon(widthsAbove.MinBy(width =>
    {
        PlaceBalloon(width);
        return CountHidden(window);
    }));

    /// <param name="widthAbove">The width of the text above the head, or null to place the balloon beside the advisor.</param>
    private void PlaceBalloon(float? widthAbove)
    {
        _isAbove = widthAbove != null;
        SpeechBalloon.Width = widthAbove ?? WidthBeside;
        SpeechBalloon.Object.Get<Surface>()!.Style = _isAbove ? Surfaces.SpeechFromBelow : _speechBeside;

        // In a small window, the advisor is smaller, but not the bars at the lower edge, which the balloon must not cover.
        SpeechBalloon.Transform.Shift = _isAbove ? _toHead : _window != null ? _toEdge : new Vector2(0, (_heightBeside / Object.Rect.Scale.Y) - _heightBeside);
    }

    /// <summary>Returns the areas of buttons and texts that the balloon hides. Tuples are compared by the buttons first.</summary>
    private (float Buttons, float Texts) CountHidden(Component window)
    {
        Application.Current.Canvases.UpdateNow();
        var balloon = SpeechBalloon.Object.Rect.GetWorldRect();
        return (Count(window.Object.GetInChildren<QVBButton>()), Count(window.Object.GetInChildren<QVBText>()));

        float Count(IEnumerable<Component> parts) => parts.Where(part => part.Object.IsActiveInScene)
            .Select(part => part.Object.Rect.GetWorldRect().Intersect(balloon))
            .Sum(hidden => hidden.Width * hidden.Height);
    }

    protected override void OnEnabled() => OnSizeChanged();

    // Smaller in narrow windows, where there is less room beside the popups.
    protected override void OnSizeChanged() => Object.Rect.Scale = new Vector2(MathF.Min(1, Object.Rect.Size.X / 1920));
}
