using System.Reflection;
using Harborside.Game.Social;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>
/// An active tutorial prevents all others, so none may stay active without being visible, wherever the player goes in the middle of it.
/// </summary>
public sealed class TutorialVisibilityTests : IDisposable
{
    private const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.NonPublic;

    private readonly GameDriver _driver = new();

    private TutorialManager Tutorials => _driver.Game.TutorialManager;

    public void Dispose() => _driver.Dispose();

    [Theory]
    [InlineData("home")]
    [InlineData("map")]
    [InlineData("island")]
    [InlineData("friend")]
    [InlineData("island of a friend")]
    public void Each_state_of_each_tutorial_is_visible_or_ends(string place)
    {
        foreach (var key in (string[])["cottage", "cornerCafe", "postOffice"])
            _driver.Game.ConnectToRoad(_driver.Game.Place(key));
        GoTo(place);
        _driver.Game.PopupManager.CloseAllPopups(instant: true);
        _driver.Frames(30);
        List<string> invisible = [];
        foreach (var tutorial in Tutorials.All.Where(tutorial => !tutorial.IsCompleted))
        {
            var states = tutorial.GetType().GetProperty("CurrentState")!.PropertyType;
            foreach (var state in Enum.GetValues(states))
            {
                Tutorials.ActiveTutorial?.Interrupt();
                Tutorials.Start(tutorial);
                if (Tutorials.ActiveTutorial != tutorial)
                    continue;
                GetMethod(tutorial.GetType(), "SetState").Invoke(tutorial, [state]);
                for (var second = 0; second < 30 && Tutorials.ActiveTutorial == tutorial && !IsVisible(); second++)
                    _driver.Pass(1);
                if (Tutorials.ActiveTutorial == tutorial && !IsVisible())
                    invisible.Add($"{tutorial.TutorialType} {state}");
                _driver.Game.PopupManager.CloseAllPopups(instant: true);
            }
        }
        Assert.Empty(invisible);
    }

    [Fact]
    public void Tutorial_that_ends_unseen_and_begins_again_at_once_is_visible()
    {
        var tutorial = Tutorials.All.OfType<WoodenTreasureChestTutorial>().Single();
        Tutorials.TutorialStoppedEvent += _ => Tutorials.Start(tutorial);
        Tutorials.Start(tutorial);

        // This state is only visible in the shop, which isn't open.
        tutorial.ShopPopupOpened(showsChests: true);
        for (var second = 0; second < 30; second++)
            _driver.Pass(1);
        Assert.True(IsVisible());
    }

    private static MethodInfo GetMethod(Type? type, string name)
    {
        while (type!.GetMethod(name, Hidden | BindingFlags.DeclaredOnly) == null)
            type = type.BaseType;
        return type.GetMethod(name, Hidden | BindingFlags.DeclaredOnly)!;
    }

    private bool IsVisible() => _driver.FindAll<TutorialTransformFollower>().Any() || _driver.FindAll<TutorialAdvisorView>().Any();

    private void GoTo(string place)
    {
        var islands = _driver.Game.IslandsManager;
        switch (place)
        {
            case "map":
                _driver.Click(_driver.Find<Harborside.Game.Popups.HUDMapButton>());
                break;
            case "island":
                islands.GetIsland(IslandId.IslandB)!.StartUnlocking(Harborside.Game.Economy.Currency.Invalid, instant: true);
                islands.OpenIsland(IslandId.IslandB);
                break;
            case "friend":
                _driver.Game.SocialFeaturesManager.VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
                break;
            case "island of a friend":
                _driver.Visit(Friend.DummyProfile.UserId);
                break;
        }
        _driver.Frames(60);
        Polling.Until(() => !_driver.View.IsLoading, () => _driver.Frames());
        _driver.Frames(300);
    }
}
