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

    /// <summary>How far the balloon sinks to the lower edge.</summary>
    public required float LowShift { get; init; }

    public required Image AdvisorImage { get; init; }

    public required Component Balloon { get; init; }

    /// <summary>For dialogs of several.</summary>
    public required QVBText Name { get; init; }

    public required QVBText Text { get; init; }

    public required QVBButton ContinueButton { get; init; }

    /// <summary>Brings the advisor in; backwards he leaves.</summary>
    public required Tweener AdvisorTweener { get; init; }

    /// <summary>The same for what he says.</summary>
    public required Tweener BalloonTweener { get; init; }

    /// <summary>Whoever is that tall gets smaller where the window is narrow, as what he stands before does.</summary>
    public required bool IsTall { get; init; }

    public static TutorialAdvisorView Create(AdvisorPositionType position)
    {
        var (isLeft, isHigh) = (position is AdvisorPositionType.Left, position is AdvisorPositionType.TopRight);
        var (edge, away, height) = (isLeft ? 0 : 1, isLeft ? 1 : -1, isHigh || position is AdvisorPositionType.BottomRight ? 480f : 720f);

        // Pictures have free edges. On the left they lie outside, so that what an event explains stays free.
        var aside = isLeft ? -64 : 20;
        var (name, text, next) = (Build.Body().Quiet(), Build.Heading().Wrapped(), Build.Button());
        name.Object.IsActive = false;
        var person = Build.Picture(null, height * 0.87f, height);
        var balloon = Build.Speech(Build.Column(Build.Near, name, text, next.ToEnd()).Wide(BalloonWidth), isSpeakerLeft: isLeft);
        var screen = new SceneObject($"Advisor {position}", new UIRect()) { IsActive = false };
        screen.Rect.Pivot = new Vector2(isLeft == Reading.IsRightToLeft ? 1 : 0, 0);
        screen.Rect.Fill();
        var view = screen.Add(new TutorialAdvisorView
        {
            IsTall = height > 480,
            LowShift = isHigh ? 0 : 40 - (height * BalloonHeight),
            AdvisorImage = person,
            Balloon = balloon,
            Name = name,
            Text = text,
            ContinueButton = next,
            AdvisorTweener = screen.Add(new Tweener(Tween.Shift(new Vector2(Reading.IsRightToLeft ? away * height : -away * height, 0), Vector2.Zero).On(person).Over(0.28f, Ease.BackOut))),
            BalloonTweener = screen.Add(new Tweener(
                Tween.Scale(0.9f, 1).On(balloon).Over(0.16f, Ease.BackOut), Tween.Fade(0, 1).On(balloon).Over(0.1f, Ease.Linear))),
        });
        view.Over(person, edge, 1, away * aside);
        var beside = away * (aside + (height * 0.8f));
        return isHigh ? view.Over(balloon, edge, 0, beside, 190) : view.Over(balloon, edge, 1, beside, -height * BalloonHeight);
    }

    /// <summary>From now on Enter presses his button, not what the player used before.</summary>
    public void TakeKeys() => Application.Current.Events.Focus.Control = ContinueButton;

    protected override void OnEnabled() => OnSizeChanged();

    protected override void OnSizeChanged()
    {
        if (IsTall)
            Object.Rect.Scale = new Vector2(MathF.Min(1, Object.Rect.Size.X / 1920));
    }
}
