using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Where the advisor stands. The smaller places leave room for a popup; from the last one the words go to the top.</summary>
public enum AdvisorPositionType
{
    Left = 0,
    Right = 1,
    BottomRight = 2,
    TopRight = 3,
}

/// <summary>The advisor at one place of the screen, with a balloon for what he says.</summary>
public sealed class TutorialAdvisorView : Component
{
    private const float WidthBeside = 640, Edge = 24;

    // Above the lower edge, for the size of the advisor: his hands, and his hair.
    private const float HeightBeside = 0.36f, HeightAbove = 0.9f;

    // Above his head the words are narrower, and where a window reaches far to the side narrower still.
    private static readonly float?[] WidthsAbove = [424, 340];

    private readonly Stack _words;
    private readonly SurfaceStyle _speechBeside;

    // From where the balloon lies in the town: to the lower edge, and above his head.
    private readonly Vector2 _toEdge, _toHead;
    private readonly int _inwards;
    private Component? _window;
    private bool _isAbove;

    public TutorialAdvisorView(AdvisorPositionType position)
    {
        var (isLeft, isHigh) = (position is AdvisorPositionType.Left, position is AdvisorPositionType.TopRight);
        var (edge, away, height) = (isLeft ? 0 : 1, isLeft ? 1 : -1, isHigh || position is AdvisorPositionType.BottomRight ? 480f : 720f);
        (_speechBeside, _inwards) = (Surfaces.SpeechFrom(isLeft), TextDirection.IsRightToLeft ? -away : away);
        AdvisorImage = Build.Picture(null, height * 0.87f, height);
        _words = Build.Column(Build.Near, Name, Text, ContinueButton.ToEnd()).Wide(WidthBeside);
        Balloon = Build.Speech(_words, isSpeakerLeft: isLeft);
        Name.Object.IsActive = false;
        var screen = new SceneObject($"Advisor {position}", new UIRect()) { IsActive = false };
        screen.Rect.Pivot = new Vector2(isLeft == TextDirection.IsRightToLeft ? 1 : 0, 0);
        screen.Rect.Fill();
        AdvisorTweener = screen.Add(new Tweener(
            Tween.Shift(new Vector2(0, -height), Vector2.Zero).On(AdvisorImage).Over(0.28f, Ease.BackOut)));
        BalloonTweener = screen.Add(new Tweener(
            Tween.Scale(0.9f, 1).On(Balloon).Over(0.16f, Ease.BackOut), Tween.Fade(0, 1).On(Balloon).Over(0.1f, Ease.Linear)));

        // Pictures have free edges. They lie outside where something beside him has to stay free.
        var aside = isLeft ? -64 : height > 480 ? 20 : -44;
        var beside = away * (aside + (height * 0.8f));
        screen.Add(this).Over(AdvisorImage, edge, 1, away * aside);
        this.Over(Balloon, edge, isHigh ? 0 : 1, beside, isHigh ? 190 : -height * HeightBeside);
        if (isHigh)
            return;
        _toEdge = new Vector2(0, 40 - (height * HeightBeside));
        _toHead = new Vector2(_inwards * (Edge - MathF.Abs(beside)), height * (HeightAbove - HeightBeside));
    }

    public Image AdvisorImage { get; }

    public Component Balloon { get; }

    /// <summary>For dialogs of several.</summary>
    public QVBText Name { get; } = Build.Body().Quiet();

    public QVBText Text { get; } = Build.Heading().Wrapped();

    public QVBButton ContinueButton { get; } = Build.Button();

    /// <summary>Brings the advisor in; backwards he leaves.</summary>
    public Tweener AdvisorTweener { get; }

    /// <summary>The same for what he says.</summary>
    public Tweener BalloonTweener { get; }

    /// <summary>
    /// Before a window the words lie beside him on the lower edge, or above his head, wherever they hide less of it. There they stay, so that his
    /// button does, too; only how wide they are depends on what he says next.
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
            HideLeast(window, [.. WidthsAbove, null]);
        if (!_isAbove)
            return;

        // Beside him the words may touch a row of buttons when they have grown. Above him they would lie on the red cross, which is small.
        BalloonTweener.StopAndReset(resetToEnd: true);
        HideLeast(window, WidthsAbove);
    }

    /// <summary>From now on Enter presses his button, not what the player used before.</summary>
    public void TakeKeys() => Application.Current.Events.Focus.Control = ContinueButton;

    private void HideLeast(Component window, float?[] widthsAbove) => PlaceBalloon(widthsAbove.MinBy(width =>
    {
        PlaceBalloon(width);
        return CountHidden(window);
    }));

    /// <param name="widthAbove">Nothing where it lies beside him.</param>
    private void PlaceBalloon(float? widthAbove)
    {
        _isAbove = widthAbove != null;
        _words.Wide(widthAbove ?? WidthBeside);
        Balloon.Object.Get<Surface>()!.Style = _isAbove ? Surfaces.SpeechFromBelow : _speechBeside;
        Balloon.Transform.Shift = _isAbove ? _toHead : _window == null ? Vector2.Zero : _toEdge;
    }

    /// <summary>How much can't be pressed or read. What can't be pressed counts more.</summary>
    private (float Buttons, float Texts) CountHidden(Component window)
    {
        Application.Current.Canvases.UpdateNow();
        var balloon = Balloon.Object.Rect.GetWorldRect();
        return (Count(window.Object.GetInChildren<QVBButton>()), Count(window.Object.GetInChildren<QVBText>()));

        float Count(IEnumerable<Component> parts) => parts.Where(part => part.Object.IsActiveInScene)
            .Select(part => part.Object.Rect.GetWorldRect().Intersect(balloon))
            .Sum(hidden => hidden.Width * hidden.Height);
    }

    protected override void OnEnabled() => OnSizeChanged();

    // Where the window is narrow, so is the room beside what he stands before.
    protected override void OnSizeChanged() => Object.Rect.Scale = new Vector2(MathF.Min(1, Object.Rect.Size.X / 1920));
}
