using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class FriendsTests : IDisposable
{
    private readonly ServedPlayers _players = new();

    private static FriendsModule Friends => ServedPlayers.Model.Game!.Get<SocialFeaturesManager>().FriendsModule;

    public void Dispose() => _players.Dispose();

    [Fact]
    public void Nobody_begins_alone()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready && Friends.FriendSuggestions.Count > 0);
        Assert.Equal(["Tessie", "Wilma Oats"], Friends.GetConfirmedFriends().Select(friend => friend.DisplayName));
        Assert.Equal(["Honest Harg"], Friends.GetPendingFriends().Select(friend => friend.DisplayName));
        Assert.Equal(["Theo Crumb", "Salome Plait"], Friends.FriendSuggestions.Select(friend => friend.DisplayName).Take(2));
        Assert.Equal(2, Friends.AllUnseenIncomingMessages);

        Friends.RedeemGift(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null).Single());
        _players.PlayUntil(() => ServedPlayers.Model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(
            request => request.CurrenciesEarnedReason is CurrenciesEarnedReason.NewFriend));
        Assert.Empty(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null));
    }

    /// <summary>Wilma is always about as far as her friends.</summary>
    [Fact]
    public void Friends_see_each_other_rise()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => GetWilmasLevel() > 0);
        var game = ServedPlayers.Model.Game!;
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(9)), CurrenciesEarnedReason.Unknown);
        _players.PlayUntil(() =>
        {
            game.PopupManager.CloseAllPopups();
            return GetWilmasLevel() == game.XPLevel.Level;
        });
        Assert.InRange(game.XPLevel.Level, 9, 10);

        static int GetWilmasLevel() => ServedPlayers.Model.Game!.Get<SocialFeaturesManager>()
            .GetProfileData(Friends.GetFriends().FirstOrDefault(friend => friend.DisplayName == "Wilma Oats")?.UserId).PlayerLevel;
    }

    /// <summary>Before the server has answered, and once more while the gift lies before him.</summary>
    [Fact]
    public void A_gift_from_the_inbox_is_still_there_after_who_took_it_has_quit()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Friends.RedeemGift(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null).Single());
        for (var start = 0; start < 2; start++)
        {
            _players.StartOn("desktop");
            _players.PlayUntil(() => CountPresents() > 0 && Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
            Assert.Equal(1, CountPresents());
            Assert.Empty(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null));
        }

        static int CountPresents()
        {
            var presents = 0;
            ServedPlayers.Model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(request =>
            {
                presents += request.CurrenciesEarnedReason is CurrenciesEarnedReason.NewFriend ? 1 : 0;
                return false;
            });
            return presents;
        }
    }

    [Fact]
    public void Neighbours_bring_something_when_they_become_friends_and_stay_away_when_nobody_wants_them()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendSuggestions.Count > 0 && Friends.State is TavrinFriendsState.Ready);
        var theo = Friends.FriendSuggestions[0].UserId;
        Ask(() => Friends.InviteFriendSuggestion(theo, onSuccess: null));
        _players.Host.Database.Write("UPDATE friendships SET since = 0");
        Ask(() => Friends.RefreshFriends(forceRefresh: true));
        Assert.Contains(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null), gift => gift.InitiatorUserId == theo);

        while (Friends.GetFriends().FirstOrDefault(friend => friend.IsRealFriend) is { } friend)
            Ask(() => Friends.RemoveFriend(friend));
        Ask(() => Friends.RefreshFriends(forceRefresh: true));
        Assert.Equal("Tessie", Assert.Single(Friends.GetFriends()).DisplayName);
    }

    /// <summary>The server has lost a table for a moment.</summary>
    [Fact]
    public void A_new_portrait_that_did_not_reach_the_server_is_sent_again()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        var social = ServedPlayers.Model.Game!.Get<SocialFeaturesManager>();
        _players.PlayUntil(() => !social.GetProfileData(social.MyUserId).IsEmpty && !social.IsSyncing);
        var portrait = social.AvatarsModule.Portraits.First(portrait => portrait.IsUnlocked && portrait != social.AvatarsModule.ActiveAvatarPortrait)!;
        _players.Host.Database.Write("ALTER TABLE profiles RENAME TO lost");
        social.AvatarsModule.Select(portrait);
        social.AvatarsModule.SyncWithServer();
        _players.Pass(11);
        _players.PlayUntil(() => social.IsSyncing);
        _players.PlayUntil(() => !social.IsSyncing);

        _players.Host.Database.Write("ALTER TABLE lost RENAME TO profiles");
        _players.Pass(11);
        _players.PlayUntil(() => social.GetProfileData(social.MyUserId).GetInt("AvatarPortrait", 0) == (int)portrait.PortraitType);
    }

    [Fact]
    public void Two_players_find_each_other_by_a_code_and_both_gain_by_it()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendInviteCode != null);
        var (code, amelie) = (Friends.FriendInviteCode!, Friends.MyUserId!);

        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        var bruno = Friends.MyUserId!;
        Ask(() => Friends.InviteFriend(code.ToLowerInvariant(), onSuccess: null));
        Assert.Equal(EGameFriendStatus.OutgoingPending, Friends.GetFriend(amelie)!.FriendStatus);

        _players.StartOn("desktop");
        _players.PlayUntil(() => Friends.GetFriend(bruno) != null && Friends.State is TavrinFriendsState.Ready);
        var points = ServedPlayers.Model.Game!.Balance.GetValue(CurrencyType.FriendPoint);
        Ask(() => Friends.AcceptFriendRequest(Friends.GetFriend(bruno)!));
        _players.PlayUntil(() => Friends.GetFriend(bruno)!.Gifts.Count > 0);
        Assert.Equal(points + 10, ServedPlayers.Model.Game!.Balance.GetValue(CurrencyType.FriendPoint));

        _players.StartOn("laptop");
        _players.PlayUntil(() => Friends.GetFriend(amelie)?.FriendStatus is EGameFriendStatus.Friends);
        Assert.Equal(amelie, Assert.Single(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, null), gift => gift.InitiatorUserId == amelie).InitiatorUserId);
    }

    /// <summary>Pressed while the server was still busy with something else, and the second one twice.</summary>
    [Fact]
    public void Nothing_that_was_pressed_is_lost_or_done_twice()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendSuggestions.Count > 1 && Friends.State is TavrinFriendsState.Ready);
        string[] asked = [.. Friends.FriendSuggestions.Take(2).Select(friend => friend.UserId)];
        foreach (var user in asked.Append(asked[1]))
            Friends.InviteFriendSuggestion(user, onSuccess: null);
        _players.PlayUntil(() => asked.All(user => Friends.GetFriend(user) != null) && Friends.State is TavrinFriendsState.Ready);
        Assert.False(ServedPlayers.Model.Game!.PopupManager.IsPopupRequested<GenericPopupRequest>());
    }

    [Fact]
    public void Friends_call_for_help_more_often_than_strangers_and_nobody_twice_in_a_row()
    {
        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        ServedPlayers.Model.StorageController.Save();
        _players.PlayUntil(() => _players.Host.Database.Read("SELECT 1 FROM visits", _ => true).Count > 0);
        var bruno = Friends.MyUserId!;
        _players.Host.Database.Write("UPDATE profiles SET data = $1", """{"VisitingIslandFlags":"[\"BurningBuildings\"]"}""");

        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        var social = ServedPlayers.Model.Game!.Get<SocialFeaturesManager>();
        _players.Host.Database.Write("INSERT INTO friendships VALUES ($1, $2, $3, 0)", Friends.MyUserId!, bruno, (int)EGameFriendStatus.Friends);
        _players.PlayUntil(() => Friends.FriendSuggestions.Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Ask(() => Friends.RefreshFriends(forceRefresh: true));
        _players.PlayUntil(() => !social.GetProfileData(bruno).IsEmpty && Friends.State is TavrinFriendsState.Ready && !social.IsSyncing);

        GameRandom.Shared = new GameRandom(5);
        var pool = new FriendEmergenciesPlayerPool(social);
        List<Friend> callers = [];
        for (var call = 0; call < 30; call++)
        {
            pool.SelectPlayer(["BurningBuildings", "CatchingCrooks", "TrafficTurmoil"], (player, _) => callers.Add(player), () => Assert.Fail("Nobody calls"));
            _players.PlayUntil(() => callers.Count > call);
        }
        Assert.InRange(callers.Count(caller => caller.FriendStatus is EGameFriendStatus.Friends), 16, 29);
        Assert.Contains(callers, caller => caller.UserId == bruno);
        Assert.DoesNotContain(callers.Zip(callers.Skip(1)), pair => pair.First.UserId == pair.Second.UserId);
    }

    [Fact]
    public void Who_plays_on_the_same_server_is_suggested_first_however_far_he_is()
    {
        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        _players.PlayUntil(() => _players.Host.Database.Write("UPDATE profiles SET level = 60") == 1);
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendSuggestions.Count > 0);
        Assert.Equal("Bruno", Friends.FriendSuggestions[0].DisplayName);
    }

    [Fact]
    public void What_others_send_comes_in_by_itself()
    {
        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        _players.PlayUntil(() => Friends.MyUserId != null);
        var bruno = Friends.MyUserId!;
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        _players.Host.Database.Write(
            "INSERT INTO friendships VALUES ($1, $2, $3, 0)", Friends.MyUserId!, bruno, (int)EGameFriendStatus.IncomingPending);
        _players.Pass(70);
        _players.PlayUntil(() => Friends.GetFriend(bruno) is { FriendStatus: EGameFriendStatus.IncomingPending });
    }

    /// <summary>Tessie's town comes with the game, the others' from the server.</summary>
    [Fact]
    public void Who_visits_a_friend_sees_the_friends_town_and_comes_home_to_his_own()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        var islands = ServedPlayers.Model.Game!.IslandsManager;
        var visiting = ServedPlayers.Model.Game.Get<SocialFeaturesManager>().VisitingModule;
        var own = islands.CurrentIsland;
        foreach (var friend in Friends.GetConfirmedFriends())
        {
            visiting.StartVisiting(friend.UserId);
            _players.PlayUntil(() => islands.IsVisiting && islands.CurrentIsland is VisitingIsland);
            Assert.Equal(friend.DisplayName, islands.IslandsVisitingData!.Profile.DisplayName);
            Assert.NotEmpty(islands.CurrentIsland!.IsometricGrid.FindGridObjects(found => found is VisitingBuilding));

            visiting.StopVisiting();
            _players.PlayUntil(() => islands.CurrentIsland == own);
        }
    }

    /// <summary>Wilma has two stands with postcards.</summary>
    [Fact]
    public void A_friends_building_gives_to_guests_once_and_then_rests()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        var game = ServedPlayers.Model.Game!;
        var buildings = game.Get<FriendBuildingsManager>();
        game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting(Friends.GetConfirmedFriends().Single(friend => friend.IsRealFriend).UserId);
        _players.PlayUntil(() => game.IslandsManager.CurrentIsland is VisitingIsland);
        var stands = game.IslandsManager.CurrentIsland!.IsometricGrid.FindGridObjects(found => found is VisitingFriendBuilding)
            .Cast<VisitingFriendBuilding>().ToList();
        Assert.Equal(2, stands.Count);
        var reward = stands.Sum(stand => stand.InteractionReward.Value);
        var points = game.Balance.GetValue(CurrencyType.FriendPoint);
        foreach (var stand in stands)
        {
            buildings.InteractWithBuildingAndEarnReward(stand);
            Assert.False(buildings.CanInteractWithBuilding(stand));
        }
        Assert.Equal(points + reward, game.Balance.GetValue(CurrencyType.FriendPoint));
        _players.PlayUntil(() => Friends.GetConfirmedFriends().Sum(friend => friend.Gifts.Count(
            gift => gift.GiftType is FriendGiftType.FriendBuildingInteraction && gift.InitiatorUserId == Friends.MyUserId)) == 2);

        // A film would double it.
        buildings.EndVisit();
        FriendBuildingRewardPopupRequest? farewell = null;
        Assert.True(game.PopupManager.IsPopupRequested<FriendBuildingRewardPopupRequest>(request => (farewell = request).IsValid));
        game.PopupManager.CloseAllPopups(instant: true);
        farewell!.OnCollect();
        _players.PlayUntil(() => !game.IslandsManager.IsVisiting);

        // A clock that was a year ahead makes nobody wait for a year.
        var saved = new StorageDictionary();
        saved.Set("LastInteractionTimes", new Dictionary<string, long> { [stands[0].UniqueIdentifier] = AntiCheatDateTime.UtcNow.AddYears(1).Ticks });
        var interactions = new FriendBuildingInteractions(saved);
        Assert.False(interactions.CanInteractWithBuilding(stands[0]));
        _players.Pass(stands[0].InteractionCooldown + 1);
        Assert.True(interactions.CanInteractWithBuilding(stands[0]));
    }

    /// <summary>Amelie has a stand with postcards, and Bruno comes by.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_friend_who_visits_takes_something_leaves_something_and_is_met_in_the_rankings(bool isStandPutAway)
    {
        var (amelie, code) = ("", "");
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendInviteCode != null);
        (amelie, code) = (Friends.MyUserId!, Friends.FriendInviteCode!);
        var stand = (FriendBuilding)ServedPlayers.Model.Game!.Place("postcardStand");
        ServedPlayers.Model.Game!.ConnectToRoad(stand);
        ServedPlayers.Model.StorageController.Save();
        _players.PlayUntil(() => _players.Host.Database.Read("SELECT 1 FROM visits", _ => true).Count > 0);

        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        var bruno = Friends.MyUserId!;
        Ask(() => Friends.InviteFriend(code, onSuccess: null));

        _players.StartOn("desktop");
        Ask(() => Friends.AcceptFriendRequest(Friends.GetFriend(bruno)!));

        _players.StartOn("laptop");
        _players.PlayUntil(() => Friends.GetFriend(amelie)?.FriendStatus is EGameFriendStatus.Friends);
        var game = ServedPlayers.Model.Game!;
        game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting(amelie);
        _players.PlayUntil(() => game.IslandsManager.CurrentIsland is VisitingIsland);
        var island = (VisitingIsland)game.IslandsManager.CurrentIsland!;
        var buildings = game.Get<FriendBuildingsManager>();
        Assert.Equal((0, 1), buildings.CountFriendPoints(island));
        buildings.InteractWithBuildingAndEarnReward(
            (VisitingFriendBuilding)Assert.Single(island.IsometricGrid.FindGridObjects(found => found is VisitingFriendBuilding)));
        Assert.Equal((1, 1), buildings.CountFriendPoints(island));
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
        var ladder = game.Get<LeaderboardsManager>();
        var isAmelieThere = false;
        ladder.LeaderboardChangedEvent += leaderboard => isAmelieThere |= leaderboard.Entries.Any(entry => entry.UserId == amelie);
        _players.PlayUntil(() =>
        {
            ladder.GetLeaderboard(LeaderboardType.Around);
            return isAmelieThere;
        });

        // What he left floats over the stand for some hours, beside what a neighbour did, and is taken with one press.
        _players.StartOn("desktop", later: TimeSpan.FromHours(1));
        ServedPlayers.Model.Game!.IslandsManager.OpenIsland(IslandId.IslandA);
        _players.PlayUntil(() => _players.FindAll<CollectSharedBalloon>().Any());
        var points = ServedPlayers.Model.Game.Balance.GetValue(CurrencyType.FriendPoint);
        string[] guests = [.. Friends.GetUnredeemedGifts(FriendGiftType.FriendBuildingInteraction, stand.UniqueIdentifier).Select(gift => gift.InitiatorUserId)];
        Assert.Equal([bruno, "neighbour-wilma"], guests.Order());
        if (isStandPutAway)
        {
            // Nobody waits for the server's answer.
            ServedPlayers.Model.Game.IslandsManager.CurrentIsland!.GridObjectCollection.Buildings.OfType<FriendBuilding>().Single().MoveToWarehouse();
            _players.StartOn("desktop", later: TimeSpan.FromHours(1));
            _players.PlayUntil(() => ServedPlayers.Model.Game!.Balance.GetValue(CurrencyType.FriendPoint) > points);
        }
        else
        {
            _players.FindAll<CollectSharedBalloon>().Single().Button.Click();
        }
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready && !_players.FindAll<CollectSharedBalloon>().Any());
        Assert.Equal(points + (guests.Length * stand.OwnerReward), ServedPlayers.Model.Game.Balance.GetValue(CurrencyType.FriendPoint));
    }

    private void Ask(Action question)
    {
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        question();
        Assert.Equal(TavrinFriendsState.Busy, Friends.State);
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
    }
}
