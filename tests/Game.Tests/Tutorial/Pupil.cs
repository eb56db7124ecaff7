using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>Does what the screen asks for, and nothing else.</summary>
internal sealed class Pupil(Town town, string pictures)
{
    private const int MostSteps = 150;

    private int _steps;

    /// <summary>Whether he clicks twice wherever he may go on.</summary>
    public bool IsHasty { get; init; }

    /// <summary>Called whenever there is something to do, and all can be seen.</summary>
    public Action? LooksAround { get; init; }

    public TutorialManager Tutorials => town.Game.Get<TutorialManager>();

    public bool IsSpokenTo => Tutorials.HasActiveTutorial || town.Game.Get<DialogManager>().ActiveDialog != null;

    public string Step => Tutorials.ActiveTutorial is { } tutorial
        ? $"{tutorial.TutorialType} {tutorial.GetType().GetProperty("CurrentState")!.GetValue(tutorial)}"
        : "Nothing";

    public void FollowHand()
    {
        Assert.True(++_steps < MostSteps, $"{Step} leads nowhere, below {town.Game.PopupManager.TopPopupRequest}");
        WaitForAdvisor();
        town.Picture($"{pictures}-{_steps:000}");
        LooksAround?.Invoke();
        var isShown = town.FindAll<TutorialTransformFollower>().Any() || town.FindAll<TutorialAdvisorView>().Any();
        Assert.True(isShown || Tutorials.ActiveTutorial?.LocksInput != true, $"{Step} locks the town and shows nothing");
        if (town.FindAll<TutorialAdvisorView>().FirstOrDefault(view => view.Balloon.Object.IsActive && view.ContinueButton.Object.IsActive) is { } advisor)
            GoOn(town.PointOn(advisor.ContinueButton));
        else if (town.FindAll<TutorialSwipingPointer>().FirstOrDefault() is { } stroke)
            Draw(stroke);
        else if (town.FindAll<TutorialHand>().FirstOrDefault() is { } hand)
            Press(hand);
        else if (town.Game.PopupManager.TopPopupRequest is ReceiveRewardPopupRequest or LevelUpPopupRequest)
            town.Click(town.FindAll<Harborside.Game.UI.QVBButton>().Last(button => button.Texts.Any(text => text.Text is "Take it" or "Open" or "Go on")));
        else
            town.Game.PopupManager.CloseAllOpenPopups();
        town.Frames(30);
    }

    // Until she can be read, or has left.
    private void WaitForAdvisor()
    {
        town.Frames(3);
        for (var frame = 0; frame < 90 && town.FindAll<TutorialAdvisorView>().Any(view => !view.BalloonTweener.IsAtEnd); frame++)
            town.Frames();
    }

    private void GoOn(Vector2 button)
    {
        if (IsHasty)
        {
            town.Down(button);
            town.Frames(2);
            town.Up(button);
            town.Frames(10);
        }
        if (IsSpokenTo)
            town.Click(button);
    }

    // The camera may still be on its way there.
    private void Press(TutorialHand hand)
    {
        if (Rect.Between(Vector2.Zero, town.Application.Screen.Size).Contains(town.PointOn(hand)))
            town.Click(hand);
    }

    // He watches one stroke, and does the same.
    private void Draw(TutorialSwipingPointer stroke)
    {
        List<Vector2> way = [];
        for (var frame = 0; frame < 120; frame++)
        {
            town.Frames();
            way.Add(stroke.UICamera.WorldToScreen(stroke.Transform.WorldPosition));
        }
        var start = way.MaxBy(point => Vector2.Distance(point, way[0]));
        var end = way.MaxBy(point => Vector2.Distance(point, start));
        town.Drag(way.IndexOf(start) % 100 < way.IndexOf(end) % 100 ? [start, end] : [end, start]);
    }
}
