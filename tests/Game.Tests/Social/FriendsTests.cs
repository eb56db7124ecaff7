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
    private readonly MultiDevicePlayers _players = new();

    private static FriendsModule Friends => MultiDevicePlayers.Model.Game!.SocialFeaturesManager.FriendsModule;

    private static List<FriendGift> Gifts => [.. Friends.GetUnredeemedGifts(FriendGiftType.FriendBuildingInteraction, "stand")];

    public void Dispose() => _players.Dispose();

    [Fact]
    public void New_player_has_friends_requests_and_suggestions()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready && Friends.FriendSuggestions.Count > 0);
        Assert.Equal(["Tessie", "Wilma Oats"], Friends.GetConfirmedFriends().Select(friend => friend.DisplayName));
        Assert.Equal(["Honest Harg"], Friends.GetPendingFriends().Select(friend => friend.DisplayName));
        Assert.Equal(["Theo Crumb", "Salome Plait"], Friends.FriendSuggestions.Select(friend => friend.DisplayName).Take(2));
        Assert.Equal(2, Friends.AllUnseenIncomingMessages);

        Friends.RedeemGift(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null).Single());
        _players.PlayUntil(() => MultiDevicePlayers.Model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(
            request => request.CurrenciesEarnedReason is CurrenciesEarnedReason.NewFriend));
        Assert.Empty(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null));
    }

    /// <summary>The level of the neighbour Wilma follows that of the player.</summary>
    [Fact]
    public void Level_of_a_neighbour_follows_the_new_level_of_the_player()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => GetWilmasLevel() > 0);
        var game = MultiDevicePlayers.Model.Game!;
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(9)), CurrenciesEarnedReason.Unknown);
        _players.PlayUntil(() =>
        {
            game.PopupManager.CloseAllPopups();
            if (Friends.State is TavrinFriendsState.Ready)
                Friends.RefreshFriends(forceRefresh: false);
            return GetWilmasLevel() == game.XPLevel.Level;
        });
        Assert.InRange(game.XPLevel.Level, 9, 10);

        static int GetWilmasLevel() => MultiDevicePlayers.Model.Game!.SocialFeaturesManager
            .GetProfileData(Friends.GetFriends().FirstOrDefault(friend => friend.DisplayName == "Wilma Oats")?.UserId).PlayerLevel;
    }

    /// <summary>The player quits while the popup with the gift is open.</summary>
    [Fact]
    public void Redeemed_gift_is_offered_after_each_restart_until_it_is_collected()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Friends.RedeemGift(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null).Single());
        _players.PlayUntil(() => CountOfferedRewards(CurrenciesEarnedReason.NewFriend) > 0);
        for (var start = 0; start < 2; start++)
        {
            _players.StartOn("desktop");
            _players.PlayUntil(
                () => CountOfferedRewards(CurrenciesEarnedReason.NewFriend) > 0 && Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
            Assert.Equal(1, CountOfferedRewards(CurrenciesEarnedReason.NewFriend));
            Assert.Empty(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null));
        }
    }

    /// <summary>The server has stored that the gift is redeemed, but fails before it responds. Then the player redeems it again.</summary>
    /// <param name="opensInbox">Whether the player opens the inbox after a restart, before the friends could be loaded.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Gift_is_given_after_a_lost_response(bool opensInbox)
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        var gift = Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null).Single();
        _players.Host.Database.Write("ALTER TABLE friendships RENAME TO lost");
        AwaitRequest(() => Friends.RedeemGift(gift));
        if (opensInbox)
        {
            _players.StartOn("desktop");
            MultiDevicePlayers.Model.Game!.PopupManager.CloseAllPopups(instant: true);
            MultiDevicePlayers.Model.Game.PopupManager.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Inbox));
            for (var second = 0; second < 5; second++)
                _players.Pass(1);
            Assert.Empty(Friends.GetFriends());
        }
        _players.Host.Database.Write("ALTER TABLE lost RENAME TO friendships");

        // As if the server had stored the change before it failed.
        _players.Host.Database.Write("UPDATE gifts SET redeemed = 1 WHERE id = $1", gift.GiftId);
        Assert.Equal(0, CountOfferedRewards(CurrenciesEarnedReason.NewFriend));
        AwaitRequest(() => Friends.RefreshFriends(forceRefresh: true));
        Friends.RedeemGift(gift);
        _players.PlayUntil(() => CountOfferedRewards(CurrenciesEarnedReason.NewFriend) == 1);
    }

    /// <summary>A guest has reached a higher level on another computer, where the player signs in.</summary>
    [Fact]
    public void Score_and_islands_of_a_guest_are_not_sent_to_the_account_that_signs_in()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        MultiDevicePlayers.Model.StorageController.Save();
        _players.PlayUntil(() => Read("scores").Count == 1 && Read("visits").Count == 1);
        var (scores, visits) = (Read("scores"), Read("visits"));

        _players.StartOn("laptop");
        var game = MultiDevicePlayers.Model.Game!;
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(9)), CurrenciesEarnedReason.Unknown);
        _players.SimulateInput();
        _players.SignIn("Amelie");
        MultiDevicePlayers.Model.StorageController.Save();
        for (var second = 0; second < 5; second++)
            _players.Pass(1);
        Assert.Equal((scores[0], visits[0]), (Read("scores")[0], Read("visits")[0]));

        List<string> Read(string table) => _players.Host.Database.Read(
            $"SELECT * FROM {table}", row => string.Join(' ', Enumerable.Range(0, row.FieldCount).Select(column => $"{row.GetValue(column)}")));
    }

    /// <summary>The player quits before the server has refused the second request.</summary>
    [Fact]
    public void Gift_is_given_once_even_if_it_is_redeemed_twice()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Write("gifts", "help", "neighbour-wilma", Friends.MyUserId!, $"{FriendGiftType.BurningBuildingsSuccess}", 0, long.MaxValue, 0);
        AwaitRequest(() => Friends.RefreshFriends(forceRefresh: true));
        var gift = Friends.GetUnredeemedGifts(FriendGiftType.BurningBuildingsSuccess, giftSubType: null).Single();
        Friends.RedeemGift(gift);
        _players.PlayUntil(() => CountOfferedRewards(CurrenciesEarnedReason.FriendGift) > 0);
        Friends.RedeemGift(gift);
        _players.StartOn("desktop");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Assert.Equal(1, CountOfferedRewards(CurrenciesEarnedReason.FriendGift));
    }

    /// <summary>The gifts at a building last for some hours. The game doesn't load the friends that often.</summary>
    [Fact]
    public void Gift_that_expires_during_the_game_does_not_keep_the_player_from_collecting_the_others()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        foreach (var id in new[] { "early", "late" })
            Write("gifts", id, "neighbour-wilma", Friends.MyUserId!, $"{FriendGiftType.FriendBuildingInteraction}/stand", 0, long.MaxValue, 0);
        AwaitRequest(() => Friends.RefreshFriends(forceRefresh: true));
        Assert.Equal(2, Gifts.Count);
        _players.Host.Database.Write("UPDATE gifts SET expires = 1 WHERE id = 'early'");
        var points = MultiDevicePlayers.Model.Game!.Balance.GetValue(CurrencyType.FriendPoint);
        AwaitRequest(() => Friends.RedeemGifts(Gifts, pointsEach: 1));
        _players.PlayUntil(() => Gifts.Count == 1 && Friends.State is TavrinFriendsState.Ready);
        AwaitRequest(() => Friends.RedeemGifts(Gifts, pointsEach: 1));
        Assert.Equal(points + 1, MultiDevicePlayers.Model.Game.Balance.GetValue(CurrencyType.FriendPoint));
        Assert.False(MultiDevicePlayers.Model.Game.PopupManager.IsPopupRequested<GenericPopupRequest>());
    }

    [Fact]
    public void Neighbours_bring_a_gift_as_new_friends_and_do_not_return_after_they_were_removed()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendSuggestions.Count > 0 && Friends.State is TavrinFriendsState.Ready);
        var theo = Friends.FriendSuggestions[0].UserId;
        AwaitRequest(() => Friends.InviteFriendSuggestion(theo, onSuccess: null));
        _players.Host.Database.Write("UPDATE friendships SET since = 0");
        AwaitRequest(() => Friends.RefreshFriends(forceRefresh: true));
        Assert.Contains(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null), gift => gift.InitiatorUserId == theo);

        while (Friends.GetFriends().FirstOrDefault(friend => friend.IsRealFriend) is { } friend)
            AwaitRequest(() => Friends.RemoveFriend(friend));
        AwaitRequest(() => Friends.RefreshFriends(forceRefresh: true));
        Assert.Equal("Tessie", Assert.Single(Friends.GetFriends()).DisplayName);
    }

    /// <summary>The server fails for some time, because one of its tables is missing.</summary>
    [Fact]
    public void New_portrait_is_sent_again_if_the_server_has_failed()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        var social = MultiDevicePlayers.Model.Game!.SocialFeaturesManager;
        _players.PlayUntil(() => !social.GetProfileData(social.MyUserId).IsEmpty && !social.IsSyncing);
        var portrait = social.AvatarsModule.Portraits.First(portrait => portrait.IsUnlocked && portrait != social.AvatarsModule.ActiveAvatarPortrait)!;
        _players.Host.Database.Write("ALTER TABLE profiles RENAME TO lost");
        portrait.SetSelected();
        social.AvatarsModule.SyncWithServer();
        _players.Pass(11);
        _players.PlayUntil(() => social.IsSyncing);
        _players.PlayUntil(() => !social.IsSyncing);

        _players.Host.Database.Write("ALTER TABLE lost RENAME TO profiles");
        _players.Pass(11);
        _players.PlayUntil(() => social.GetProfileData(social.MyUserId).GetInt("AvatarPortrait", 0) == (int)portrait.PortraitType);
    }

    [Fact]
    public void Two_players_become_friends_with_a_code_and_are_both_rewarded()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendInviteCode != null);
        var (code, amelie) = (Friends.FriendInviteCode!, Friends.MyUserId!);

        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        var bruno = Friends.MyUserId!;
        AwaitRequest(() => Friends.InviteFriend(code.ToLowerInvariant(), onSuccess: null));
        Assert.Equal(EGameFriendStatus.OutgoingPending, Friends.GetFriend(amelie)!.FriendStatus);

        _players.StartOn("desktop");
        _players.PlayUntil(() => Friends.GetFriend(bruno) != null && Friends.State is TavrinFriendsState.Ready);
        var points = MultiDevicePlayers.Model.Game!.Balance.GetValue(CurrencyType.FriendPoint);
        AwaitRequest(() => Friends.AcceptFriendRequest(Friends.GetFriend(bruno)!));
        _players.PlayUntil(() => Friends.GetFriend(bruno)!.Gifts.Count > 0);
        Assert.Equal(points + 10, MultiDevicePlayers.Model.Game!.Balance.GetValue(CurrencyType.FriendPoint));

        _players.StartOn("laptop");
        _players.PlayUntil(() => Friends.GetFriend(amelie)?.FriendStatus is EGameFriendStatus.Friends);
        Assert.Equal(amelie, Assert.Single(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, null), gift => gift.InitiatorUserId == amelie).InitiatorUserId);
    }

    /// <summary>The requests are made while another one is pending, and the last one is made twice.</summary>
    [Fact]
    public void Friend_requests_made_while_another_is_pending_are_sent_once()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendSuggestions.Count > 1 && Friends.State is TavrinFriendsState.Ready);
        string[] userIds = [.. Friends.FriendSuggestions.Take(2).Select(friend => friend.UserId)];
        foreach (var user in userIds.Append(userIds[1]))
            Friends.InviteFriendSuggestion(user, onSuccess: null);
        _players.PlayUntil(() => userIds.All(user => Friends.GetFriend(user) != null) && Friends.State is TavrinFriendsState.Ready);
        Assert.False(MultiDevicePlayers.Model.Game!.PopupManager.IsPopupRequested<GenericPopupRequest>());
    }

    /// <summary>Players who are only suggested as friends call for help if the player has few friends.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void Each_player_calls_for_help_once_before_any_of_them_calls_again(int otherFriends)
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        var social = MultiDevicePlayers.Model.Game!.SocialFeaturesManager;
        for (var number = 0; number < otherFriends; number++)
            Write("friendships", Friends.MyUserId!, $"local-{number}", (int)EGameFriendStatus.Friends, 0);

        // The player's profile is uploaded first, because the friends are loaded again after that.
        _players.PlayUntil(social.TryPushGameProfile);
        _players.PlayUntil(() => !social.IsSyncing && Friends.FriendSuggestions.Count > 0);
        AwaitRequest(() => Friends.RefreshFriends(forceRefresh: true));
        string[] expected =
        [
            .. Friends.GetConfirmedFriends().Concat(otherFriends == 0 ? Friends.FriendSuggestions : [])
                .Where(player => player.IsRealFriend).Select(player => player.UserId).Order(),
        ];
        _players.PlayUntil(() => expected.All(user => !social.GetProfileData(user).IsEmpty));

        // By then, the player's own profile has been sent, after which the friends are loaded again.
        for (var second = 0; second < 15; second++)
            _players.Pass(1);
        _players.PlayUntil(() => !social.IsSyncing && Friends.State is TavrinFriendsState.Ready);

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

    /// <summary>With a new account, the player becomes a friend of Wilma again, who brings the same gift to everybody.</summary>
    [Fact]
    public void Welcome_gift_is_not_repeated_after_the_account_was_deleted()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        AwaitRequest(() => Friends.RedeemGift(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null).Single()));

        var isDeleted = false;
        var forever = MultiDevicePlayers.Model.Forever;
        forever.GameServer.AccountsDeleter.RequestFinishedEvent += hasWorked => isDeleted = hasWorked;
        forever.GameServer.AccountsDeleter.DeleteAccounts(forever.ForeverRoutineRunner);
        _players.PlayUntil(() => isDeleted);
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriend("neighbour-wilma") is { Gifts.Count: > 0 } && Friends.State is TavrinFriendsState.Ready);
        Assert.Empty(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null));
    }

    [Fact]
    public void Players_of_the_same_server_are_suggested_first_whatever_their_level_is()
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
    public void Friend_request_of_another_player_appears_when_the_friends_are_opened()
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
        Assert.Null(Friends.GetFriend(bruno));
        MultiDevicePlayers.Model.Game!.PopupManager.CloseAllPopups(instant: true);
        MultiDevicePlayers.Model.Game.PopupManager.RequestSinglePopup(new SocialPopupRequest(SocialPopupTab.Friends));
        _players.PlayUntil(() => Friends.GetFriend(bruno) is { FriendStatus: EGameFriendStatus.IncomingPending });
    }

    /// <summary>The island of Tessie is a part of the game; those of the others come from the server.</summary>
    [Fact]
    public void Visit_begins_and_ends_on_the_world_map()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        var islands = MultiDevicePlayers.Model.Game!.IslandsManager;
        var visiting = MultiDevicePlayers.Model.Game.SocialFeaturesManager.VisitingModule;
        foreach (var friend in Friends.GetConfirmedFriends())
        {
            visiting.StartVisiting(friend.UserId);
            _players.PlayUntil(() => islands.IsVisiting);
            Assert.Null(islands.CurrentIsland);
            Assert.Equal(friend.DisplayName, islands.IslandsVisitingData!.Profile.DisplayName);
            islands.OpenIsland(islands.VisitingIslands[0]);
            Assert.NotEmpty(islands.CurrentIsland!.IsometricGrid.GetGridObjects<VisitingBuilding>());

            visiting.StopVisiting();
            Assert.Equal((false, null), (islands.IsVisiting, islands.CurrentIsland));
        }
    }

    /// <summary>The island of the neighbour Wilma has two friend buildings.</summary>
    [Fact]
    public void Friend_building_rewards_a_visitor_once_until_its_cooldown_ends()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        var game = MultiDevicePlayers.Model.Game!;
        var buildings = game.FriendBuildingsManager;
        Visit();
        var island = game.IslandsManager.VisitingIslands.Single(island => island.IsometricGrid.GetGridObjects<VisitingFriendBuilding>().Count > 0);
        var stands = island.IsometricGrid.GetGridObjects<VisitingFriendBuilding>();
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
        Assert.All(
            _players.Host.Database.Read("SELECT expires - created FROM gifts WHERE sender = $1", row => row.GetInt64(0), Friends.MyUserId),
            lifetime => Assert.Equal(stands[0].InteractionCooldown, lifetime));

        // A video would double the reward.
        Assert.True(buildings.TryRequestFriendBuildingRewardPopup(out var request));
        request.MultipliedReward.MultiplyWithoutVideo();
        Assert.Equal(2 * reward, request.MultipliedReward.Currency.Value);
        Assert.Equal(points + (2 * reward), game.Balance.GetValue(CurrencyType.FriendPoint));
        game.PopupManager.CloseAllPopups(instant: true);
        Assert.False(buildings.TryRequestFriendBuildingRewardPopup(out _));
        game.SocialFeaturesManager.VisitingModule.StopVisiting();
        Visit();
        Assert.Equal(
            (reward, reward), (buildings.GetCollectedFriendPointsOnIsland(island.IslandId), buildings.GetFriendPointsOnIsland(island.IslandId)));

        // If the clock was a year ahead at the last visit, the player doesn't have to wait for a year.
        var saved = new StorageDictionary();
        saved.Set("LastInteractionTimes", new Dictionary<string, long> { [stands[0].UniqueIdentifier] = AntiCheatDateTime.UtcNow.AddYears(1).Ticks });
        var interactions = new FriendBuildingInteractions(saved);
        Assert.False(interactions.CanInteractWithBuilding(stands[0]));
        _players.Pass(stands[0].InteractionCooldown + 1);
        Assert.True(interactions.CanInteractWithBuilding(stands[0]));

        void Visit()
        {
            game.SocialFeaturesManager.VisitingModule.StartVisiting("neighbour-wilma");
            _players.PlayUntil(() => game.IslandsManager.IsVisiting);
        }
    }

    /// <summary>Amelie has a friend building, and Bruno visits her.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Friend_building_rewards_visitor_and_owner_who_are_also_on_the_leaderboard(bool isStored)
    {
        var (amelie, code) = ("", "");
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendInviteCode != null);
        (amelie, code) = (Friends.MyUserId!, Friends.FriendInviteCode!);
        var stand = (FriendBuilding)MultiDevicePlayers.Model.Game!.Place("postcardStand");
        MultiDevicePlayers.Model.Game!.ConnectToRoad(stand);
        MultiDevicePlayers.Model.StorageController.Save();
        _players.PlayUntil(() => _players.Host.Database.Read("SELECT 1 FROM visits", _ => true).Count > 0);

        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        var bruno = Friends.MyUserId!;
        AwaitRequest(() => Friends.InviteFriend(code, onSuccess: null));

        _players.StartOn("desktop");
        AwaitRequest(() => Friends.AcceptFriendRequest(Friends.GetFriend(bruno)!));

        _players.StartOn("laptop");
        _players.PlayUntil(() => Friends.GetFriend(amelie)?.FriendStatus is EGameFriendStatus.Friends);
        var game = MultiDevicePlayers.Model.Game!;
        game.SocialFeaturesManager.VisitingModule.StartVisiting(amelie);
        _players.PlayUntil(() => game.IslandsManager.IsVisiting);
        var island = game.IslandsManager.VisitingIslands[0];
        var buildings = game.FriendBuildingsManager;
        Assert.Equal((0, 1), (buildings.GetCollectedFriendPointsOnIsland(island.IslandId), buildings.GetFriendPointsOnIsland(island.IslandId)));
        buildings.InteractWithBuildingAndEarnReward(Assert.Single(island.IsometricGrid.GetGridObjects<VisitingFriendBuilding>()));
        Assert.Equal(1, buildings.GetCollectedFriendPointsOnIsland(island.IslandId));
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
        var leaderboards = game.LeaderboardsManager;
        var isAmelieListed = false;
        leaderboards.LeaderboardChangedEvent += leaderboard => isAmelieListed |= leaderboard.Entries.Any(entry => entry.UserId == amelie);
        _players.PlayUntil(() =>
        {
            leaderboards.GetLeaderboard(LeaderboardType.Around);
            return isAmelieListed;
        });

        // The gifts of Bruno and of a neighbour float over the building for some hours. One click collects both.
        _players.StartOn("desktop", later: TimeSpan.FromHours(5));
        MultiDevicePlayers.Model.Game!.IslandsManager.OpenIsland(IslandId.IslandA);
        _players.PlayUntil(() => _players.FindAll<CollectGiftBalloon>().Any());
        var points = MultiDevicePlayers.Model.Game.Balance.GetValue(CurrencyType.FriendPoint);
        string[] visitors =
            [.. Friends.GetUnredeemedGifts(FriendGiftType.FriendBuildingInteraction, stand.UniqueIdentifier).Select(gift => gift.InitiatorUserId)];
        Assert.Equal([bruno, "neighbour-wilma"], visitors.Order());
        if (isStored)
        {
            // The player quits without waiting for the response of the server.
            MultiDevicePlayers.Model.Game.IslandsManager.CurrentIsland!.GridObjectCollection.Buildings.OfType<FriendBuilding>().Single().MoveToWarehouse();
            _players.StartOn("desktop", later: TimeSpan.FromHours(1));
            _players.PlayUntil(() => MultiDevicePlayers.Model.Game!.Balance.GetValue(CurrencyType.FriendPoint) > points);
        }
        else
        {
            _players.FindAll<CollectGiftBalloon>().Single().Button.Click();
        }
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready && !_players.FindAll<CollectGiftBalloon>().Any());
        Assert.Equal(points + (visitors.Length * stand.OwnerReward), MultiDevicePlayers.Model.Game.Balance.GetValue(CurrencyType.FriendPoint));
        if (isStored)
            return;

        // The neighbour comes every day, even if the player starts the game a little earlier than the day before.
        _players.StartOn("desktop", later: TimeSpan.FromHours(22));
        _players.PlayUntil(() => _players.FindAll<CollectGiftBalloon>().Any());
    }

    private static int CountOfferedRewards(CurrenciesEarnedReason reason)
    {
        var count = 0;
        MultiDevicePlayers.Model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(request =>
        {
            count += request.CurrenciesEarnedReason == reason ? 1 : 0;
            return false;
        });
        return count;
    }

    private void Write(string table, params object?[] values) => _players.Host.Database.Write(
        $"INSERT INTO {table} VALUES ({string.Join(", ", values.Select((_, number) => $"${number + 1}"))})", values);

    private void AwaitRequest(Action request)
    {
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        request();
        Assert.Equal(TavrinFriendsState.Busy, Friends.State);
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
    }
}
