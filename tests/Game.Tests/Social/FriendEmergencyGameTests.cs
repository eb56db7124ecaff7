using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Social;

/// <summary>The emergencies with thieves and with lost drivers, played on the islands of friends with all their views.</summary>
public sealed class FriendEmergencyGameTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly Game _game;
    private readonly List<Reward> _earned = [];

    public FriendEmergencyGameTests()
    {
        _time.EnterTown();
        _game = ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;
        TestTutorials.SkipBeginning(_game);
    }

    public void Dispose() => _time.Dispose();

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(7)]
    public void Each_caught_thief_is_rewarded_once(int caught)
    {
        var chase = (CatchingCrooksEvent)Begin(FriendEmergencyType.CatchingCrooks);
        Assert.Equal(7, chase.SpawnedRobbers.Count);
        foreach (var robber in chase.SpawnedRobbers.Take(caught))
        {
            robber.OnClicked();
            robber.OnClicked();
        }
        _time.Frames();
        _time.Pass(caught == 7 ? 2 : 61);
        _time.Frames();
        Finish(chase, caught * 1);
    }

    /// <summary>The lower bar shows what the player has to do.</summary>
    [Fact]
    public void Balloon_of_a_speaker_is_above_the_lower_bar_and_disappears_when_a_popup_opens()
    {
        var scenes = _time.Application.Scenes;
        var (island, screen) = (scenes.Find<IslandsManagerView>()!.CurrentIslandView!, scenes.Find<CinematicHUD>()!.Object);
        var camera = island.CameraOperatorView;
        _game.PopupManager.CloseAllPopups();
        CharacterSpeechBubble? speech = null;
        CharacterSpeechBubble.Say(ref speech, screen, _game.PopupManager, island, FindMouth, "constable_pause_says_6", seconds: 3);
        _time.Frames(30);
        Assert.InRange(speech!.Object.Rect.GetWorldRect().Y - screen.Rect.GetWorldRect().Y, CinematicHUD.BarHeight, CinematicHUD.BarHeight + 20);

        // It doesn't remain behind the result.
        _game.PopupManager.RequestSinglePopup(new GenericPopupRequest("test"));
        _time.Frames();
        Assert.False(speech.Exists());

        Vector2 FindMouth() => camera.CameraPosition - new Vector2(0, camera.CameraToOperate.HalfHeight * 0.75f);
    }

    /// <summary>
    /// For each driver, r means that the player clicks the right building, b the right one behind a wrong one, w a wrong one, and - none in time.
    /// </summary>
    [Theory]
    [InlineData("rrbrr", 10)]
    [InlineData("rw-rr", 6)]
    [InlineData("ww--w", 0)]
    public void Each_driver_with_the_right_directions_is_rewarded_once(string clicks, int points)
    {
        var jam = (TrafficTurmoilEvent)Begin(FriendEmergencyType.TrafficTurmoil);
        Assert.Equal(clicks.Length, jam.Quests.Select(quest => quest.TargetBuilding.Properties).Distinct().Count());
        foreach (var (number, click) in clicks.Index())
        {
            var quest = jam.Quests[number];
            Assert.Equal(quest, jam.CurrentQuest);
            if (click == '-')
                _time.Pass(quest.QuestTime + 1);
            else if (click == 'b')
                jam.Island.OnBuildingPressed(FindBuilding(jam.Island, building => !quest.IsWanted(building)), quest.TargetBuilding);
            else
                FindBuilding(jam.Island, building => quest.IsWanted(building) == (click == 'r')).OnPressed();
            Assert.Equal((true, click is 'r' or 'b'), (quest.QuestEnded, quest.QuestSucceeded));
            _time.Frames();
            _time.Pass(1);
            _time.Frames();
        }
        _time.Pass(2);
        _time.Frames();
        Finish(jam, points);
    }

    [Fact]
    public void Player_who_leaves_the_drivers_after_the_first_one_gets_nothing()
    {
        var jam = (TrafficTurmoilEvent)Begin(FriendEmergencyType.TrafficTurmoil);
        jam.CurrentQuest.SelectBuilding(jam.CurrentQuest.TargetBuilding);
        jam.StopEvent(showEndDialog: true);
        _time.Pass(2);
        _time.Frames();
        Finish(jam, points: 0);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(6)]
    public void Number_of_drivers_is_random_within_the_range_of_the_game_data(int drivers)
    {
        var jam = new TrafficTurmoilProperties(TestEconomy.ParseGroup(
            """
            jam.isEnabled = true
            jam.defaultWeight = 10
            jam.unlockLevel = 1
            jam.preStartDurationSeconds = 60
            jam.successGift = TrafficTurmoilSuccess
            jam.partialGift = TrafficTurmoilPartial
            jam.minPaths = 12
            jam.minBuildings = 6
            jam.trafficQuestAmountRange = 3~6
            jam.trafficQuestTime = 12
            jam.rewardPerCompletedQuest = [FriendPoint,2]
            """));
        var emergency = Begin(
            jam.CreateFactory(new StorageDictionary(), _game),
            [.. Enumerable.Repeat<float[]>([drivers, 0], drivers).SelectMany(draws => draws), drivers]);
        Assert.Equal(drivers, ((TrafficTurmoilEvent)emergency).Quests.Count);
    }

    [Theory]
    [InlineData(FriendEmergencyType.CatchingCrooks)]
    [InlineData(FriendEmergencyType.TrafficTurmoil)]
    public void Leaving_the_island_early_ends_the_emergency_without_a_reward(FriendEmergencyType type)
    {
        var emergency = Begin(type);
        (emergency as CatchingCrooksEvent)?.SpawnedRobbers[0].OnClicked();
        (emergency as TrafficTurmoilEvent)?.CurrentQuest.SelectBuilding(((TrafficTurmoilEvent)emergency).CurrentQuest.TargetBuilding);
        _game.SocialFeaturesManager.VisitingModule.StopVisiting();
        Assert.Equal(BaseFriendEmergencyEvent.EventState.Ended, emergency.CurrentState);
        for (var second = 0; second < 90; second++)
            _time.Pass(1);
        Assert.Empty(_earned);
        Assert.False(_game.PopupManager.IsPopupRequested<FriendEmergenciesOutroDialogRequest>());
        Assert.DoesNotContain(emergency.Island.RoadAgentManager.RoadAgents, agent => agent is Robber or PoliceCar);
    }

    /// <summary>Neighbours may only call for an emergency that is possible on their islands.</summary>
    [Theory]
    [InlineData("wilma", FriendEmergencyType.CatchingCrooks)]
    [InlineData("harg", FriendEmergencyType.CatchingCrooks)]
    [InlineData("salome", FriendEmergencyType.CatchingCrooks)]
    [InlineData("oswin", FriendEmergencyType.CatchingCrooks)]
    [InlineData("bram", FriendEmergencyType.CatchingCrooks)]
    [InlineData("theo", FriendEmergencyType.TrafficTurmoil)]
    [InlineData("kaya", FriendEmergencyType.TrafficTurmoil)]
    public void Islands_of_the_neighbours_suit_their_emergencies(string neighbour, FriendEmergencyType type)
    {
        Visit($"neighbour-{neighbour}");
        Assert.Contains(_game.IslandsManager.VisitingIslands, FindFactory(type).IsIslandCompatible);
    }

    private BaseFriendEmergencyEvent Begin(FriendEmergencyType type) => Begin(FindFactory(type));

    /// <param name="draws">The random numbers for the beginning, if they matter.</param>
    private BaseFriendEmergencyEvent Begin(BaseFriendEmergencyFactory factory, IReadOnlyList<float>? draws = null)
    {
        var emergency = factory.CreateAndStartEvent(Friend.CreateDummyFriendModel(), Visit("Tessie"));
        emergency.RewardEarnedEvent += _earned.Add;
        emergency.StartIntroDialog();
        CloseNext<FriendEmergenciesIntroPopupRequest>(draws);
        Assert.Equal(BaseFriendEmergencyEvent.EventState.Playing, emergency.CurrentState);
        return emergency;
    }

    /// <summary>Closes the outro and checks the reward. Tessie is a friend, which adds eight points.</summary>
    private void Finish(BaseFriendEmergencyEvent emergency, long points)
    {
        var outro = CloseNext<FriendEmergenciesOutroDialogRequest>();
        Assert.Equal(BaseFriendEmergencyEvent.EventState.Ended, emergency.CurrentState);
        Assert.Equal((points > 0, points), (outro.IsSuccess, outro.Rewards.GetValue(CurrencyType.FriendPoint)));
        Assert.Equal(points > 0 ? [points + 8] : [], _earned.Select(reward => reward.Currencies.GetValue(CurrencyType.FriendPoint)));
    }

    private VisitingIsland Visit(string town)
    {
        var data = IslandsVisitingData.Create(Friend.DummyProfile, Resources.Content.ReadText($"neighbours/{town}.town")!)!;
        _game.PopupManager.CloseAllPopups();
        _game.IslandsManager.LoadVisitingData(data, _ => _game.IslandsManager.OpenIsland(_game.IslandsManager.VisitingIslands[0]));
        return _game.IslandsManager.VisitingIslands[0];
    }

    private static VisitingBuilding FindBuilding(VisitingIsland island, Func<VisitingBuilding, bool> predicate) =>
        island.GridObjectCollection.GridObjects.OfType<VisitingBuilding>().First(predicate);

    private BaseFriendEmergencyFactory FindFactory(FriendEmergencyType type) => _game.Properties.FriendEmergenciesProperties.FriendEmergencies
        .Single(kind => kind.EventType == type).CreateFactory(new StorageDictionary(), _game);

    private T CloseNext<T>(IReadOnlyList<float>? draws = null)
        where T : PopupRequest
    {
        for (var frame = 0; frame < 600 && _game.PopupManager.TopPopupRequest is not T; frame++)
            _time.Frames();
        var request = Assert.IsType<T>(_game.PopupManager.TopPopupRequest);
        using var random = draws != null ? new ScriptedRandom(draws) : null;
        _game.PopupManager.ClosePopup(request);
        return request;
    }
}
