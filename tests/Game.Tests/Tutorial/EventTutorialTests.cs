using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Quests;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tests.Quests;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>The tutorials of events, which start again with each new event.</summary>
public sealed class EventTutorialTests : IDisposable
{
    private readonly GameDriver _driver = new(1024, 768, hasServer: true);
    private readonly TutorialFollower _player;

    public EventTutorialTests() => _player = new TutorialFollower(_driver, "event-tutorial");

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void All_steps_of_the_tutorial_about_weekly_challenges_are_shown()
    {
        WeeklyChallengesTests.StartWeek(_driver.Game, "target = 100");
        Assert.Equal([1, 2, 3, 4, 5, 6, 7], PlayTutorial<WeeklyChallengesEventPopupTutorial>());
    }

    [Fact]
    public void Player_is_led_back_to_the_event_after_opening_a_chest()
    {
        WeeklyChallengesTests.StartWeek(_driver.Game, "target = 100");
        StartTutorial<WeeklyChallengesEventPopupTutorial>();
        while (_driver.FindAll<WeeklyChallengesEventPopup>().FirstOrDefault() is not { IsOpened: true })
            _player.FollowHand();
        _driver.Game.TreasureChestManager.EarnTreasureChest(TreasureChestType.Silver, 1);
        _driver.Frames(60);
        Assert.IsType<TreasureChestPopupRequest>(Assert.Single(_driver.Game.PopupManager.OpenedPopupRequests));
        _driver.Game.PopupManager.CloseAllPopups();
        _driver.Frames(60);
        Assert.Single(_driver.FindAll<TutorialHand>());
    }

    [Theory]
    [InlineData("skipped")]
    [InlineData("closed")]
    [InlineData("map")]
    public void Tutorial_about_an_event_that_the_player_has_left_begins_again_only_with_the_next_event(string way)
    {
        WeeklyChallengesTests.StartWeek(_driver.Game, "target = 100");
        var events = _driver.Game.WeeklyChallengesEventManager;
        Polling.Until(() => events.CurrentState is GameplayEventState.Enabled, () => _driver.Frames());
        var tutorial = Assert.IsType<WeeklyChallengesEventPopupTutorial>(_player.Tutorials.ActiveTutorial);
        if (way == "skipped")
        {
            _player.Tutorials.QuitTutorial();
        }
        else if (way == "map")
        {
            _driver.Game.IslandsManager.CloseCurrentIsland();
            _driver.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        }
        else
        {
            while (!_driver.FindAll<WeeklyChallengesEventPopup>().Any())
                _player.FollowHand();
            _driver.Game.PopupManager.CloseAllPopups();
        }
        var saved = tutorial.Serialize();
        Assert.Equal((false, false), (tutorial.CanBegin, Load().CanBegin));
        saved.Set("LastUniqueIdentifier", "another event");
        Assert.True(Load().CanBegin);

        WeeklyChallengesEventPopupTutorial Load() => new(new TutorialDependencies(
            TutorialType.WeeklyChallengesPopup, new TutorialSequence(TutorialSequenceType.None, TutorialType.WeeklyChallengesPopup), saved,
            _player.Tutorials, _driver.Game));
    }

    [Fact]
    public void All_steps_of_the_tutorials_about_presents_and_tickets_are_shown()
    {
        var shop = _driver.Game.Place("piggyBank");
        _driver.Game.ConnectToRoad(shop);
        EventStarter.StartPresents(_driver.Game);
        while (_driver.Game.PresentsEventManager.CurrentState is not GameplayEventState.Enabled)
            _driver.Frames();
        _driver.Game.Balance.EarnCurrencies(Currency.PresentCurrency(100), CurrenciesEarnedReason.UnitTest);
        Assert.Equal([1, 2, 3, 4], PlayTutorial<PresentsEventConversionTutorial>());

        // A player who has only seen the popup without a ticket still gets its tutorial.
        _driver.Game.PresentsEventManager.CurrentEvent!.OpenEventPopup();
        _driver.Frames(60);
        _driver.Game.PopupManager.CloseAllPopups();
        _driver.Game.Balance.EarnCurrencies(Currency.TicketCurrency(5), CurrenciesEarnedReason.UnitTest);
        Assert.Equal([1, 2, 3], PlayTutorial<PresentsEventPopupTutorial>());
    }

    private void StartTutorial<TTutorial>()
        where TTutorial : class, ITutorial
    {
        while (_player.Tutorials.ActiveTutorial is not TTutorial)
        {
            if (_player.Tutorials.HasActiveTutorial)
                _player.Tutorials.QuitTutorial();
            _driver.Game.PopupManager.CloseAllPopups();
            _driver.Pass(600);
            _driver.Frames(30);
        }
    }

    private List<int> PlayTutorial<TTutorial>()
        where TTutorial : class, ITutorial
    {
        StartTutorial<TTutorial>();
        List<int> steps = [];
        while (_player.Tutorials.ActiveTutorial is TTutorial tutorial)
        {
            var step = Convert.ToInt32(tutorial.GetType().GetProperty("CurrentState")!.GetValue(tutorial));
            if (steps.LastOrDefault() != step)
                steps.Add(step);
            _player.FollowHand();
        }
        return steps;
    }
}
