using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Social;

public sealed partial class FriendsTests
{
    /// <summary>The island of Tessie is a part of the game; those of the others come from the server.</summary>
    [Fact]
    public void Visit_begins_and_ends_on_the_world_map()
    {
        SignUpAndFindFriends();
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
        SignUpAndFindFriends();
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

    [Fact]
    public void Friend_points_can_be_doubled_after_the_friend_was_removed_during_the_visit()
    {
        SignUpAndFindFriends();
        var game = MultiDevicePlayers.Model.Game!;
        var wilma = Friends.GetFriend("neighbour-wilma")!;
        game.SocialFeaturesManager.VisitingModule.StartVisiting(wilma.UserId);
        _players.PlayUntil(() => game.IslandsManager.IsVisiting);
        game.FriendBuildingsManager.InteractWithBuildingAndEarnReward(
            game.IslandsManager.VisitingIslands.SelectMany(island => island.IsometricGrid.GetGridObjects<VisitingFriendBuilding>()).First());
        Friends.RemoveFriend(wilma);
        _players.PlayUntil(() => Friends.GetFriend(wilma.UserId) == null);
        Assert.True(game.FriendBuildingsManager.TryRequestFriendBuildingRewardPopup(out _));
    }

    /// <summary>Also if the player starts the game a little earlier than the day before.</summary>
    [Fact]
    public void Neighbour_leaves_a_gift_at_a_friend_building_every_day()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        MultiDevicePlayers.Model.Game!.ConnectToRoad(MultiDevicePlayers.Model.Game!.Place("postcardStand"));
        _players.SimulateInput();
        for (var day = 0; day < 2; day++)
        {
            _players.StartOn("desktop", later: TimeSpan.FromHours(22));
            MultiDevicePlayers.Model.Game!.IslandsManager.OpenIsland(IslandId.IslandA);
            _players.PlayUntil(() => _players.FindAll<CollectGiftBalloon>().Any());
            _players.FindAll<CollectGiftBalloon>().Single().Button.Click();
            _players.PlayUntil(() => Friends.State is TavrinFriendsState.Ready && !_players.FindAll<CollectGiftBalloon>().Any());
        }
    }
}
