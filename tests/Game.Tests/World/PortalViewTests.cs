using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Social;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The view of a portal to another island, from the locked expansion to the departure of its ferry, and the trader's boat.</summary>
public sealed class PortalViewTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Portal_shows_what_has_to_be_unlocked_next_and_finally_its_ferry_departs()
    {
        var view = Find(IslandId.IslandB);
        Look(view, "locked");
        Assert.Equal(["ExpansionBalloon"], Icons(view));

        UnlockAllLand();
        Look(view, "land");
        Assert.Equal(["UnlockPortalBalloon"], Icons(view));

        var berth = view.VehicleView.Transform.Position;
        _driver.Game.IslandsManager.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        Look(view, "open");
        Assert.Empty(Icons(view));
        Assert.Equal(berth, view.VehicleView.Transform.Position);
        Polling.Until(() => view.VehicleView.Transform.Position != berth, () => _driver.Pass(0.25f));
        for (var step = 0; step < 400 && view.VehicleView.Transform.Position != berth; step++)
        {
            _driver.Pass(0.25f);
            var position = view.VehicleView.Transform.WorldPosition;
            var tile = new GridIndex(_driver.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridPoint(new(position.X, position.Y)));
            Assert.True(
                _driver.Island.IslandSetup.Tiles.GetSurfaceType(tile) is SurfaceType.None or SurfaceType.Water, $"The ferry sails over land at {tile}");
        }
        Assert.Equal(berth, view.VehicleView.Transform.Position);
    }

    [Fact]
    public void After_paying_for_an_island_the_player_stays_until_they_choose_to_travel()
    {
        UnlockAllLand();
        _driver.Game.Balance.EarnCurrencies(Currency.GoldCurrency(1000), CurrenciesEarnedReason.Unknown);
        Find(IslandId.IslandB).GridObject.OnPressed();
        _driver.Frames(60);

        // The tutorial about portals would disturb the next clicks.
        for (var tutorials = _driver.Game.TutorialManager; tutorials.HasActiveTutorial; _driver.Frames(30))
            tutorials.QuitTutorial();
        _driver.Click(_driver.Find<IslandPopup>().InstantButton);
        var position = _driver.Camera.CameraPosition;
        _driver.Frames(300);
        _driver.Picture("island-opened");
        Assert.Equal((position, false), (_driver.Camera.CameraPosition, _driver.Game.PopupManager.IsShowingPopup));

        Find(IslandId.IslandB).GridObject.OnPressed();
        _driver.Frames(60);
        Assert.False(_driver.Game.TutorialIntermediary.HasActiveTutorial);
        _driver.Picture("island-unlocked");
        _driver.Click(_driver.Find<IslandPopup>().OpenIslandButton);
        _driver.Frames(300);
        Assert.Equal(IslandId.IslandB, _driver.Island.IslandId);
    }

    [Fact]
    public void Island_that_is_unlocked_during_a_visit_opens_its_portal_at_home_and_not_on_the_friends_island()
    {
        UnlockAllLand();
        var (islands, visits) = (_driver.Game.IslandsManager, _driver.Game.SocialFeaturesManager.VisitingModule);
        var town = IslandsVisitingData.GetVisitingData(islands.Serialize(), [IslandId.IslandA, IslandId.IslandB]);
        visits.StartVisiting(IslandsVisitingData.Create(Friend.DummyProfile, town)!);
        _driver.Frames(240);
        islands.OpenIsland(islands.VisitingIslands[0]);
        _driver.Frames(240);
        foreach (var island in islands.Islands.Skip(1))
            island.StartUnlocking(Currency.Invalid, instant: true);
        _driver.Frames(60);
        var closed = MaterialAssetCollection.GetAsset(MaterialType.Sprite_GreyScale).Material;
        Assert.Contains(closed, Find(IslandId.IslandC).VehicleView.Object.GetInChildren<SpriteRenderer>().Select(static picture => picture.Material));

        visits.StopVisiting();
        _driver.Frames(240);
        Assert.DoesNotContain(
            closed, _driver.FindAll<WorldMapPortalBuildingView>().SelectMany(portal => portal.Object.GetInChildren<SpriteRenderer>())
                .Select(static picture => picture.Material));
    }

    [Fact]
    public void Traders_boat_appears_where_no_camera_sees_it_and_sails_to_the_tent()
    {
        var (level, trader) = (_driver.Game.XPLevel, _driver.Game.CurrenciesTrader);
        _driver.Game.Balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(trader.UnlockAtLevel)), CurrenciesEarnedReason.Unknown);
        for (var next = 2; next <= trader.UnlockAtLevel; next++)
            level.EarnLevelUpReward(next, () => { });
        UnlockAllLand();

        var place = _driver.View.CurrentIslandView!.Object.GetInChildren<TraderTentView>().Single();
        var picture = place.Boat.Object.GetInChildren<SpriteRenderer>().First();
        for (var frame = 0; frame < 600 && picture.Colour.A == 0; frame++)
            _driver.Frames();
        Assert.InRange(picture.Colour.A, 0.001f, 1);
        Assert.False(picture.Bounds.Overlaps(IsometricGridView.GetBounds(_driver.Island.IsometricGrid.Size)));

        _driver.Frames(1200);
        Assert.Equal(1, picture.Colour.A);
        Assert.True(picture.Bounds.Overlaps(place.Tent.MainRenderer.Bounds));
    }

    private void UnlockAllLand()
    {
        while (_driver.Island.ExpansionManager.AllExpansionBlocks.FirstOrDefault(static block => block.CanPurchase) is { } land)
            land.TryPurchase(Currency.Invalid);
    }

    private PortalBuildingView Find(IslandId to) => _driver.View.CurrentIslandView!.Object.GetInChildren<PortalBuildingView>()
        .Single(view => ((PortalBuilding)view.GridObject).UnlocksIslandId == to);

    private static IEnumerable<string> Icons(PortalBuildingView view) =>
        view.Icons.Object.Get<OverlayLink>()!.Top.Object.Children.Select(icon => icon.Name);

    private void Look(PortalBuildingView view, string name)
    {
        _driver.Camera.Zoom = 300;
        _driver.Camera.CameraPosition = new(view.Transform.WorldPosition.X, view.Transform.WorldPosition.Y + 100);
        _driver.Frames(40);
        _driver.Picture($"portal-{name}");
    }
}
