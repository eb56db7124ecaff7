using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;

namespace Harborside.Game.Tests.Social;

public sealed partial class FriendsTests
{
    private static List<FriendGift> Gifts => [.. Friends.GetUnredeemedGifts(FriendGiftType.FriendBuildingInteraction, "stand")];

    private static IEnumerable<FriendGift> WelcomeGifts => Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null);

    /// <summary>The player quits while the popup with the gift is open.</summary>
    [Fact]
    public void Redeemed_gift_is_offered_after_each_restart_until_it_is_collected()
    {
        SignUpAndFindFriends();
        Friends.RedeemGift(WelcomeGifts.Single());
        _players.PlayUntil(() => CountOfferedRewards(CurrenciesEarnedReason.NewFriend) > 0);
        for (var start = 0; start < 2; start++)
        {
            _players.StartOn("desktop");
            _players.PlayUntil(
                () => CountOfferedRewards(CurrenciesEarnedReason.NewFriend) > 0 && Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
            Assert.Equal(1, CountOfferedRewards(CurrenciesEarnedReason.NewFriend));
            Assert.Empty(WelcomeGifts);
        }
    }

    /// <summary>The server has stored that the gift is redeemed, but fails before it responds. Then the player redeems it again.</summary>
    /// <param name="opensInbox">Whether the player opens the inbox after a restart, before the friends could be loaded.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Gift_is_given_after_a_lost_response(bool opensInbox)
    {
        SignUpAndFindFriends();
        var gift = WelcomeGifts.Single();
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

    /// <summary>The player sends all kinds of gifts for help in turn, and sends them before the server has answered.</summary>
    [Fact]
    public void Player_can_send_ten_gifts_for_help_a_day()
    {
        SignUpAndFindFriends();
        var wilma = Friends.GetFriend("neighbour-wilma")!;
        for (var number = 0; number < 12; number++)
            Friends.SendGift(wilma, (FriendGiftType)(number % 6));
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
        Assert.Equal(10, Friends.GetGiftAmountSent(FriendGiftType.BurningBuildingsPartial).OfGroup);
    }

    /// <summary>The player quits before the server has refused the second request.</summary>
    [Fact]
    public void Gift_is_given_once_even_if_it_is_redeemed_twice()
    {
        SignUpAndFindFriends();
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
        SignUpAndFindFriends();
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
    public void Gift_is_given_once_if_its_sender_links_their_account_to_another_one()
    {
        SignUpAndFindFriends();
        Write("gifts", "letter", "neighbour-wilma", Friends.MyUserId!, $"{FriendGiftType.FriendBuildingInteraction}/stand", 0, long.MaxValue, 0);
        AwaitRequest(() => Friends.RefreshFriends(forceRefresh: true));
        _players.Host.Database.Write("UPDATE accounts SET joined = 'neighbour-theo' WHERE id = 'neighbour-wilma'");
        var points = GetPoints();
        AwaitRequest(() => Friends.RedeemGifts(Gifts, pointsEach: 1));
        Assert.Equal(points + 1, GetPoints());
        Assert.Empty(Gifts);
    }

    /// <summary>The inbox doesn't show it, because this version has no reward for it.</summary>
    [Fact]
    public void Gift_of_a_newer_version_is_not_announced_before_the_update()
    {
        SignUpAndFindFriends();
        AwaitRequest(() => Friends.RedeemGift(WelcomeGifts.Single()));
        var messages = Friends.AllUnseenIncomingMessages;
        Write("gifts", "new", "neighbour-wilma", Friends.MyUserId!, "SnowballFightSuccess", 0, long.MaxValue, 0);
        AwaitRequest(() => Friends.RefreshFriends(forceRefresh: true));
        Assert.Equal(messages, Friends.AllUnseenIncomingMessages);
        Friends.MarkIncomingGiftsAsSeen();
        Assert.False(Friends.HasSeenGift("new"));
    }

    /// <summary>With a new account, the player becomes a friend of Wilma again, who brings the same gift to everybody.</summary>
    [Fact]
    public void Welcome_gift_is_not_repeated_after_the_account_was_deleted()
    {
        SignUpAndFindFriends();
        AwaitRequest(() => Friends.RedeemGift(WelcomeGifts.Single()));

        var isDeleted = false;
        var forever = MultiDevicePlayers.Model.Forever;
        forever.GameServer.AccountsDeleter.RequestFinishedEvent += hasWorked => isDeleted = hasWorked;
        forever.GameServer.AccountsDeleter.DeleteAccounts(forever.ForeverRoutineRunner);
        _players.PlayUntil(() => isDeleted);
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriend("neighbour-wilma") is { Gifts.Count: > 0 } && Friends.State is TavrinFriendsState.Ready);
        Assert.Empty(WelcomeGifts);
    }

    /// <summary>The server has marked the gift as redeemed, but the player hasn't received it.</summary>
    [Fact]
    public void Gift_whose_response_is_lost_can_be_collected_after_a_restart_and_only_once()
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Amelie");
        proxy.LostPath = "gamefriends/v1/redeemGift";
        Friends.RedeemGift(WaitForWelcomeGift());
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
        Assert.Equal(1, proxy.Lost);

        _players.StartOn("desktop");
        var points = GetPoints();
        Friends.RedeemGift(WaitForWelcomeGift());
        _players.PlayUntil(() => MultiDevicePlayers.Model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>());
        MultiDevicePlayers.Model.Game!.PopupManager.CloseAllPopups(instant: true);
        _players.PlayUntil(() => GetPoints() > points);
        Assert.Empty(WelcomeGifts);

        _players.StartOn("desktop");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Assert.Empty(WelcomeGifts);
    }

    private static long GetPoints() => MultiDevicePlayers.Model.Game!.Balance.GetValue(CurrencyType.FriendPoint);

    private FriendGift WaitForWelcomeGift()
    {
        _players.PlayUntil(() => WelcomeGifts.Any() && Friends.State is TavrinFriendsState.Ready);
        return WelcomeGifts.Single();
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
}
