using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>Plays tutorials: does only what they ask for on the screen.</summary>
internal sealed class TutorialFollower(GameDriver driver, string pictures)
{
    private const int MaxSteps = 150;

    private int _steps;

    /// <summary>Whether the player clicks twice on each button that continues a tutorial.</summary>
    public bool ClicksTwice { get; init; }

    // Translated each time, because a careless player may have changed the language.
    private static IEnumerable<string> RewardButtons =>
        new[] { "collect", "open_reward", "continue_message_simple" }.Select(static key => Localization.Key(key).Translate());

    /// <summary>Called before each action of the player, when everything is visible.</summary>
    public Action? BeforeAction { get; init; }

    public TutorialManager Tutorials => driver.Game.TutorialManager;

    public bool HasTutorialOrDialog => Tutorials.HasActiveTutorial || driver.Game.DialogManager.HasActiveDialog;

    /// <summary>The number of the present step, as analytics gets it; 0 without a tutorial.</summary>
    public int StepNumber => Tutorials.ActiveTutorial is { } tutorial
        ? Convert.ToInt32(tutorial.GetType().GetProperty("CurrentState")!.GetValue(tutorial))
        : 0;

    public string Step => Tutorials.ActiveTutorial is { } tutorial
        ? $"{tutorial.TutorialType} {tutorial.GetType().GetProperty("CurrentState")!.GetValue(tutorial)}"
        : "Nothing";

    public void FollowHand()
    {
        Assert.True(++_steps < MaxSteps, $"{Step} leads nowhere, below {driver.Game.PopupManager.TopPopupRequest}");
        WaitForAdvisor();
        driver.Picture($"{pictures}-{_steps:000}");
        AssertHandIsFree();
        BeforeAction?.Invoke();
        var isShown = driver.FindAll<TutorialTransformFollower>().Any() || driver.FindAll<TutorialAdvisorView>().Any();
        Assert.True(isShown || Tutorials.ActiveTutorial?.LocksInput != true, $"{Step} locks the town and shows nothing");
        if (driver.FindAll<TutorialAdvisorView>().Select(view => view.SpeechBalloon.ContinueButton).FirstOrDefault(button => button.IsLive) is { } next)
            Continue(driver.PointOn(next));
        else if (driver.FindAll<TutorialSwipingPointer>().FirstOrDefault() is { } swipe)
            Draw(swipe);
        else if (driver.FindAll<TutorialHand>().FirstOrDefault() is { } hand)
            Press(hand);
        else if (driver.FindAll<BuildConfirmPopup>().FirstOrDefault() is { } placement)
            driver.Click(placement.ConfirmButton);
        else if (driver.Game.PopupManager.TopPopupRequest is PurchaseBuildingPopupRequest)
            driver.Click(driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        else if (driver.Game.PopupManager.TopPopupRequest is ReceiveRewardPopupRequest or LevelUpPopupRequest or CollectVideoMultipliedRewardPopupRequest)
            driver.Click(driver.FindAll<QVBButton>().Last(button => button.Texts.Any(text => RewardButtons.Contains(text.Text))));
        else if (driver.Game.PopupManager.TopPopupRequest is RoadSelectionPopupRequest)
            driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        else
            driver.Game.PopupManager.CloseAllOpenPopups();
        driver.Frames(30);
    }

    // The speech balloon never covers the button to which the hand points.
    private void AssertHandIsFree()
    {
        if (driver.FindAll<TutorialAdvisorView>().FirstOrDefault(view => view.SpeechBalloon.IsDialogShowing) is not { } advisor)
            return;
        var balloon = advisor.SpeechBalloon.Object.Rect.GetWorldRect();
        foreach (var hand in driver.FindAll<TutorialHand>())
        {
            var tip = new Vector2(hand.Transform.WorldPosition.X, hand.Transform.WorldPosition.Y);
            var buttons = driver.FindAll<QVBButton>().Where(button => button != advisor.SpeechBalloon.ContinueButton)
                .Select(button => button.Object.Rect.GetWorldRect()).Where(button => button.Contains(tip));
            Assert.All([new Rect(tip.X, tip.Y, 1, 1), .. buttons], target => Assert.False(target.Overlaps(balloon), $"{Step}: {balloon} covers {target}"));
        }
    }

    // Waits until the text can be read, or the advisor has left.
    private void WaitForAdvisor()
    {
        driver.Frames(3);
        for (var frame = 0; frame < 90 && driver.FindAll<TutorialAdvisorView>().Any(view => !view.SpeechBalloon.DialogTweener.IsAtEnd); frame++)
            driver.Frames();
    }

    private void Continue(Vector2 button)
    {
        if (ClicksTwice)
        {
            driver.Down(button);
            driver.Frames(2);
            driver.Up(button);
            driver.Frames(10);
        }
        if (HasTutorialOrDialog)
            driver.Click(button);
    }

    // The hand may be outside the window while the camera still moves to it.
    private void Press(TutorialHand hand)
    {
        if (Rect.Between(Vector2.Zero, driver.Application.Screen.Size).Contains(driver.PointOn(hand)))
            driver.Click(hand);
    }

    // Watches the hand during one movement and repeats it.
    private void Draw(TutorialSwipingPointer swipe)
    {
        List<Vector2> path = [];
        for (var frame = 0; frame < 120; frame++)
        {
            driver.Frames();
            path.Add(swipe.UICamera.WorldToScreen(swipe.Transform.WorldPosition));
        }
        var start = path.MaxBy(point => Vector2.Distance(point, path[0]));
        var end = path.MaxBy(point => Vector2.Distance(point, start));
        driver.Drag(path.IndexOf(start) % 100 < path.IndexOf(end) % 100 ? [start, end] : [end, start]);
    }
}
