using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Core;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Social;

/// <summary>The chase and the traffic jam, played on the islands of others with all their views.</summary>
public sealed class FriendGamesTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly Harborside.Game.Core.Game _game;
    private readonly List<Reward> _earned = [];

    public FriendGamesTests()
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
    public void Each_thief_who_is_caught_is_paid_once(int caught)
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

    /// <summary>A driver is shown the right building, a wrong one, or none in time.</summary>
    [Theory]
    [InlineData("rrrrr", 10)]
    [InlineData("rw-rr", 6)]
    [InlineData("ww--w", 0)]
    public void Each_driver_who_finds_his_way_is_paid_once(string answers, int points)
    {
        var jam = (TrafficTurmoilEvent)Begin(FriendEmergencyType.TrafficTurmoil);
        Assert.Equal(answers.Length, jam.Quests.Select(quest => quest.TargetBuilding.Properties).Distinct().Count());
        foreach (var (number, answer) in answers.Index())
        {
            var quest = jam.Quests[number];
            Assert.Equal(quest, jam.CurrentQuest);
            if (answer == '-')
                _time.Pass(quest.QuestTime + 1);
            else
                FindBuilding(jam.Island, building => building.Properties == quest.TargetBuilding.Properties == (answer == 'r')).OnPressed();
            Assert.Equal((true, answer == 'r'), (quest.QuestEnded, quest.QuestSucceeded));
            _time.Frames();
            _time.Pass(1);
            _time.Frames();
        }
        _time.Pass(2);
        _time.Frames();
        Finish(jam, points);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(6)]
    public void As_many_drivers_ask_as_the_dice_said(int drivers)
    {
        var jam = new TrafficTurmoilProperties(TestEconomy.ParseGroup(
            """
            jam.isEnabled = true
            jam.defaultWeight = 10
            jam.unlockLevel = 1
            jam.successGift = TrafficTurmoilSuccess
            jam.partialGift = TrafficTurmoilPartial
            jam.minPaths = 12
            jam.minBuildings = 6
            jam.trafficQuestAmountRange = 3~6
            jam.trafficQuestTime = 12
            jam.rewardPerCompletedQuest = [FriendPoint,2]
            """));
        var emergency = Begin(jam.CreateFactory(new StorageDictionary(), _game), [drivers, .. Enumerable.Repeat(0f, drivers)]);
        Assert.Equal(drivers, ((TrafficTurmoilEvent)emergency).Quests.Count);
    }

    [Theory]
    [InlineData(FriendEmergencyType.CatchingCrooks)]
    [InlineData(FriendEmergencyType.TrafficTurmoil)]
    public void Nothing_follows_the_player_home_who_leaves_in_the_middle(FriendEmergencyType type)
    {
        var emergency = Begin(type);
        (emergency as CatchingCrooksEvent)?.SpawnedRobbers[0].OnClicked();
        (emergency as TrafficTurmoilEvent)?.CurrentQuest.SelectBuilding(((TrafficTurmoilEvent)emergency).CurrentQuest.TargetBuilding);
        _game.Get<SocialFeaturesManager>().VisitingModule.StopVisiting();
        Assert.Equal(BaseFriendEmergencyEvent.EventState.Ended, emergency.CurrentState);
        for (var second = 0; second < 90; second++)
            _time.Pass(1);
        Assert.Empty(_earned);
        Assert.False(_game.PopupManager.IsPopupRequested<FriendEmergenciesOutroPopupRequest>());
        Assert.DoesNotContain(emergency.Island.RoadAgentManager.RoadAgents, agent => agent is Robber or PoliceCar);
    }

    /// <summary>Who says that he needs help must have a town in which it can happen.</summary>
    [Theory]
    [InlineData("wilma", FriendEmergencyType.CatchingCrooks)]
    [InlineData("harg", FriendEmergencyType.CatchingCrooks)]
    [InlineData("salome", FriendEmergencyType.CatchingCrooks)]
    [InlineData("oswin", FriendEmergencyType.CatchingCrooks)]
    [InlineData("bram", FriendEmergencyType.CatchingCrooks)]
    [InlineData("theo", FriendEmergencyType.TrafficTurmoil)]
    [InlineData("kaya", FriendEmergencyType.TrafficTurmoil)]
    public void The_neighbours_towns_suit_their_troubles(string neighbour, FriendEmergencyType trouble)
    {
        Visit($"neighbour-{neighbour}");
        Assert.Contains(_game.IslandsManager.VisitingIslands, FindFactory(trouble).IsIslandCompatible);
    }

    private BaseFriendEmergencyEvent Begin(FriendEmergencyType type) => Begin(FindFactory(type));

    /// <param name="draws">How the dice fall when it begins, if that matters.</param>
    private BaseFriendEmergencyEvent Begin(BaseFriendEmergencyFactory factory, IReadOnlyList<float>? draws = null)
    {
        var emergency = factory.CreateAndStartEvent(Friend.CreateDummyFriendModel(), Visit("Tessie"));
        emergency.RewardEarnedEvent += _earned.Add;
        emergency.StartIntroDialog();
        Answer<FriendEmergenciesIntroPopupRequest>(draws);
        Assert.Equal(BaseFriendEmergencyEvent.EventState.Playing, emergency.CurrentState);
        return emergency;
    }

    /// <summary>Tessie is a friend, who also shares eight.</summary>
    private void Finish(BaseFriendEmergencyEvent emergency, long points)
    {
        var outro = Answer<FriendEmergenciesOutroPopupRequest>();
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

    private BaseFriendEmergencyFactory FindFactory(FriendEmergencyType type) => _game.Properties.Get<FriendEmergenciesProperties>().FriendEmergencies
        .Single(kind => kind.EventType == type).CreateFactory(new StorageDictionary(), _game);

    private T Answer<T>(IReadOnlyList<float>? draws = null)
        where T : PopupRequest
    {
        for (var frame = 0; frame < 600 && _game.PopupManager.TopPopupRequest is not T; frame++)
            _time.Frames();
        var request = Assert.IsType<T>(_game.PopupManager.TopPopupRequest);
        using var dice = draws != null ? new ScriptedRandom(draws) : null;
        _game.PopupManager.ClosePopup(request);
        return request;
    }
}
