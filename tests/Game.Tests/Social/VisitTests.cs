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

    /// <summary>The places where it lands sleep with the HUD of the town.</summary>
    [Fact]
    public void Nothing_that_comes_in_at_home_hangs_over_a_friends_island()
    {
        using var town = new Town();
        town.Game.Get<SocialFeaturesManager>().VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
        town.Frames(240);
        using var log = new LogCapture();
        CurrencyType[] gains = [CurrencyType.Cash, CurrencyType.Gold, CurrencyType.XP, CurrencyType.Crane, CurrencyType.Ticket];
        foreach (var gain in gains)
            CurrencyAnimationSpawner.Instance!.Show(new FlyingCurrencyData(new Currency(gain, 3), 1, 0, null));
        CurrencyAnimationSpawner.Instance!.Show(new FlyingBuildingData(
            town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("bakery")!, new ManualBuildingImageData(0, 0), BuildingSource.Warehouse, Amount: 1, null));
        town.Frames(10);
        Assert.Equal(gains.Length + 1, town.FindAll<FlyingCurrency>().Count());
        town.Frames(120);
        Assert.Empty(town.FindAll<FlyingCurrency>());
        Assert.DoesNotContain(log.Entries, entry => entry.Type is LogType.Exception);
    }

    [Fact]
    public void A_friendship_can_end_on_the_friends_island()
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
    public void Every_town_opens_on_its_houses_and_has_one_HUD()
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
            // What hides the houses at home hides none elsewhere.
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

    /// <summary>Islands have the same names everywhere.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whatever_leads_a_guest_to_his_own_town_leads_him_home(bool isShop)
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
    public void The_clouds_close_slowly_and_tell_whose_town_comes()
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
    public void A_town_with_a_value_that_makes_no_sense_cannot_be_shown_and_the_guest_stays_at_home()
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
