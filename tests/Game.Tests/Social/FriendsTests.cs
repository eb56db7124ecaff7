using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

/// <summary>The friends of a player who plays alone.</summary>
public sealed partial class FriendsTests : IDisposable
{
    private readonly MultiDevicePlayers _players = new(hasNeighbours: true);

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
        Assert.Equal(["Salome Plait", "Theo Crumb"], Friends.FriendSuggestions.Select(friend => friend.DisplayName).Order());
        Assert.Equal(2, Friends.AllUnseenIncomingMessages);

        Friends.RedeemGift(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null).Single());
        _players.PlayUntil(() => MultiDevicePlayers.Model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(
            request => request.CurrenciesEarnedReason is CurrenciesEarnedReason.NewFriend));
        Assert.Empty(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null));
    }

    /// <summary>As if the player opened the suggestions right after signing in.</summary>
    [Fact]
    public void Suggestions_that_are_requested_while_the_friends_are_loading_arrive_after_them()
    {
        _players.StartOn("desktop");
        Friends.StateChangedEvent += () => Friends.RefreshSuggestedFriends();
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Assert.NotEmpty(Friends.FriendSuggestions);
    }

    /// <summary>The level of the neighbour Wilma follows that of the player.</summary>
    [Fact]
    public void Neighbour_levels_up_with_the_player_and_keeps_their_like()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => GetWilmasLevel() > 0);
        MultiDevicePlayers.Model.Forever.GameServer.TavrinServer.API.VisitingAPI.AddLike(
            "neighbour-wilma", _ => { }, error => Assert.Fail(error.ErrorMessage));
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
        Assert.Contains(
            "\"LikeAmount\":\"1\"", _players.Host.Database.Read("SELECT data FROM profiles WHERE user = 'neighbour-wilma'", row => row.GetString(0))[0]);

        static int GetWilmasLevel() => MultiDevicePlayers.Model.Game!.SocialFeaturesManager
            .GetProfileData(Friends.GetFriends().FirstOrDefault(friend => friend.DisplayName == "Wilma Oats")?.UserId).PlayerLevel;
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
        var islands = Convert.FromBase64String(TavrinStringCompression.Pack(StorageController.StorageToString(new StorageDictionary())));
        for (var number = 0; number < otherFriends; number++)
        {
            var friend = $"friend{number}";
            _players.Host.Database.Write("INSERT INTO accounts (id, name, created, secret) VALUES ($1, $1, 0, x'')", friend);
            Write("profiles", friend, 1, """{"VisitingIslandFlags":"[\"CatchingCrooks\"]"}""", 0);
            Write("visits", friend, "", 0, "", islands);
            Write("friendships", Friends.MyUserId!, friend, (int)EGameFriendStatus.Friends, 0);
        }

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

    private void Write(string table, params object?[] values) => _players.Host.Database.Write(
        $"INSERT INTO {table} VALUES ({string.Join(", ", values.Select((_, number) => $"${number + 1}"))})", values);

    private void SignUpAndFindFriends()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
    }

    private void AwaitRequest(Action request)
    {
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        request();
        Assert.Equal(TavrinFriendsState.Busy, Friends.State);
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
    }
}
