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

/// <summary>What a guest sees of other towns.</summary>
public sealed class VisitTests
{
    // No window shows all of a large town.
    private const int ManyBuildings = 40;

    /// <summary>Wilma has two stands. Her postcards are counted as they land, and go home before the player does.</summary>
    [Fact]
    public void What_a_guest_finds_flies_to_its_counter_and_then_home()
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
        driver.Frames(60);
        Assert.NotEqual(before, counter.Text);

        HomeButtonMarker.TryGo(driver.Find<HUDView>().Object.GetInParents<Canvas>()!.Object);
        driver.Frames(60);
        driver.Picture("visit-found");
        driver.Find<FriendBuildingRewardPopup>().CollectButton.Click();
        driver.Frames(20);
        driver.Picture("visit-postcards-fly-home");
        Assert.True(driver.Game.IslandsManager.IsVisiting);
        driver.Frames(60);
        Assert.False(driver.Game.IslandsManager.IsVisiting);
    }

    /// <summary>The places where it lands sleep with the HUD of the town.</summary>
    [Fact]
    public void Nothing_that_comes_in_at_home_hangs_over_a_friends_island()
    {
        using var driver = new GameDriver();
        driver.Game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
        driver.Frames(240);
        using var log = new LogCapture();
        CurrencyType[] gains = [CurrencyType.Cash, CurrencyType.Gold, CurrencyType.XP, CurrencyType.Crane, CurrencyType.Ticket];
        foreach (var gain in gains)
            CurrencyAnimationSpawner.Instance!.Show(new FlyingCurrencyData(new Currency(gain, 3), 1, 0, null));
        CurrencyAnimationSpawner.Instance!.Show(new FlyingBuildingData(
            driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties("bakery")!, new ManualBuildingImageData(0, 0), BuildingSource.Warehouse, Amount: 1, null));
        driver.Frames(10);
        Assert.Equal(gains.Length + 1, driver.FindAll<FlyingCurrency>().Count());
        driver.Frames(120);
        Assert.Empty(driver.FindAll<FlyingCurrency>());
        Assert.DoesNotContain(log.Entries, entry => entry.Type is LogType.Exception);
    }

    [Fact]
    public void A_friendship_can_end_on_the_friends_island()
    {
        using var driver = new GameDriver(1920, 1080, hasServer: true);
        var (social, friend) = (driver.Game.Get<SocialFeaturesManager>(), VisitFriend(driver));
        driver.Picture("visit-friend");
        driver.Click(driver.Find<FriendRequestButton>());
        driver.Picture("visit-end-friendship");
        driver.Click(driver.Find<RemoveFriendPopup>().RemoveButton);
        Await(driver, () => social.FriendsModule.GetUser(friend.UserId)?.FriendStatus is not EGameFriendStatus.Friends);
    }

    [Fact]
    public void Every_town_opens_on_its_houses_and_has_one_HUD()
    {
        using var driver = new GameDriver();
        var visits = driver.Game.Get<SocialFeaturesManager>().VisitingModule;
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
            // What hides the houses at home hides none elsewhere.
            IsometricGridView.TilesHidden = true;
            start();
            driver.Frames(240);
            driver.Picture($"visit-{name}");
            Assert.False(IsometricGridView.TilesHidden);
            var island = driver.Game.IslandsManager.CurrentIsland!;
            var buildings = island.GridObjectCollection.GridObjects.OfType<VisitingBuilding>().ToList();
            var screen = new Rect(0, 0, driver.Application.Screen.Size.X, driver.Application.Screen.Size.Y);
            var seen = buildings.Count(building => screen.Contains(driver.ScreenAt(building.Area.Center)));
            Assert.True(seen >= Math.Min(buildings.Count / 2.0, ManyBuildings), $"{seen} of {buildings.Count} buildings are seen at {name}'s");
            var (u, v) = driver.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridPoint(driver.Camera.CameraPosition);
            Assert.False(island.IsometricGrid.GetSurfaceType(new GridIndex((int)u, (int)v)) is SurfaceType.None or SurfaceType.Water, $"{name} lives in the sea");
            Assert.Single(driver.FindAll<HUDView>());
            visits.StopVisiting();
            driver.Frames(120);
            Assert.Single(driver.FindAll<HUDView>());
        }
    }

    /// <summary>Islands have the same names everywhere.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whatever_leads_a_guest_to_his_own_town_leads_him_home(bool isShop)
    {
        using var driver = new GameDriver();
        var (game, home) = (driver.Game, driver.Island);
        game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
        driver.Frames(240);
        Assert.IsType<VisitingIsland>(game.IslandsManager.CurrentIsland);
        if (isShop)
            game.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Residential));
        else
            new ShowWalkerOnIslandQuestActions(game, WalkerType.Pedestrian).Perform();
        driver.Frames(240);
        Assert.Equal((false, home), (game.IslandsManager.IsVisiting, game.IslandsManager.CurrentIsland));
    }

    [Fact]
    public void The_clouds_close_slowly_and_tell_whose_town_comes()
    {
        using var driver = new GameDriver();
        driver.Game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
        driver.Frames(40);
        driver.Picture("visit-clouds");
        var clouds = CinematicEffect.Instance!;
        Assert.InRange(clouds.CanvasGroup.Alpha, 0.1f, 0.9f);
        Assert.True(clouds.Object.GetInChildren<CinematicEffectPlayerView>().Single().Object.IsActiveInScene);
    }

    [Fact]
    public void A_town_with_a_value_that_makes_no_sense_cannot_be_shown_and_the_guest_stays_at_home()
    {
        using var driver = new GameDriver();
        var (visits, home) = (driver.Game.Get<SocialFeaturesManager>().VisitingModule, driver.Game.IslandsManager.CurrentIsland);
        var islands = new StorageDictionary();
        islands.GetStorageDict($"{IslandId.IslandA}").GetStorageDict("IsometricGrid").GetStorageDict("house").Set("ViewAssetName", 7);
        visits.StartVisiting(IslandsVisitingData.Create(Friend.DummyProfile, IslandsVisitingData.Collect(islands, [IslandId.IslandA]))!);
        driver.Frames(60);
        driver.Picture("town-not-shown");
        Assert.True(driver.Game.PopupManager.IsShowingPopup);
        Assert.Equal((false, home), (visits.IsVisiting, driver.Game.IslandsManager.CurrentIsland));
    }

    private static Friend VisitFriend(GameDriver driver)
    {
        var social = driver.Game.Get<SocialFeaturesManager>();
        driver.Game.GameServer.TavrinServer.AuthenticationController.SetSocialAuthenticationAllowed(true);
        Friend? friend = null;
        Await(driver, () => (friend = social.FriendsModule.GetConfirmedFriends().FirstOrDefault(friend => friend.IsRealFriend)) != null);
        social.VisitingModule.StartVisiting(friend!.UserId);
        Await(driver, () => driver.Game.IslandsManager.CurrentIsland is VisitingIsland && !driver.View.IsLoading);
        driver.Frames(60);
        return friend;
    }

    private static void Await(GameDriver driver, Func<bool> condition) => Polling.Until(condition, () => driver.Frames(15));
}
