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
            _players.PlayUntil(() => CountPresents(CurrenciesEarnedReason.NewFriend) > 0 && Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
            Assert.Equal(1, CountPresents(CurrenciesEarnedReason.NewFriend));
            Assert.Empty(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null));
        }
    }

    /// <summary>Who quits before the server has refused the second press finds no second gift.</summary>
    [Fact]
    public void A_gift_is_paid_once_however_often_its_button_is_pressed()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Write("gifts", "help", "neighbour-wilma", Friends.MyUserId!, $"{FriendGiftType.BurningBuildingsSuccess}", 0, long.MaxValue, 0);
        Ask(() => Friends.RefreshFriends(forceRefresh: true));
        var gift = Friends.GetUnredeemedGifts(FriendGiftType.BurningBuildingsSuccess, giftSubType: null).Single();
        Friends.RedeemGift(gift);
        _players.PlayUntil(() => CountPresents(CurrenciesEarnedReason.FriendGift) > 0);
        Friends.RedeemGift(gift);
        _players.StartOn("desktop");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Assert.Equal(1, CountPresents(CurrenciesEarnedReason.FriendGift));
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

    /// <summary>Strangers only call those who have few friends.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void Everybody_calls_for_help_once_before_anybody_calls_again(int otherFriends)
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        var social = ServedPlayers.Model.Game!.Get<SocialFeaturesManager>();
        for (var number = 0; number < otherFriends; number++)
            Write("friendships", Friends.MyUserId!, $"local-{number}", (int)EGameFriendStatus.Friends, 0);
        _players.PlayUntil(() => Friends.FriendSuggestions.Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Ask(() => Friends.RefreshFriends(forceRefresh: true));
        string[] expected =
        [
            .. Friends.GetConfirmedFriends().Concat(otherFriends == 0 ? Friends.FriendSuggestions : [])
                .Where(player => player.IsRealFriend).Select(player => player.UserId).Order(),
        ];
        _players.PlayUntil(() => expected.All(user => !social.GetProfileData(user).IsEmpty) && Friends.State is TavrinFriendsState.Ready);

        var pool = new FriendEmergenciesPlayerPool(social);
        List<string> callers = [];
        while (callers.Count < 2 * expected.Length)
        {
            var (before, isNobodyLeft) = (callers.Count, false);
            pool.SelectPlayer(["CatchingCrooks"], (player, _) => callers.Add(player.UserId), () => isNobodyLeft = true);
            _players.PlayUntil(() => isNobodyLeft || callers.Count > before);
        }
        Assert.All(callers.Chunk(expected.Length), round => Assert.Equal(expected, round.Order()));
    }

    /// <summary>Friends, and whom the player has asked, have thirty places; what others ask of him has thirty more.</summary>
    [Fact]
    public void Strangers_can_fill_neither_the_places_for_friends_nor_the_inbox()
    {
        const int Most = 30;
        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        _players.PlayUntil(() => Friends.FriendInviteCode != null);
        var (code, bruno) = (Friends.FriendInviteCode!, Friends.MyUserId!);
        for (var number = 0; number < Most; number++)
        {
            Write("accounts", $"stranger-{number}", "Stranger", 0, $"stranger-{number}", null, Array.Empty<byte>(), null, null);
            Write("friendships", bruno, $"stranger-{number}", (int)EGameFriendStatus.IncomingPending, number);
        }
        Ask(() => Friends.RefreshFriends(forceRefresh: true));
        Ask(() => Friends.InviteFriendSuggestion("neighbour-theo", onSuccess: null));
        Assert.Equal(EGameFriendStatus.OutgoingPending, Friends.GetFriend("neighbour-theo")!.FriendStatus);

        // One more has to wait, unless he was told the code.
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        var amelie = Friends.MyUserId!;
        Ask(() => Friends.InviteFriendSuggestion(bruno, onSuccess: null));
        Assert.Null(Friends.GetFriend(bruno));
        Ask(() => Friends.InviteFriend(code, onSuccess: null));
        Assert.Equal(EGameFriendStatus.OutgoingPending, Friends.GetFriend(bruno)!.FriendStatus);

        // Whoever accepts needs a place, too.
        _players.StartOn("laptop");
        _players.PlayUntil(() => Friends.GetFriend(amelie) != null);
        Assert.Null(Friends.GetFriend("stranger-0"));
        for (var number = Friends.GetConfirmedFriends().Count(friend => friend.IsRealFriend); number < Most; number++)
            Write("friendships", bruno, $"local-{number}", (int)EGameFriendStatus.Friends, 0);
        Ask(() => Friends.AcceptFriendRequest(Friends.GetFriend(amelie)!));
        Assert.Equal(EGameFriendStatus.IncomingPending, Friends.GetFriend(amelie)!.FriendStatus);
        _players.Host.Database.Write("DELETE FROM friendships WHERE other = 'neighbour-theo'");
        Ask(() => Friends.AcceptFriendRequest(Friends.GetFriend(amelie)!));
        Assert.Equal(EGameFriendStatus.Friends, Friends.GetFriend(amelie)!.FriendStatus);
    }

    /// <summary>With another account she meets Wilma again, who brings the same present to everybody.</summary>
    [Fact]
    public void Who_deletes_her_account_is_not_welcomed_twice()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Ask(() => Friends.RedeemGift(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null).Single()));

        var isDeleted = false;
        var forever = ServedPlayers.Model.Forever;
        forever.ForeverRoutineRunner.BeginRoutine(forever.GameServer.AccountsDeleter.DeleteAccounts(hasWorked => isDeleted = hasWorked));
        _players.PlayUntil(() => isDeleted);
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriend("neighbour-wilma") is { Gifts.Count: > 0 } && Friends.State is TavrinFriendsState.Ready);
        Assert.Empty(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null));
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
        Visit();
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
        Assert.True(buildings.TryRequestFriendBuildingRewardPopup());
        Assert.True(game.PopupManager.IsPopupRequested<FriendBuildingRewardPopupRequest>(request =>
        {
            request.Reward.MultiplyWithoutVideo();
            return request.Reward.Currency.Value == 2 * reward;
        }));
        Assert.Equal(points + (2 * reward), game.Balance.GetValue(CurrencyType.FriendPoint));
        game.PopupManager.CloseAllPopups(instant: true);
        Assert.False(buildings.TryRequestFriendBuildingRewardPopup());
        game.Get<SocialFeaturesManager>().VisitingModule.StopVisiting();
        Visit();
        Assert.Equal((reward, reward), buildings.CountFriendPoints((VisitingIsland)game.IslandsManager.CurrentIsland!));

        // A clock that was a year ahead makes nobody wait for a year.
        var saved = new StorageDictionary();
        saved.Set("LastInteractionTimes", new Dictionary<string, long> { [stands[0].UniqueIdentifier] = AntiCheatDateTime.UtcNow.AddYears(1).Ticks });
        var interactions = new FriendBuildingInteractions(saved);
        Assert.False(interactions.CanInteractWithBuilding(stands[0]));
        _players.Pass(stands[0].InteractionCooldown + 1);
        Assert.True(interactions.CanInteractWithBuilding(stands[0]));

        void Visit()
        {
            game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting("neighbour-wilma");
            _players.PlayUntil(() => game.IslandsManager.CurrentIsland is VisitingIsland);
        }
    }

    /// <summary>The guest has the reward already, and can't do anything about the limit of the server.</summary>
    [Fact]
    public void Gift_that_the_server_refuses_because_there_are_too_many_opens_no_window()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriend("neighbour-wilma") != null && Friends.State is TavrinFriendsState.Ready);
        var now = new DateTimeOffset(AntiCheatDateTime.UtcNow).ToUnixTimeSeconds();
        for (var gift = 0; gift < 50; gift++)
            Write("gifts", $"gift-{gift}", Friends.MyUserId!, "neighbour-wilma", "cake", now, now + 1000, 0);
        Ask(() => Friends.SendGift(Friends.GetFriend("neighbour-wilma")!, FriendGiftType.FriendBuildingInteraction, "stand"));
        Assert.False(ServedPlayers.Model.Game!.PopupManager.IsPopupRequested<GenericPopupRequest>());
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

        // What he left floats over the stand for a week, beside what a neighbour did, and is taken with one press.
        _players.StartOn("desktop", later: TimeSpan.FromDays(6));
        ServedPlayers.Model.Game!.IslandsManager.OpenIsland(IslandId.IslandA);
        _players.PlayUntil(() => _players.FindAll<CollectGiftBalloon>().Any());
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
            _players.FindAll<CollectGiftBalloon>().Single().Button.Click();
        }
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready && !_players.FindAll<CollectGiftBalloon>().Any());
        Assert.Equal(points + (guests.Length * stand.OwnerReward), ServedPlayers.Model.Game.Balance.GetValue(CurrencyType.FriendPoint));
        if (isStandPutAway)
            return;

        // The neighbour comes every day, also for who is a little earlier than yesterday.
        _players.StartOn("desktop", later: TimeSpan.FromHours(22));
        _players.PlayUntil(() => _players.FindAll<CollectGiftBalloon>().Any());
    }

    private static int CountPresents(CurrenciesEarnedReason reason)
    {
        var presents = 0;
        ServedPlayers.Model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(request =>
        {
            presents += request.CurrenciesEarnedReason == reason ? 1 : 0;
            return false;
        });
        return presents;
    }

    private void Write(string table, params object?[] values) => _players.Host.Database.Write(
        $"INSERT INTO {table} VALUES ({string.Join(", ", values.Select((_, number) => $"${number + 1}"))})", values);

    private void Ask(Action question)
    {
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        question();
        Assert.Equal(TavrinFriendsState.Busy, Friends.State);
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
    }
}
