using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;
using Harborside.Protocol;
using static Harborside.Game.Social.FriendEmergenciesManager;

namespace Harborside.Game.Tests.Social;

/// <summary>Emergencies on the islands of friends: calls for help, burning buildings, and the friend points for putting them out.</summary>
public sealed class EmergencyTests : IDisposable
{
    private readonly MultiDevicePlayers _players = new(hasNeighbours: true);

    private static Game Game => MultiDevicePlayers.Model.Game!;

    private static FriendEmergenciesManager Emergencies => Game.FriendEmergenciesManager;

    private static SocialFeaturesManager Social => Game.SocialFeaturesManager;

    private static IReadOnlyList<BurningBuildingProgressor> Fires => ((BurningBuildingsEvent)Emergencies.ActiveEvent!).Fires;

    private static long FriendPoints => Game.Balance.GetValue(CurrencyType.FriendPoint);

    public void Dispose() => _players.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(int.MaxValue)]
    public void Each_fire_is_rewarded_once_and_a_friend_adds_a_bonus(int most)
    {
        BeginFires();
        var (points, fires, count) = (FriendPoints, Fires, Math.Min(most, Fires.Count));
        PutOut(count);
        Assert.Equal(count, fires.Count(fire => fire.IsCompleted));
        var outro = CloseNext<FriendEmergenciesOutroDialogRequest>();
        Assert.Equal(2 * count, outro.Rewards.GetValue(CurrencyType.FriendPoint));
        Assert.Equal(8, outro.SocialRewards.GetValue(CurrencyType.FriendPoint));
        Assert.Equal(State.Cooldown, Emergencies.ManagerState);
        Collect();
        Assert.Equal(points + (2 * count) + 8, FriendPoints);
        _players.PlayUntil(() => Social.FriendsModule.GetConfirmedFriends().Any(friend => friend.Gifts.Any(
            gift => gift.GiftType is FriendGiftType.BurningBuildingsSuccess && gift.InitiatorUserId == Social.MyUserId)));
    }

    [Fact]
    public void Friend_points_are_saved_at_once_and_count_for_the_day_on_which_they_were_earned()
    {
        ReachFirstCall();

        // The next call comes after midnight, but the waiting time before it begins on the day before.
        _players.Pass((AntiCheatDateTime.UtcNow.Date.AddDays(1) - AntiCheatDateTime.UtcNow).TotalSeconds - 1);
        AwaitCall();
        AcceptCall();
        var isSaved = false;
        MultiDevicePlayers.Model.StorageController.SerializedEvent += () => isSaved = true;
        PutOut(Fires.Count);
        _players.Pass(0.1);
        Assert.True(isSaved);
        CloseNext<FriendEmergenciesOutroDialogRequest>();
        Assert.True(Emergencies.Serialize().Get("earnedFriendPoints", 0L) > 0);
    }

    [Fact]
    public void Player_who_puts_out_no_fire_gets_no_friend_points()
    {
        BeginFires();
        PutOut(0);
        Assert.False(CloseNext<FriendEmergenciesOutroDialogRequest>().IsSuccess);
        Assert.False(Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsEmergencyReward));
    }

    /// <summary>The points are loaded from a save, as after a restart of the game.</summary>
    [Theory]
    [InlineData(89, 1, true)]
    [InlineData(90, 1, false)]
    [InlineData(90, 24, true)]
    public void No_friend_calls_after_the_maximum_of_friend_points_for_a_day(long earned, int hoursAgo, bool isCalled)
    {
        ReachFirstCall();
        // An hour ago has to be on the same day.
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

    /// <summary>
    /// The emergencies are random, but those that were played less often are more likely. The neighbours have islands for all three.
    /// </summary>
    [Fact]
    public void Friends_call_for_all_three_emergencies()
    {
        SignUp(lastLevel: 7);
        HashSet<Type> emergencies = [];
        for (var call = 0; call < 30 && emergencies.Count < 3; call++)
        {
            AwaitCall();
            Emergencies.VisitPreparedIsland();
            _players.PlayUntil(() => Emergencies.ActiveEvent != null);
            emergencies.Add(Emergencies.ActiveEvent!.GetType());
            Social.VisitingModule.StopVisiting();
        }
        Assert.Equal(3, emergencies.Count);
    }

    /// <summary>Neither the time limit nor the outro continues on the player's own island.</summary>
    [Fact]
    public void Leaving_the_island_of_the_friend_ends_the_emergency()
    {
        BeginFires();
        var friend = Emergencies.ActiveEvent!.OtherPlayer.UserId;
        Fires[0].AddProgress();
        Social.VisitingModule.StopVisiting();
        Assert.Null(Emergencies.ActiveEvent);
        _players.Pass(120);
        _players.PlayUntil(() => !Game.IslandsManager.IsVisiting);
        Assert.False(Game.PopupManager.IsPopupRequested<FriendEmergenciesOutroDialogRequest>());
        Assert.Equal(1, Social.SocialStats.GetFriendEventsPlayed(friend));
    }

    /// <summary>A desktop notification can open the player's own island at any time.</summary>
    [Fact]
    public void Reward_is_kept_if_another_island_opens_during_the_outro()
    {
        BeginFires();
        var (points, islands) = (FriendPoints, Game.IslandsManager);
        PutOut(Fires.Count);
        _players.PlayUntil(() => Game.PopupManager.TopPopupRequest is FriendEmergenciesOutroDialogRequest);
        islands.OpenIsland(islands.GetIsland(islands.LastOpenedIsland)!);
        Assert.False(Game.PopupManager.IsPopupRequested<FriendEmergenciesOutroDialogRequest>());
        Collect();
        Assert.True(FriendPoints > points);
    }

    [Fact]
    public void Visit_begins_the_cooldown_of_the_next_call_again()
    {
        ReachFirstCall();
        var emergencies = FriendEmergenciesManager.Create(new StorageDictionary(), Game);
        emergencies.OnGameStarted();
        Social.VisitingModule.StartVisiting("TESSIE");
        _players.PlayUntil(() => Game.IslandsManager.IsVisiting);
        Social.VisitingModule.StopVisiting();
        var cooldown = Game.Properties.FriendEmergenciesProperties.CooldownBetweenFriendEmergenciesSeconds;
        for (var second = 0; second < cooldown.Minimum - 5; second++)
            _players.Pass(1);
        Assert.Equal(State.Cooldown, emergencies.ManagerState);
        for (var second = cooldown.Minimum; second < cooldown.Maximum + 5; second++)
            _players.Pass(1);
        _players.PlayUntil(() => emergencies.ManagerState is not State.Matchmaking);
        Assert.Equal(State.Prepared, emergencies.ManagerState);
        emergencies.Release();
    }

    /// <summary>The player quits during the outro, and once more while the popup with the reward is open.</summary>
    [Fact]
    public void Reward_is_offered_after_each_restart_until_it_is_collected()
    {
        BeginFires();
        PutOut(Fires.Count);
        _players.PlayUntil(() => Game.PopupManager.TopPopupRequest is FriendEmergenciesOutroDialogRequest);
        var points = FriendPoints;
        for (var start = 0; start < 2; start++)
        {
            _players.StartOn("desktop");
            _players.PlayUntil(() => Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsEmergencyReward));
        }
        Collect();
        Assert.True(FriendPoints > points);

        points = FriendPoints;
        _players.StartOn("desktop");
        Assert.False(Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsEmergencyReward));
        Assert.Equal(points, FriendPoints);
    }

    [Fact]
    public void Visiting_another_friend_cancels_the_call()
    {
        ReachFirstCall();
        Social.VisitingModule.StartVisiting("TESSIE");
        _players.PlayUntil(() => Game.IslandsManager.IsVisiting);
        Social.VisitingModule.StopVisiting();
        Assert.Equal(State.Cooldown, Emergencies.ManagerState);
    }

    /// <summary>Only friends get the shared friend points.</summary>
    [Fact]
    public void Friendship_that_changes_after_the_call_counts_in_the_emergency()
    {
        ReachFirstCall();
        var (caller, friends) = (Emergencies.PreparedVisitingData!.UserId, Social.FriendsModule);
        _players.Host.Database.Write(
            "UPDATE friendships SET status = $1 WHERE user = $2 AND other = $3", (int)EGameFriendStatus.IncomingPending, Social.MyUserId!, caller);
        friends.RefreshFriends(forceRefresh: true);
        _players.PlayUntil(() => friends.GetFriend(caller)?.FriendStatus is EGameFriendStatus.IncomingPending);
        Emergencies.VisitPreparedIsland();
        _players.PlayUntil(() => Emergencies.ActiveEvent != null);
        Assert.False(Emergencies.ActiveEvent!.IsOtherPlayerAFriend);
    }

    [Fact]
    public void Call_that_the_player_does_not_answer_expires()
    {
        ReachFirstCall();
        _players.Pass((Emergencies.EngagementTimerEndTime - AntiCheatDateTime.UtcNow).TotalSeconds + 1);
        Assert.Equal((State.Cooldown, null), (Emergencies.ManagerState, Emergencies.PreparedVisitingData));
    }

    /// <summary>The game has already loaded everything that the visit needs.</summary>
    [Fact]
    public void Emergency_can_be_finished_and_rewarded_after_the_server_has_stopped()
    {
        BeginFires();
        var points = FriendPoints;
        _players.StopServer();
        PutOut(Fires.Count);
        CloseNext<FriendEmergenciesOutroDialogRequest>();
        Collect();
        Assert.True(FriendPoints > points);
        Social.VisitingModule.StopVisiting();
        _players.PlayUntil(() => !Game.IslandsManager.IsVisiting);
    }

    /// <summary>Players often click once more than a fire needs, which must not stop the camera.</summary>
    /// <param name="height">How far the last fire is above the middle of the screen, in halves of its height: behind the clock, or outside.</param>
    [Theory]
    [InlineData(0.7f)]
    [InlineData(3)]
    public void Camera_shows_the_next_fire_even_if_the_player_clicks_meanwhile(float height)
    {
        var (camera, last) = LeadToLastFire(height);
        foreach (var kind in (ReadOnlySpan<InputKind>)[InputKind.PointerDown, InputKind.PointerUp])
        {
            _players.Pass(0.1);
            Application.Current.Input.Add(new InputEvent(kind) { Position = camera.CameraToOperate.PixelArea.Centre });
        }
        _players.Pass(0.1);
        _players.Pass(2);
        Assert.InRange((last - camera.CameraPosition).Length() / camera.Zoom, 0, 0.5f);
    }

    [Fact]
    public void Arrow_keys_move_the_camera_even_if_it_is_on_its_way_to_the_next_fire()
    {
        var (camera, _) = LeadToLastFire(height: 3);
        var start = camera.CameraPosition;
        Application.Current.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Left });
        for (var frame = 0; frame < 5; frame++)
            _players.Pass(0.1);
        Assert.True(camera.CameraPosition.X < start.X - (0.5f * camera.Zoom));
    }

    private static bool IsEmergencyReward(ReceiveRewardPopupRequest request) => request.CurrenciesEarnedReason is CurrenciesEarnedReason.FriendEmergency;

    /// <summary>Puts out all fires except one that is out of sight, so that the camera moves to it.</summary>
    private (IslandCameraOperatorView Camera, Vector2 LastFire) LeadToLastFire(float height)
    {
        BeginFires();
        var (fires, islands) = (Fires, _players.Find<IslandsManagerView>());
        _players.PlayUntil(() => islands.CurrentIslandView?.Island == Emergencies.ActiveEvent!.Island);
        var (island, camera) = (islands.CurrentIslandView!, islands.CurrentIslandView!.CameraOperatorView);
        foreach (var fire in fires.Skip(2))
            fire.AddProgress(fire.Target);
        _players.Pass(2);
        var last = BurningBuildingsView.GetArea((GridTileView)island.IsometricGridView.GetGridObjectView(fires[1].Building)!).Centre;
        camera.CameraPosition = last - new Vector2(0, height * camera.Zoom);
        fires[0].AddProgress(fires[0].Target);
        return (camera, last);
    }

    private void BeginFires()
    {
        ReachFirstCall();
        AcceptCall();
    }

    // The button in the HUD can't be clicked while a popup is open.
    private void AcceptCall()
    {
        Game.PopupManager.CloseAllPopups();
        Emergencies.VisitPreparedIsland();
        CloseNext<FriendEmergenciesIntroPopupRequest>();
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

    /// <summary>Signs up a player who has reached a level and is a friend of all neighbours.</summary>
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
            if (friends.State is TavrinFriendsState.Ready && friends.GetConfirmedFriends().Count() > Neighbour.All.Count
                && friends.FriendSuggestions.Count == 0)
                return true;
            friends.RefreshFriends(forceRefresh: true);
            return false;
        });
    }

    /// <summary>Puts out some fires. If others are left, the time runs out.</summary>
    private void PutOut(int count)
    {
        var fires = Fires;
        foreach (var fire in fires.Take(count))
        {
            for (var bucket = 0; bucket < fire.Target; bucket++)
                fire.AddProgress();
        }
        if (count == fires.Count)
            return;
        _players.Pass(61);

        // Water that was poured at the last moment.
        fires[count].AddProgress(fires[count].Target);
    }

    private void Collect()
    {
        _players.PlayUntil(() => Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsEmergencyReward));
        _players.PlayUntil(() =>
        {
            if (Game.PopupManager.TopPopupRequest is ReceiveRewardPopupRequest request && IsEmergencyReward(request))
            {
                _players.Find<ReceiveRewardPopup>().OnCloseClicked();
                return true;
            }
            if (Game.PopupManager.TopPopupRequest is { } other)
                Game.PopupManager.ClosePopup(other);
            return false;
        });
        _players.PlayUntil(() => !Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(IsEmergencyReward));
    }

    private T CloseNext<T>()
        where T : PopupRequest
    {
        _players.PlayUntil(() => Game.PopupManager.TopPopupRequest is T);
        var request = (T)Game.PopupManager.TopPopupRequest!;
        Game.PopupManager.ClosePopup(request);
        return request;
    }
}
