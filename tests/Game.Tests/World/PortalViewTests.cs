using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>What the player sees of a way to another island, from land that is for sale to the ferry that leaves.</summary>
public sealed class PortalViewTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void A_portal_asks_for_land_then_for_the_island_and_then_the_ferry_leaves()
    {
        var view = Find(IslandId.IslandB);
        Look(view, "locked");
        Assert.Equal(["ExpansionBalloon"], Icons(view));

        while (!((PortalBuilding)view.GridObject).IsOnUnlockedExpansion)
        {
            foreach (var block in _driver.Island.ExpansionManager.AllExpansionBlocks)
                block?.TryPurchase(Currency.Invalid);
        }
        Look(view, "land");
        Assert.Equal(["UnlockPortalBalloon"], Icons(view));

        var berth = view.VehicleView.Transform.Position;
        _driver.Game.IslandsManager.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        Look(view, "open");
        Assert.Empty(Icons(view));
        Assert.NotEqual(berth, view.VehicleView.Transform.Position);
        for (var step = 0; step < 400 && view.VehicleView.Transform.Position != berth; step++)
        {
            _driver.Pass(0.25f);
            var place = view.VehicleView.Transform.WorldPosition;
            var tile = new GridIndex(_driver.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridPoint(new(place.X, place.Y)));
            Assert.True(
                _driver.Island.IslandSetup.Tiles.GetSurfaceType(tile) is SurfaceType.None or SurfaceType.Water, $"The ferry sails over land at {tile}");
        }
        Assert.Equal(berth, view.VehicleView.Transform.Position);
    }

    [Fact]
    public void Who_has_paid_for_an_island_sees_its_ferry_leave_and_goes_there_when_he_likes()
    {
        while (!((PortalBuilding)Find(IslandId.IslandB).GridObject).IsOnUnlockedExpansion)
        {
            foreach (var block in _driver.Island.ExpansionManager.AllExpansionBlocks)
                block?.TryPurchase(Currency.Invalid);
        }
        _driver.Game.Balance.EarnCurrencies(Currency.GoldCurrency(1000), CurrenciesEarnedReason.Unknown);
        Find(IslandId.IslandB).GridObject.OnPressed();
        _driver.Frames(60);

        // The lesson about ports would lead him elsewhere.
        for (var lessons = _driver.Game.Get<TutorialManager>(); lessons.HasActiveTutorial; _driver.Frames(30))
            lessons.QuitTutorial();
        Assert.False(_driver.Find<IslandPopup>().Sky.IsActive);
        var berth = Find(IslandId.IslandB).VehicleView.Transform.Position;
        _driver.Click(_driver.Find<IslandPopup>().InstantButton);
        var place = _driver.Camera.CameraPosition;
        _driver.Frames(300);
        _driver.Picture("island-opened");
        Assert.NotEqual(berth, Find(IslandId.IslandB).VehicleView.Transform.Position);
        Assert.Equal((place, false), (_driver.Camera.CameraPosition, _driver.Game.PopupManager.IsShowingPopup));

        Find(IslandId.IslandB).GridObject.OnPressed();
        _driver.Frames(60);
        Assert.True(_driver.Find<IslandPopup>().Sky.IsActive);
        Assert.False(_driver.Game.TutorialIntermediary.HasActiveTutorial);
        _driver.Picture("island-feast");
        _driver.Click(_driver.Find<IslandPopup>().OpenIslandButton);
        _driver.Frames(300);
        Assert.Equal(IslandId.IslandB, _driver.Island.IslandId);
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
