using Harborside.Game.Economy;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class NewFriendTests : IDisposable
{
    private readonly MultiDevicePlayers _players = new();

    private static FriendsModule Friends => MultiDevicePlayers.Model.Game!.SocialFeaturesManager.FriendsModule;

    private static long Points => MultiDevicePlayers.Model.Game!.Balance.GetValue(CurrencyType.FriendPoint);

    public void Dispose() => _players.Dispose();

    /// <summary>The player accepts the request again.</summary>
    [Fact]
    public void Both_players_get_points_for_a_new_friend_once_even_if_the_response_is_lost()
    {
        var (amelie, bruno) = SignUpWithRequest();
        var points = Points;
        _players.Host.Database.Write("ALTER TABLE profiles RENAME TO lost");
        Friends.AcceptFriendRequest(Friends.GetFriend(bruno)!);
        _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
        _players.Host.Database.Write("ALTER TABLE lost RENAME TO profiles");

        // As if the server had stored the friendship before it failed.
        _players.Host.Database.Write("UPDATE friendships SET status = $3 WHERE $1 IN (user, other) AND $2 IN (user, other)",
            amelie, bruno, (int)EGameFriendStatus.Friends);
        Assert.Equal(points, Points);
        Friends.AcceptFriendRequest(Friends.GetFriend(bruno)!);
        _players.PlayUntil(() => Points > points);
        _players.StartOn("desktop");
        _players.PlayUntil(() => Friends.GetFriend(bruno) != null && Friends.State is TavrinFriendsState.Ready);
        Assert.Equal(points + 10, Points);

        _players.StartOn("laptop");
        _players.PlayUntil(() => Friends.GetFriend(amelie)?.FriendStatus is EGameFriendStatus.Friends);
        Assert.Single(Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null), gift => gift.InitiatorUserId == amelie);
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
        var points = Points;
        Friends.RedeemGift(WaitForWelcomeGift());
        _players.PlayUntil(() => MultiDevicePlayers.Model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>());
        MultiDevicePlayers.Model.Game!.PopupManager.CloseAllPopups(instant: true);
        _players.PlayUntil(() => Points > points);
        Assert.Empty(WelcomeGifts);

        _players.StartOn("desktop");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Assert.Empty(WelcomeGifts);
    }

    [Fact]
    public void Neighbours_welcome_gift_is_given_once_even_if_the_player_has_several_accounts()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        Friends.RedeemGift(WaitForWelcomeGift());
        _players.PlayUntil(() => !WelcomeGifts.Any());
        MultiDevicePlayers.Model.Forever.GameServer.TavrinServer.SignOut();
        _players.SignUp("Bruno");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        Assert.Empty(WelcomeGifts);
    }

    /// <summary>As on the first day of a school class that plays together.</summary>
    [Fact]
    public void Each_new_friend_gives_points_even_if_many_are_accepted_on_one_day()
    {
        string[] pupils = [.. Enumerable.Range(0, 12).Select(number => $"pupil{number}")];
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.GetFriends().Count > 0 && Friends.State is TavrinFriendsState.Ready);
        _players.Host.Database.Change(() =>
        {
            foreach (var pupil in pupils)
            {
                _players.Host.Database.Write("INSERT INTO accounts (id, name, created, login, salt, secret) VALUES ($1, $1, 0, $1, x'00', x'00')", pupil);
                _players.Host.Database.Write(
                    "INSERT INTO friendships VALUES ($1, $2, $3, 0), ($2, $1, $4, 0)",
                    Friends.MyUserId!, pupil, (int)EGameFriendStatus.IncomingPending, (int)EGameFriendStatus.OutgoingPending);
            }
        });
        Friends.RefreshFriends(forceRefresh: true);
        _players.PlayUntil(() => Friends.GetFriend(pupils[0]) != null && Friends.State is TavrinFriendsState.Ready);
        var points = Points;
        foreach (var pupil in pupils)
            Friends.AcceptFriendRequest(Friends.GetFriend(pupil)!);
        _players.PlayUntil(() => Points == points + (10 * pupils.Length));
    }

    private static IEnumerable<FriendGift> WelcomeGifts => Friends.GetUnredeemedGifts(FriendGiftType.NewFriend, giftSubType: null);

    private FriendGift WaitForWelcomeGift()
    {
        _players.PlayUntil(() => WelcomeGifts.Any() && Friends.State is TavrinFriendsState.Ready);
        return WelcomeGifts.Single();
    }

    /// <summary>Signs up two players. Then Amelie is playing, and has a friend request from Bruno.</summary>
    private (string Amelie, string Bruno) SignUpWithRequest()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendInviteCode != null);
        var (code, amelie) = (Friends.FriendInviteCode!, Friends.MyUserId!);
        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        var bruno = Friends.MyUserId!;
        Friends.InviteFriend(code, onSuccess: null);
        _players.PlayUntil(() => Friends.GetFriend(amelie) != null);
        _players.StartOn("desktop");
        _players.PlayUntil(() => Friends.GetFriend(bruno) != null && Friends.State is TavrinFriendsState.Ready);
        return (amelie, bruno);
    }
}
