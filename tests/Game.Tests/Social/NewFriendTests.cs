using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

/// <summary>Players who become friends on a server for several.</summary>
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

    /// <summary>Amelie has played alone before, with neighbours as friends.</summary>
    [Fact]
    public void Only_the_players_of_the_server_are_suggested_and_ranked_whatever_their_level_is()
    {
        _players.StartOn("laptop");
        _players.SignUp("Bruno");
        _players.PlayUntil(() => _players.Host.Database.Write("UPDATE profiles SET level = 60") == 1);
        _players.StartOn("desktop", server: "");
        _players.PlayUntil(() => Friends.GetConfirmedFriends().Count() > 1 && GetRanked().Count() > 10);

        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        _players.PlayUntil(() => Friends.FriendSuggestions.Count > 0 && GetRanked().Count() < 10);
        Assert.Equal("Bruno", Assert.Single(Friends.FriendSuggestions).DisplayName);
        Assert.Equal("Tessie", Assert.Single(Friends.GetFriends()).DisplayName);
        Assert.Equal(["Amelie", "Bruno"], GetRanked().Order());
        Assert.False(MultiDevicePlayers.Model.Game!.PopupManager.IsPopupRequested<GenericPopupRequest>());

        static IEnumerable<string> GetRanked() =>
            MultiDevicePlayers.Model.Game!.LeaderboardsManager.GetLoadedLeaderboard(LeaderboardType.Top).Entries.Select(entry => entry.DisplayName);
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

    /// <summary>Amelie has a friend building, and Bruno visits her.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Friend_building_rewards_visitor_and_owner_who_are_also_on_the_leaderboard(bool isStored)
    {
        var (amelie, bruno) = SignUpWithRequest();
        Friends.AcceptFriendRequest(Friends.GetFriend(bruno)!);
        var stand = (FriendBuilding)MultiDevicePlayers.Model.Game!.Place("postcardStand");
        MultiDevicePlayers.Model.Game!.ConnectToRoad(stand);
        _players.SimulateInput();

        // Visitors also see what was built right before the player quit.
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

        // The gift of Bruno floats over the building for some hours.
        _players.StartOn("desktop", later: TimeSpan.FromHours(5));
        MultiDevicePlayers.Model.Game!.IslandsManager.OpenIsland(IslandId.IslandA);
        _players.PlayUntil(() => _players.FindAll<CollectGiftBalloon>().Any());
        var points = MultiDevicePlayers.Model.Game.Balance.GetValue(CurrencyType.FriendPoint);
        Assert.Equal(bruno, Friends.GetUnredeemedGifts(FriendGiftType.FriendBuildingInteraction, stand.UniqueIdentifier).Single().InitiatorUserId);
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
        Assert.Equal(points + stand.OwnerReward, MultiDevicePlayers.Model.Game.Balance.GetValue(CurrencyType.FriendPoint));
    }

    /// <summary>Amelie has ten friend buildings, and never collects what Bruno leaves there.</summary>
    [Fact]
    public void Visitor_collects_friend_points_every_day_for_more_than_a_week()
    {
        const int Stands = 10;
        var (amelie, bruno) = SignUpWithRequest();
        Friends.AcceptFriendRequest(Friends.GetFriend(bruno)!);
        for (var number = 0; number < Stands; number++)
            MultiDevicePlayers.Model.Game!.Place("postcardStand");
        _players.SimulateInput();
        for (var day = 0; day < 9; day++)
        {
            _players.StartOn("laptop", later: TimeSpan.FromDays(1));
            _players.PlayUntil(() => Friends.GetFriend(amelie)?.FriendStatus is EGameFriendStatus.Friends);
            var (game, points) = (MultiDevicePlayers.Model.Game!, Points);
            game.SocialFeaturesManager.VisitingModule.StartVisiting(amelie);
            _players.PlayUntil(() => game.IslandsManager.IsVisiting);
            foreach (var stand in game.IslandsManager.VisitingIslands[0].IsometricGrid.GetGridObjects<VisitingFriendBuilding>())
                game.FriendBuildingsManager.InteractWithBuildingAndEarnReward(stand);
            _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready);
            Assert.Equal((points + Stands, false), (Points, game.PopupManager.IsPopupRequested<GenericPopupRequest>()));
        }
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
        Friends.InviteFriend(code.ToLowerInvariant(), onSuccess: null);
        _players.PlayUntil(() => Friends.GetFriend(amelie) != null);
        _players.StartOn("desktop");
        _players.PlayUntil(() => Friends.GetFriend(bruno) != null && Friends.State is TavrinFriendsState.Ready);
        return (amelie, bruno);
    }
}
