using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.EventIsland;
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
using Harborside.Simulator;

namespace Harborside.Game.Tests.Social;

/// <summary>What a visitor sees and does on the islands of friends.</summary>
public sealed class VisitTests
{
    /// <summary>The friend has two buildings that give friend points. The counter changes when the points have reached it.</summary>
    [Fact]
    public void Collected_friend_points_fly_to_the_counter_and_are_given_at_the_end_of_the_visit()
    {
        using var driver = new GameDriver(1920, 1080, hasServer: true);
        VisitFriend(driver);
        var counter = driver.Find<VisitingCollectedView>().Object.Get<IconLabel>()!.Words!;
        var before = counter.Text;
        Assert.StartsWith("0/", before);
        var balloon = driver.Find<CollectSharedBalloon>().Button;
        balloon.Click();
        driver.Frames(15);
        driver.Picture("visit-postcard-flies");
        Assert.Equal((before, true), (counter.Text, driver.Find<VisitingCollectedView>().Target.IsFlyingObjectPlaying));
        driver.Frames(30);
        driver.Find<CollectSharedBalloon>().Button.Click();
        driver.Frames(35);
        Assert.Equal("2/4", counter.Text);
        driver.Frames(60);
        Assert.Equal("4/4", counter.Text);

        HomeButtonMarker.TryClick(driver.Find<HUDView>().Object.GetInParents<Canvas>()!.Object);
        driver.Frames(60);
        driver.Picture("visit-found");
        driver.Find<FriendBuildingRewardPopup>().CollectButton.Click();
        driver.Frames(20);
        driver.Picture("visit-postcards-fly-home");
        Assert.True(driver.Game.IslandsManager.IsVisiting);
        driver.Frames(60);
        Assert.False(driver.Game.IslandsManager.IsVisiting);
    }

    /// <summary>The event begins while the player looks at the profile of a friend.</summary>
    [Fact]
    public void Introduction_of_the_event_island_can_be_closed_without_ending_a_visit()
    {
        using var driver = new GameDriver(hasServer: true);
        var (popups, friend) = (driver.Game.PopupManager, FindFriend(driver));
        driver.CloseInterruptions();
        popups.RequestSinglePopup(new ProfilePopupRequest(driver.Game.SocialFeaturesManager.GetProfileData(friend.UserId)));
        EventIslandSimulation.Announce(driver.Game);
        Await(driver, () => popups.IsPopupRequested<EventIslandEventHelpPopupRequest>());
        driver.Frames(60);
        driver.Click(driver.Find<ProfilePopup>().Object.GetInChildren<QVBButton>().First(button => button.IsLive && button.Texts is [{ Text: "Visit" }]));
        Await(driver, () => driver.Game.IslandsManager.IsVisiting && !driver.View.IsLoading);
        driver.Picture("visit-event-island");
        driver.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Escape });
        driver.Frames(120);
        Assert.Equal((null, true), (popups.TopPopupRequest, driver.Game.IslandsManager.IsVisiting));
    }

    /// <summary>Lost drivers ask for any building of the friend.</summary>
    [Fact]
    public void Answer_to_a_driver_collects_no_friend_points()
    {
        using var driver = new GameDriver(hasServer: true);
        VisitFriend(driver);
        driver.Application.Scenes.Find<InputDisableRequestHandler>()!.RequestDisableInput(
            new InputDisableRequest(InputDisableRequestSource.TrafficTurmoilIsland, InputHandlerFlags.IslandOverlay));
        driver.Click(driver.Game.IslandsManager.VisitingIslands[0].IsometricGrid.GetGridObjects<VisitingFriendBuilding>()[0]);
        Assert.Equal(0, driver.Game.Balance.GetValue(CurrencyType.FriendPoint));
    }

    /// <summary>The counter appears when the points fly to it, but it is behind the title.</summary>
    [Fact]
    public void Friendship_can_not_be_ended_when_friend_points_are_collected_during_an_emergency()
    {
        using var driver = new GameDriver(hasServer: true);
        VisitFriend(driver);
        driver.Find<HUDRegionUpdater>().RequestHide(new(HUDRegionHideRequestSource.FriendEmergency, HUDRegionFlags.All), hideInstant: true);
        driver.Find<CollectSharedBalloon>().Button.Click();
        driver.Frames(45);
        Assert.Single(driver.FindAll<VisitingCollectedView>());
        Assert.Empty(driver.FindAll<FriendRequestButton>());
    }

    [Fact]
    public void Balloon_promises_no_friend_points_after_the_friendship_has_ended()
    {
        using var driver = new GameDriver(hasServer: true);
        var friend = VisitFriend(driver);
        var friends = driver.Game.SocialFeaturesManager.FriendsModule;
        friends.RemoveFriend(friend);
        Await(driver, () => friends.GetFriend(friend.UserId) == null);
        driver.Find<CollectSharedBalloon>().Button.Click();
        driver.Frames(2);
        Assert.Empty(driver.FindAll<CurrencyPling>());
    }

    /// <summary>The friend has two buildings that give friend points, and the player collects at one of them.</summary>
    [Fact]
    public void World_map_shows_on_which_islands_friend_points_are_left()
    {
        using var driver = new GameDriver(1920, 1080, hasServer: true);
        VisitFriend(driver);
        driver.Find<CollectSharedBalloon>().Button.Click();
        driver.Frames(60);

        // The player wants to go home, but clicks the map while the friend points still fly to the home button. So the visit goes on.
        HomeButtonMarker.TryClick(driver.Find<HUDView>().Object.GetInParents<Canvas>()!.Object);
        driver.Frames(60);
        driver.Find<FriendBuildingRewardPopup>().CollectButton.Click();
        driver.Frames(20);
        driver.Click(driver.Find<HUDMapButton>().Button);
        driver.Frames(240);
        driver.Picture("visit-map");
        var sign = driver.Map.Islands[0].Sign.Object;
        Assert.Equal("2/4", sign.GetInChildren<VisitingIslandFriendPointView>().Single().Object.GetInChildren<QVBText>().Single().Text);
        Assert.True(HasBalloon());

        driver.Game.SocialFeaturesManager.VisitingModule.StopVisiting();
        driver.Frames(240);
        Assert.False(HasBalloon());

        bool HasBalloon() => sign.GetInChildren<Image>().Single(image => image.Sprite == Resources.Pictures["ui-balloon"]).Object.IsActiveInScene;
    }

    /// <summary>The counters to which currencies fly are inactive during a visit.</summary>
    [Fact]
    public void Rewards_that_arrive_during_a_visit_do_not_stay_on_the_screen()
    {
        using var driver = new GameDriver();
        driver.Visit(Friend.DummyProfile.UserId);
        driver.Frames(120);
        using var log = new LogCapture();
        CurrencyType[] types = [CurrencyType.Cash, CurrencyType.Gold, CurrencyType.XP, CurrencyType.Crane, CurrencyType.Ticket];
        foreach (var type in types)
            CurrencyAnimationSpawner.Instance!.Spawn(new FlyingCurrencyData(new Currency(type, 3), CurrenciesEarnedReason.Unknown, 1, 0, null));
        CurrencyAnimationSpawner.Instance!.Spawn(new FlyingBuildingData(
            driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties("bakery")!, new ManualBuildingImageData(0, 0),
            BuildingSource.Warehouse, Amount: 1, null));
        driver.Frames(10);
        Assert.Equal(types.Length + 1, driver.FindAll<FlyingCurrency>().Count());
        driver.Frames(120);
        Assert.Empty(driver.FindAll<FlyingCurrency>());
        Assert.DoesNotContain(log.Entries, entry => entry.Type is LogType.Exception);
    }

    /// <summary>A new language reloads the scene, and the HUD of the player's town is inactive from its first frame.</summary>
    [Fact]
    public void Rewards_that_arrive_after_the_language_was_changed_during_a_visit_count_in_the_HUD_at_home()
    {
        using var driver = new GameDriver();
        var (game, visits) = (driver.Game, driver.Game.SocialFeaturesManager.VisitingModule);
        driver.Visit(Friend.DummyProfile.UserId);
        driver.Frames(120);
        Loader.LoadScene(new GameSceneRequest(((IModelSceneRequest)Loader.LastSceneRequest!).Model!));
        Polling.Until(() => !Loader.IsLoading, () => driver.Frames());
        driver.Frames(60);
        Assert.True(game.IslandsManager.IsVisiting);

        game.Balance.EarnCurrencies(
            new Currencies(Currency.GoldCurrency(100), Currency.XPCurrency(game.XPLevel.GetRemainingXpUntilLevelUp())), CurrenciesEarnedReason.DailyReward);
        driver.Frames(120);
        visits.StopVisiting();
        game.IslandsManager.OpenIsland(game.IslandsManager.LastOpenedIsland);
        driver.Frames(400);
        Assert.IsType<LevelUpPopupRequest>(game.PopupManager.TopPopupRequest);
        var gold = driver.Application.Scenes.FindAll<HUDCurrencyBars>().Single().Object.GetInChildren<CurrencyBarView>()
            .Single(bar => bar.CurrencyType is CurrencyType.Gold);
        Assert.Equal($"{game.Balance.GetValue(CurrencyType.Gold)}", gold.CurrencyLabel.Text);
    }

    [Fact]
    public void Friend_can_be_removed_during_a_visit()
    {
        using var driver = new GameDriver(1920, 1080, hasServer: true);
        var (social, friend) = (driver.Game.SocialFeaturesManager, VisitFriend(driver));
        driver.Picture("visit-friend");
        driver.Click(driver.Find<FriendRequestButton>());
        driver.Click(driver.Find<RemoveFriendPopup>().RemoveButton);
        Await(driver, () => social.FriendsModule.GetUser(friend.UserId)?.FriendStatus is not EGameFriendStatus.Friends);
    }

    [Fact]
    public void Visited_island_shows_its_buildings_and_a_single_HUD()
    {
        using var driver = new GameDriver();
        var visits = driver.Game.SocialFeaturesManager.VisitingModule;
        Visit("Tessie", () => visits.StartVisiting(Friend.DummyProfile.UserId));
        var empty = IslandsVisitingData.GetVisitingData(new StorageDictionary(), [IslandId.IslandA]);
        Visit("nobody", () => visits.StartVisiting(IslandsVisitingData.Create(Friend.DummyProfile, empty)!));
        foreach (var neighbour in Neighbour.All)
        {
            var islands = TavrinStringCompression.Unpack(NeighbourTowns.Find(neighbour.Id, neighbour.Level)!.VisitingDataPayloadBase64);
            Visit(neighbour.Name, () => visits.StartVisiting(IslandsVisitingData.Create(new() { DisplayName = neighbour.Name }, islands)!));
        }

        void Visit(string name, Action start)
        {
            // Buildings that are hidden on the player's own island are shown on others.
            IsometricGridView.TilesHidden = true;
            start();
            driver.Frames(240);
            driver.Picture($"visit-{name}-map");
            Assert.Empty(driver.FindAll<TraderTentView>());
            driver.Game.IslandsManager.OpenIsland(driver.Game.IslandsManager.VisitingIslands[0]);
            driver.Frames(240);
            driver.Picture($"visit-{name}");
            Assert.False(IsometricGridView.TilesHidden);
            Assert.Single(driver.FindAll<HUDView>());
            visits.StopVisiting();
            driver.Frames(120);
            Assert.Single(driver.FindAll<HUDView>());
            Assert.Single(driver.FindAll<TraderTentView>());
        }
    }

    /// <summary>The islands of all players have the same ids, so the own one could be confused with that of the friend.</summary>
    [Fact]
    public void Quests_lead_from_a_visit_back_to_the_players_own_island()
    {
        using var driver = new GameDriver();
        var (game, home) = (driver.Game, driver.Island);
        driver.Visit(Friend.DummyProfile.UserId);
        new ShowWalkerOnIslandQuestActions(game, WalkerType.Pedestrian).Perform();
        driver.Frames(240);
        Assert.Equal((false, home), (game.IslandsManager.IsVisiting, game.IslandsManager.CurrentIsland));
    }

    [Fact]
    public void Clouds_fade_in_with_the_name_of_the_visited_player()
    {
        using var driver = new GameDriver();
        driver.Game.SocialFeaturesManager.VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
        driver.Frames(40);
        driver.Picture("visit-clouds");
        var clouds = CinematicEffect.Instance!;
        Assert.InRange(clouds.CanvasGroup.Alpha, 0.1f, 0.9f);
        Assert.True(clouds.Object.GetInChildren<CinematicEffectPlayerView>().Single().Object.IsActiveInScene);
    }

    /// <summary>An island with more objects than any has room for would freeze the game.</summary>
    [Theory]
    [InlineData(1, 7)]
    [InlineData(10_001, "house")]
    public void Visit_to_an_island_with_invalid_data_shows_an_error_and_ends(int objects, object name)
    {
        using var driver = new GameDriver();
        var (visits, home) = (driver.Game.SocialFeaturesManager.VisitingModule, driver.Game.IslandsManager.CurrentIsland);
        var islands = new StorageDictionary();
        var grid = islands.GetStorageDict($"{IslandId.IslandA}").GetStorageDict("IsometricGrid");
        for (var house = 0; house < objects; house++)
            grid.GetStorageDict($"{house}").InternalDictionary["ViewAssetName"] = name;
        visits.StartVisiting(IslandsVisitingData.Create(Friend.DummyProfile, IslandsVisitingData.GetVisitingData(islands, [IslandId.IslandA]))!);
        driver.Frames(60);
        driver.Picture("town-not-shown");
        Assert.True(driver.Game.PopupManager.IsShowingPopup);
        Assert.Equal((false, home), (visits.IsVisiting, driver.Game.IslandsManager.CurrentIsland));

        visits.StartVisiting(Friend.DummyProfile.UserId);
        Assert.True(visits.IsVisiting);
    }

    [Fact]
    public void Visitor_sees_no_trees_where_the_friend_can_build()
    {
        using var driver = new GameDriver();
        var (islands, home) = (driver.Game.IslandsManager, driver.Island);
        Assert.Contains(home.GridObjectCollection.GridObjects, IsTreeOnLand);
        var grid = StorageController.StorageToString(home.IsometricGrid.Serialize());
        islands.LoadVisitingData(new IslandsVisitingData(new ProfileData(), new Dictionary<string, string> { ["IslandA"] = grid }), _ => { });
        Assert.NotEmpty(islands.VisitingIslands[0].GridObjectCollection.GridObjects);
        Assert.DoesNotContain(islands.VisitingIslands[0].GridObjectCollection.GridObjects, IsTreeOnLand);

        bool IsTreeOnLand(IGridObject gridObject) => gridObject is Scenery && home.IsometricGrid.IsBuildable(gridObject.Area.Index);
    }

    /// <summary>Other players can upload anything as their town.</summary>
    [Fact]
    public void Visit_to_a_town_with_an_unknown_type_of_road_begins()
    {
        using var driver = new GameDriver();
        var islands = new StorageDictionary();
        var road = islands.GetStorageDict($"{IslandId.IslandA}").GetStorageDict("IsometricGrid").GetStorageDict("(30,30)");
        road.Set("ViewAssetName", "road");
        road.GetStorageDict("Index").Set("U", 30);
        road.GetStorageDict("Index").Set("V", 30);
        driver.Game.SocialFeaturesManager.VisitingModule.StartVisiting(
            IslandsVisitingData.Create(Friend.DummyProfile, IslandsVisitingData.GetVisitingData(islands, [IslandId.IslandA]))!);
        driver.Frames(240);
        driver.Game.IslandsManager.OpenIsland(driver.Game.IslandsManager.VisitingIslands[0]);
        driver.Frames(240);
        Assert.Equal((true, false), (driver.Game.IslandsManager.IsVisiting, driver.View.IsLoading));
    }

    private static Friend VisitFriend(GameDriver driver)
    {
        var friend = FindFriend(driver);
        driver.Visit(friend.UserId);
        driver.Frames(60);
        return friend;
    }

    private static Friend FindFriend(GameDriver driver)
    {
        var friends = driver.Game.SocialFeaturesManager.FriendsModule;
        driver.Game.GameServer.TavrinServer.AuthenticationController.SetSocialAuthenticationAllowed(true);
        Await(driver, () => friends.GetConfirmedFriends().Any(friend => friend.IsRealFriend));
        return friends.GetConfirmedFriends().First(friend => friend.IsRealFriend);
    }

    private static void Await(GameDriver driver, Func<bool> condition) => Polling.Until(condition, () => driver.Frames(15));
}
