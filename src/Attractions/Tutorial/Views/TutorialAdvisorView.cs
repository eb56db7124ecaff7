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
    private const float BalloonWidth = 640;

    // Above the lower edge, for the size of the advisor.
    private const float BalloonHeight = 0.36f;

    // Whoever is that tall gets smaller where the window is narrow, as what he stands before does.
    private readonly bool _isTall;

    public TutorialAdvisorView(AdvisorPositionType position)
    {
        var (isLeft, isHigh) = (position is AdvisorPositionType.Left, position is AdvisorPositionType.TopRight);
        var (edge, away, height) = (isLeft ? 0 : 1, isLeft ? 1 : -1, isHigh || position is AdvisorPositionType.BottomRight ? 480f : 720f);
        (_isTall, LowShift) = (height > 480, isHigh ? 0 : 40 - (height * BalloonHeight));
        AdvisorImage = Build.Picture(null, height * 0.87f, height);
        Balloon = Build.Speech(Build.Column(Build.Near, Name, Text, ContinueButton.ToEnd()).Wide(BalloonWidth), isSpeakerLeft: isLeft);
        Name.Object.IsActive = false;
        var screen = new SceneObject($"Advisor {position}", new UIRect()) { IsActive = false };
        screen.Rect.Pivot = new Vector2(isLeft == Reading.IsRightToLeft ? 1 : 0, 0);
        screen.Rect.Fill();
        AdvisorTweener = screen.Add(new Tweener(
            Tween.Shift(new Vector2(Reading.IsRightToLeft ? away * height : -away * height, 0), Vector2.Zero).On(AdvisorImage).Over(0.28f, Ease.BackOut)));
        BalloonTweener = screen.Add(new Tweener(
            Tween.Scale(0.9f, 1).On(Balloon).Over(0.16f, Ease.BackOut), Tween.Fade(0, 1).On(Balloon).Over(0.1f, Ease.Linear)));

        // Pictures have free edges. On the left they lie outside, so that what an event explains stays free.
        var aside = isLeft ? -64 : 20;
        var beside = away * (aside + (height * 0.8f));
        screen.Add(this).Over(AdvisorImage, edge, 1, away * aside);
        this.Over(Balloon, edge, isHigh ? 0 : 1, beside, isHigh ? 190 : -height * BalloonHeight);
    }

    /// <summary>How far the balloon sinks to the lower edge.</summary>
    public float LowShift { get; }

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

    /// <summary>From now on Enter presses his button, not what the player used before.</summary>
    public void TakeKeys() => Application.Current.Events.Focus.Control = ContinueButton;

    protected override void OnEnabled() => OnSizeChanged();

    protected override void OnSizeChanged()
    {
        if (_isTall)
            Object.Rect.Scale = new Vector2(MathF.Min(1, Object.Rect.Size.X / 1920));
    }
}
