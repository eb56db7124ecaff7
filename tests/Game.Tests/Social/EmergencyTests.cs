using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;
using Harborside.Protocol;
using Harborside.Server;
using static Harborside.Game.Social.FriendEmergenciesManager;

namespace Harborside.Game.Tests.Social;

/// <summary>Helping friends, who leave kettles on.</summary>
public sealed class EmergencyTests : IDisposable
{
    private readonly MultiDevicePlayers _players = new();

    private static Harborside.Game.Core.Game Game => MultiDevicePlayers.Model.Game!;

    private static FriendEmergenciesManager Emergencies => Game.Get<FriendEmergenciesManager>();

    private static SocialFeaturesManager Social => Game.Get<SocialFeaturesManager>();

    private static IReadOnlyList<BurningBuildingProgressor> Fires => ((BurningBuildingsEvent)Emergencies.ActiveEvent!).Fires;

    private static long Postcards => Game.Balance.GetValue(CurrencyType.FriendPoint);

    public void Dispose() => _players.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(int.MaxValue)]
    public void Every_fire_that_is_out_is_paid_once_and_friends_share(int most)
    {
        BeginFires();
        var (points, count) = (Postcards, Math.Min(most, Fires.Count));
        PutOut(count);
        var outro = Answer<FriendEmergenciesOutroPopupRequest>();
        Assert.Equal(2 * count, outro.Rewards.GetValue(CurrencyType.FriendPoint));
        Assert.Equal(8, outro.SocialRewards.GetValue(CurrencyType.FriendPoint));
        Assert.Equal(State.Cooldown, Emergencies.ManagerState);
        Collect();
        Assert.Equal(points + (2 * count) + 8, Postcards);
        _players.PlayUntil(() => Social.FriendsModule.GetConfirmedFriends().Any(friend => friend.Gifts.Any(
            gift => gift.GiftType is FriendGiftType.BurningBuildingsSuccess && gift.InitiatorUserId == Social.MyUserId)));
    }

    [Fact]
    public void Somebody_who_asks_for_help_does_not_cover_the_fire()
    {
        ReachFirstCall();
        Emergencies.VisitPreparedIsland();
        _players.PlayUntil(() => Game.PopupManager.TopPopupRequest is FriendEmergenciesIntroPopupRequest);
        for (var step = 0; step < 20; step++)
            _players.Pass(0.1);
        var island = _players.Find<IslandsManagerView>().CurrentIslandView!;
        var view = island.CameraOperatorView.CameraToOperate.GetView();
        var upperHalf = view with { Y = view.Centre.Y, Height = view.Height / 2 };
        Assert.Contains(Fires, fire => upperHalf.Contains(island.IsometricGridView.GridPointToWorldPosition(fire.Building.Area.Center)));
    }

    [Fact]
    public void Postcards_are_saved_at_once_and_count_on_the_day_on_which_they_were_earned()
    {
        ReachFirstCall();

        // The next call comes after midnight, but its wait begins before.
        _players.Pass((AntiCheatDateTime.UtcNow.Date.AddDays(1) - AntiCheatDateTime.UtcNow).TotalSeconds - 1);
        AwaitCall();
        AnswerCall();
        var isSaved = false;
        MultiDevicePlayers.Model.StorageController.SerializedEvent += () => isSaved = true;
        PutOut(Fires.Count);
        _players.Pass(0.1);
        Assert.True(isSaved);
        Answer<FriendEmergenciesOutroPopupRequest>();
        Assert.True(Emergencies.Serialize().Get("earnedFriendPoints", 0L) > 0);
    }

    [Fact]
    public void Who_puts_out_nothing_gets_soup()
    {
        BeginFires();
        PutOut(0);
        Assert.False(Answer<FriendEmergenciesOutroPopupRequest>().IsSuccess);
        Assert.False(Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsHelp));
    }

    /// <summary>The game was closed in between, which doesn't make another day of it.</summary>
    [Theory]
    [InlineData(89, 1, true)]
    [InlineData(90, 1, false)]
    [InlineData(90, 24, true)]
    public void Nobody_calls_any_more_when_the_day_has_brought_enough(long earned, int hoursAgo, bool isCalled)
    {
        ReachFirstCall();
        // An hour ago was today.
        if (AntiCheatDateTime.UtcNow.Hour == 0)
            _players.Pass(3600);
        var node = new StorageDictionary();
        node.Set("earnedFriendPoints", earned);
        node.SetDateTime("LastEventCompleteTime", AntiCheatDateTime.UtcNow.AddHours(-hoursAgo));
        var emergencies = FriendEmergenciesManager.Create(node, Game);
        emergencies.OnGameStarted();
        for (var minute = 0; minute < 5 && emergencies.ManagerState is not State.Prepared; minute++)
        {
            _players.Pass(60);
            _players.PlayUntil(() => emergencies.ManagerState is not State.Matchmaking);
        }
        Assert.Equal(isCalled, emergencies.ManagerState is State.Prepared);
        emergencies.Release();
    }

    /// <summary>Chance decides, but what was played least is more likely, and the neighbours have towns for all three.</summary>
    [Fact]
    public void Ten_calls_are_never_ten_times_the_same()
    {
        SignUp(lastLevel: 7);
        List<Type> calls = [];
        while (calls.Count < 10)
        {
            AwaitCall();
            Emergencies.VisitPreparedIsland();
            _players.PlayUntil(() => Emergencies.ActiveEvent != null);
            calls.Add(Emergencies.ActiveEvent!.GetType());
            Social.VisitingModule.StopVisiting();
        }
        var counts = calls.CountBy(call => call).ToDictionary();
        Assert.Equal(3, counts.Count);
        Assert.All(counts.Values, count => Assert.InRange(count, 1, 7));
    }

    /// <summary>Neither the rest of the time nor the outro follows him home.</summary>
    [Fact]
    public void Who_goes_home_in_the_middle_hears_no_more_of_it()
    {
        BeginFires();
        var friend = Emergencies.ActiveEvent!.OtherPlayer.UserId;
        Fires[0].AddProgress();
        Social.VisitingModule.StopVisiting();
        Assert.Null(Emergencies.ActiveEvent);
        _players.Pass(120);
        _players.PlayUntil(() => Game.IslandsManager.CurrentIsland is Harborside.Game.World.Island);
        Assert.False(Game.PopupManager.IsPopupRequested<FriendEmergenciesOutroPopupRequest>());
        Assert.Equal(1, Social.SocialStats.GetFriendEventsPlayed(friend));
    }

    /// <summary>By a reminder of the desktop, for example.</summary>
    [Fact]
    public void Whoever_is_called_home_while_he_is_thanked_takes_his_postcards_along()
    {
        BeginFires();
        var (points, islands) = (Postcards, Game.IslandsManager);
        PutOut(Fires.Count);
        _players.PlayUntil(() => Game.PopupManager.TopPopupRequest is FriendEmergenciesOutroPopupRequest);
        islands.OpenIsland(islands.GetIsland(islands.LastOpenedIsland)!);
        Assert.False(Game.PopupManager.IsPopupRequested<FriendEmergenciesOutroPopupRequest>());
        Collect();
        Assert.True(Postcards > points);
    }

    /// <summary>Nor while he is away, when he couldn't see it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(300)]
    public void Whoever_visits_somebody_first_is_called_as_soon_as_others(int secondsAway)
    {
        ReachFirstCall();
        var emergencies = FriendEmergenciesManager.Create(new StorageDictionary(), Game);
        emergencies.OnGameStarted();
        Social.VisitingModule.StartVisiting("TESSIE");
        _players.PlayUntil(() => Game.IslandsManager.CurrentIsland is Harborside.Game.World.VisitingIsland);
        for (var second = 0; second < secondsAway; second++)
            _players.Pass(1);
        Assert.Equal(State.Cooldown, emergencies.ManagerState);
        Social.VisitingModule.StopVisiting();
        for (var second = 0; second < 125; second++)
            _players.Pass(1);
        _players.PlayUntil(() => emergencies.ManagerState is not State.Matchmaking);
        Assert.Equal(State.Prepared, emergencies.ManagerState);
        emergencies.Release();
    }

    /// <summary>The player quits while he is being thanked, and then once more while the reward lies before him.</summary>
    [Fact]
    public void What_was_earned_waits_through_restarts_until_it_is_taken()
    {
        BeginFires();
        PutOut(Fires.Count);
        _players.PlayUntil(() => Game.PopupManager.TopPopupRequest is FriendEmergenciesOutroPopupRequest);
        var points = Postcards;
        for (var start = 0; start < 2; start++)
        {
            _players.StartOn("desktop");
            _players.PlayUntil(() => Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsHelp));
        }
        Collect();
        Assert.True(Postcards > points);

        points = Postcards;
        _players.StartOn("desktop");
        Assert.False(Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsHelp));
        Assert.Equal(points, Postcards);
    }

    [Fact]
    public void Who_looks_in_elsewhere_first_has_let_the_offer_go()
    {
        ReachFirstCall();
        Social.VisitingModule.StartVisiting("TESSIE");
        _players.PlayUntil(() => Game.IslandsManager.CurrentIsland is Harborside.Game.World.VisitingIsland);
        Social.VisitingModule.StopVisiting();
        Assert.Equal(State.Cooldown, Emergencies.ManagerState);
    }

    /// <summary>All that the visit needs is there already.</summary>
    [Fact]
    public void When_the_server_dies_the_fires_can_be_put_out_and_the_player_comes_home_with_his_postcards()
    {
        BeginFires();
        var points = Postcards;
        _players.LoseServer();
        PutOut(Fires.Count);
        Answer<FriendEmergenciesOutroPopupRequest>();
        Collect();
        Assert.True(Postcards > points);
        Social.VisitingModule.StopVisiting();
        _players.PlayUntil(() => Game.IslandsManager.CurrentIsland is Harborside.Game.World.Island);
    }

    private static bool IsHelp(ReceiveRewardPopupRequest request) => request.CurrenciesEarnedReason is CurrenciesEarnedReason.FriendEmergency;

    private void BeginFires()
    {
        ReachFirstCall();
        AnswerCall();
    }

    private void AnswerCall()
    {
        Emergencies.VisitPreparedIsland();
        Answer<FriendEmergenciesIntroPopupRequest>();
        Assert.Equal(BaseFriendEmergencyEvent.EventState.Playing, Emergencies.ActiveEvent!.CurrentState);
    }

    private void ReachFirstCall()
    {
        SignUp();
        AwaitCall();
    }

    private void AwaitCall() => _players.PlayUntil(() =>
    {
        _players.Pass(5);
        return Emergencies.ManagerState is State.Prepared;
    });

    /// <summary>As a player who knows enough to help, and is everybody's friend.</summary>
    private void SignUp(int lastLevel = 3)
    {
        _players.StartOn("desktop");
        TestTutorials.SkipBeginning(Game);
        _players.SignUp("Amelie");
        for (var level = 2; level <= lastLevel; level++)
        {
            Game.Balance.EarnCurrencies(new Currencies("XP", Game.XPLevel.GetRemainingXpUntilLevelUp()), CurrenciesEarnedReason.Unknown);
            Game.XPLevel.EarnLevelUpReward(level, () => { });
        }
        foreach (var neighbour in Neighbour.All)
            _players.Host.Database.Write(
                "INSERT OR REPLACE INTO friendships VALUES ($1, $2, $3, 0)", Social.MyUserId!, neighbour.Id, (int)EGameFriendStatus.Friends);
        _players.PlayUntil(() =>
        {
            var friends = Social.FriendsModule;
            if (friends.State is TavrinFriendsState.Ready && friends.GetConfirmedFriends().Count() > Neighbour.All.Count && friends.FriendSuggestions.Count == 0)
                return true;
            friends.RefreshFriends(forceRefresh: true);
            return false;
        });
    }

    /// <summary>Whatever is left burns until the time is over.</summary>
    private void PutOut(int count)
    {
        var fires = Fires;
        foreach (var fire in fires.Take(count))
        {
            for (var bucket = 0; bucket < fire.Target; bucket++)
                fire.AddProgress();
        }
        if (count < fires.Count)
            _players.Pass(61);
    }

    private void Collect()
    {
        _players.PlayUntil(() => Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsHelp));
        _players.PlayUntil(() =>
        {
            if (Game.PopupManager.TopPopupRequest is ReceiveRewardPopupRequest request && IsHelp(request))
            {
                _players.Find<ReceiveRewardPopup>().OnCloseClicked();
                return true;
            }
            if (Game.PopupManager.TopPopupRequest is { } other)
                Game.PopupManager.ClosePopup(other);
            return false;
        });
        _players.PlayUntil(() => !Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsHelp));
    }

    private T Answer<T>()
        where T : PopupRequest
    {
        _players.PlayUntil(() => Game.PopupManager.TopPopupRequest is T);
        var request = (T)Game.PopupManager.TopPopupRequest!;
        Game.PopupManager.ClosePopup(request);
        return request;
    }
}
