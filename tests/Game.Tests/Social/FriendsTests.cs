using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed partial class FriendsTests : IDisposable
{
    private readonly MultiDevicePlayers _players = new();

    private static FriendsModule Friends => MultiDevicePlayers.Model.Game!.SocialFeaturesManager.FriendsModule;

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
