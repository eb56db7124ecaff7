using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Shop;
using Harborside.Game.Social;
using Harborside.Game.Tests.World;
using Harborside.Game.UI;
using Harborside.Game.World;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Social;

/// <summary>What a visitor sees and does on the islands of friends.</summary>
public sealed class VisitTests
{
    // Not all buildings of a large town fit on the screen.
    private const int ManyBuildings = 40;

    /// <summary>The friend has two buildings that give friend points. The counter changes when the points have reached it.</summary>
    [Fact]
    public void Collected_friend_points_fly_to_the_counter_and_are_given_at_the_end_of_the_visit()
    {
        using var town = new Town(1920, 1080, hasServer: true);
        VisitFriend(town);
        var counter = town.Find<VisitingCollectedView>().Object.Get<Sign>()!.Words!;
        var before = counter.Text;
        Assert.StartsWith("0/", before);
        var balloon = town.Find<CollectSharedBalloon>().Button;
        balloon.Click();
        town.Frames(15);
        town.Picture("visit-postcard-flies");
        Assert.Equal((before, true), (counter.Text, town.Find<VisitingCollectedView>().Target.IsFlyingObjectPlaying));
        town.Frames(60);
        Assert.NotEqual(before, counter.Text);

        WayHome.TryGo(town.Find<HUDView>().Object.GetInParents<Canvas>()!.Object);
        town.Frames(60);
        town.Picture("visit-found");
        town.Find<FriendBuildingRewardPopup>().CollectButton.Click();
        town.Frames(20);
        town.Picture("visit-postcards-fly-home");
        Assert.True(town.Game.IslandsManager.IsVisiting);
        town.Frames(60);
        Assert.False(town.Game.IslandsManager.IsVisiting);
    }

    /// <summary>The counters that such rewards fly to are inactive during a visit.</summary>
    [Fact]
    public void Rewards_that_arrive_during_a_visit_do_not_stay_on_the_screen()
    {
        using var town = new Town();
        town.Game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
        town.Frames(240);
        using var log = new LogCapture();
        CurrencyType[] types = [CurrencyType.Cash, CurrencyType.Gold, CurrencyType.XP, CurrencyType.Crane, CurrencyType.Ticket];
        foreach (var type in types)
            CurrencyAnimationSpawner.Instance!.Show(new FlyingCurrencyData(new Currency(type, 3), 1, 0, null));
        CurrencyAnimationSpawner.Instance!.Show(new FlyingBuildingData(
            town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("bakery")!, new ManualBuildingImageData(0, 0), BuildingSource.Warehouse, Amount: 1, null));
        town.Frames(10);
        Assert.Equal(types.Length + 1, town.FindAll<FlyingCurrency>().Count());
        town.Frames(120);
        Assert.Empty(town.FindAll<FlyingCurrency>());
        Assert.DoesNotContain(log.Entries, entry => entry.Type is LogType.Exception);
    }

    [Fact]
    public void Friend_can_be_removed_during_a_visit()
    {
        using var town = new Town(1920, 1080, hasServer: true);
        var (social, friend) = (town.Game.Get<SocialFeaturesManager>(), VisitFriend(town));
        town.Picture("visit-friend");
        town.Click(town.Find<FriendRequestButton>());
        town.Picture("visit-end-friendship");
        town.Click(town.Find<RemoveFriendPopup>().RemoveButton);
        Await(town, () => social.FriendsModule.GetUser(friend.UserId)?.FriendStatus is not EGameFriendStatus.Friends);
    }

    [Fact]
    public void Visited_island_opens_on_its_buildings_and_shows_a_single_HUD()
    {
        using var town = new Town();
        var visits = town.Game.Get<SocialFeaturesManager>().VisitingModule;
        Visit("Tessie", () => visits.StartVisiting(Friend.DummyProfile.UserId));
        var empty = IslandsVisitingData.Collect(new StorageDictionary(), [IslandId.IslandA]);
        Visit("nobody", () => visits.StartVisiting(IslandsVisitingData.Create(Friend.DummyProfile, empty)!));
        foreach (var neighbour in Neighbour.All)
        {
            var profile = neighbour.ToProfile(playerLevel: 1);
            var islands = TavrinStringCompression.Unpack(NeighbourTowns.Find(neighbour.Id, profile.PlayerLevel)!.VisitingDataPayloadBase64);
            Visit(neighbour.Name, () => visits.StartVisiting(IslandsVisitingData.Create(profile, islands)!));
        }

        void Visit(string name, Action start)
        {
            // Buildings that are hidden on the player's own island are shown on others.
            IsometricGridView.TilesHidden = true;
            start();
            town.Frames(240);
            town.Picture($"visit-{name}");
            Assert.False(IsometricGridView.TilesHidden);
            var island = town.Game.IslandsManager.CurrentIsland!;
            var buildings = island.GridObjectCollection.GridObjects.OfType<VisitingBuilding>().ToList();
            var screen = new Rect(0, 0, town.Application.Screen.Size.X, town.Application.Screen.Size.Y);
            var seen = buildings.Count(building => screen.Contains(town.ScreenAt(building.Area.Center)));
            Assert.True(seen >= Math.Min(buildings.Count / 2.0, ManyBuildings), $"{seen} of {buildings.Count} buildings are seen at {name}'s");
            var (u, v) = town.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridPoint(town.Camera.CameraPosition);
            Assert.False(island.IsometricGrid.GetSurfaceType(new GridIndex((int)u, (int)v)) is SurfaceType.None or SurfaceType.Water, $"{name} lives in the sea");
            Assert.Single(town.FindAll<HUDView>());
            visits.StopVisiting();
            town.Frames(120);
            Assert.Single(town.FindAll<HUDView>());
        }
    }

    /// <summary>The islands of all players have the same ids, so the own one could be confused with that of the friend.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Shop_and_quests_lead_from_a_visit_back_to_the_players_own_island(bool isShop)
    {
        using var town = new Town();
        var (game, home) = (town.Game, town.Island);
        game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
        town.Frames(240);
        Assert.IsType<VisitingIsland>(game.IslandsManager.CurrentIsland);
        if (isShop)
            game.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Residential));
        else
            new ShowWalkerOnIslandQuestActions(game, WalkerType.Pedestrian).Perform();
        town.Frames(240);
        Assert.Equal((false, home), (game.IslandsManager.IsVisiting, game.IslandsManager.CurrentIsland));
    }

    [Fact]
    public void Clouds_fade_in_with_the_name_of_the_visited_player()
    {
        using var town = new Town();
        town.Game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
        town.Frames(40);
        town.Picture("visit-clouds");
        var clouds = CinematicEffect.Instance!;
        Assert.InRange(clouds.CanvasGroup.Alpha, 0.1f, 0.9f);
        Assert.True(clouds.Object.GetInChildren<CinematicEffectPlayerView>().Single().Object.IsActiveInScene);
    }

    [Fact]
    public void Visit_to_an_island_with_invalid_data_shows_an_error_and_ends()
    {
        using var town = new Town();
        var (visits, home) = (town.Game.Get<SocialFeaturesManager>().VisitingModule, town.Game.IslandsManager.CurrentIsland);
        var islands = new StorageDictionary();
        islands.GetStorageDict($"{IslandId.IslandA}").GetStorageDict("IsometricGrid").GetStorageDict("house").Set("ViewAssetName", 7);
        visits.StartVisiting(IslandsVisitingData.Create(Friend.DummyProfile, IslandsVisitingData.Collect(islands, [IslandId.IslandA]))!);
        town.Frames(60);
        town.Picture("town-not-shown");
        Assert.True(town.Game.PopupManager.IsShowingPopup);
        Assert.Equal((false, home), (visits.IsVisiting, town.Game.IslandsManager.CurrentIsland));
    }

    private static Friend VisitFriend(Town town)
    {
        var social = town.Game.Get<SocialFeaturesManager>();
        town.Game.GameServer.TavrinServer.AuthenticationController.SetSocialAuthenticationAllowed(true);
        Friend? friend = null;
        Await(town, () => (friend = social.FriendsModule.GetConfirmedFriends().FirstOrDefault(friend => friend.IsRealFriend)) != null);
        social.VisitingModule.StartVisiting(friend!.UserId);
        Await(town, () => town.Game.IslandsManager.CurrentIsland is VisitingIsland && !town.View.IsLoading);
        town.Frames(60);
        return friend;
    }

    private static void Await(Town town, Func<bool> condition) => Patience.Await(condition, () => town.Frames(15));
}
