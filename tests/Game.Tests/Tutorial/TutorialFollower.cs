using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>Does what the screen asks for, and nothing else.</summary>
internal sealed class TutorialFollower(GameDriver driver, string pictures)
{
    private const int MostSteps = 150;

    private int _steps;

    /// <summary>Whether he clicks twice wherever he may go on.</summary>
    public bool IsHasty { get; init; }

    /// <summary>Called whenever there is something to do, and all can be seen.</summary>
    public Action? LooksAround { get; init; }

    public TutorialManager Tutorials => driver.Game.Get<TutorialManager>();

    public bool IsSpokenTo => Tutorials.HasActiveTutorial || driver.Game.Get<DialogManager>().ActiveDialog != null;

    public string Step => Tutorials.ActiveTutorial is { } tutorial
        ? $"{tutorial.TutorialType} {tutorial.GetType().GetProperty("CurrentState")!.GetValue(tutorial)}"
        : "Nothing";

    public void FollowHand()
    {
        Assert.True(++_steps < MostSteps, $"{Step} leads nowhere, below {driver.Game.PopupManager.TopPopupRequest}");
        WaitForAdvisor();
        driver.Picture($"{pictures}-{_steps:000}");
        LooksAround?.Invoke();
        var isShown = driver.FindAll<TutorialTransformFollower>().Any() || driver.FindAll<TutorialAdvisorView>().Any();
        Assert.True(isShown || Tutorials.ActiveTutorial?.LocksInput != true, $"{Step} locks the town and shows nothing");
        if (driver.FindAll<TutorialAdvisorView>().FirstOrDefault(view => view.Balloon.Object.IsActive && view.ContinueButton.Object.IsActive) is { } advisor)
            GoOn(driver.PointOn(advisor.ContinueButton));
        else if (driver.FindAll<TutorialSwipingPointer>().FirstOrDefault() is { } stroke)
            Draw(stroke);
        else if (driver.FindAll<TutorialHand>().FirstOrDefault() is { } hand)
            Press(hand);
        else if (driver.Game.PopupManager.TopPopupRequest is ReceiveRewardPopupRequest or LevelUpPopupRequest)
            driver.Click(driver.FindAll<Harborside.Game.UI.QVBButton>().Last(button => button.Texts.Any(text => text.Text is "Take it" or "Open" or "Go on")));
        else
            driver.Game.PopupManager.CloseAllOpenPopups();
        driver.Frames(30);
    }

    // Until she can be read, or has left.
    private void WaitForAdvisor()
    {
        driver.Frames(3);
        for (var frame = 0; frame < 90 && driver.FindAll<TutorialAdvisorView>().Any(view => !view.BalloonTweener.IsAtEnd); frame++)
            driver.Frames();
    }

    private void GoOn(Vector2 button)
    {
        if (IsHasty)
        {
            driver.Down(button);
            driver.Frames(2);
            driver.Up(button);
            driver.Frames(10);
        }
        if (IsSpokenTo)
            driver.Click(button);
    }

    // The camera may still be on its way there.
    private void Press(TutorialHand hand)
    {
        if (Rect.Between(Vector2.Zero, driver.Application.Screen.Size).Contains(driver.PointOn(hand)))
            driver.Click(hand);
    }

    // He watches one stroke, and does the same.
    private void Draw(TutorialSwipingPointer stroke)
    {
        List<Vector2> way = [];
        for (var frame = 0; frame < 120; frame++)
        {
            driver.Frames();
            way.Add(stroke.UICamera.WorldToScreen(stroke.Transform.WorldPosition));
        }
        var start = way.MaxBy(point => Vector2.Distance(point, way[0]));
        var end = way.MaxBy(point => Vector2.Distance(point, start));
        driver.Drag(way.IndexOf(start) % 100 < way.IndexOf(end) % 100 ? [start, end] : [end, start]);
    }
}
