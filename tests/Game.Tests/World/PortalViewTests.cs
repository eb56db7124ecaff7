using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>What the player sees of a way to another island, from land that is for sale to the ferry that leaves.</summary>
public sealed class PortalViewTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void A_portal_asks_for_land_then_for_the_island_and_then_the_ferry_leaves()
    {
        var view = Find(IslandId.IslandB);
        Look(view, "locked");
        Assert.Equal(["ExpansionBalloon"], Icons(view));

        while (!((PortalBuilding)view.GridObject).IsOnUnlockedExpansion)
        {
            foreach (var block in _town.Island.ExpansionManager.AllExpansionBlocks)
                block?.TryPurchase(Currency.Invalid);
        }
        Look(view, "land");
        Assert.Equal(["UnlockPortalBalloon"], Icons(view));

        var berth = view.VehicleView.Transform.Position;
        _town.Game.IslandsManager.GetIsland(IslandId.IslandB)!.StartUnlocking(Currency.Invalid, instant: true);
        Look(view, "open");
        Assert.Empty(Icons(view));
        Assert.NotEqual(berth, view.VehicleView.Transform.Position);
        for (var step = 0; step < 400 && view.VehicleView.Transform.Position != berth; step++)
        {
            _town.Pass(0.25f);
            var place = view.VehicleView.Transform.WorldPosition;
            var tile = new GridIndex(_town.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridPoint(new(place.X, place.Y)));
            Assert.True(
                _town.Island.IslandSetup.Tiles.GetSurfaceType(tile) is SurfaceType.None or SurfaceType.Water, $"The ferry sails over land at {tile}");
        }
        Assert.Equal(berth, view.VehicleView.Transform.Position);
    }

    [Fact]
    public void Who_has_paid_for_an_island_sees_its_ferry_leave_and_goes_there_when_he_likes()
    {
        while (!((PortalBuilding)Find(IslandId.IslandB).GridObject).IsOnUnlockedExpansion)
        {
            foreach (var block in _town.Island.ExpansionManager.AllExpansionBlocks)
                block?.TryPurchase(Currency.Invalid);
        }
        _town.Game.Balance.EarnCurrencies(Currency.GoldCurrency(1000), CurrenciesEarnedReason.Unknown);
        Find(IslandId.IslandB).GridObject.OnPressed();
        _town.Frames(60);

        // The lesson about ports would lead him elsewhere.
        for (var lessons = _town.Game.Get<TutorialManager>(); lessons.HasActiveTutorial; _town.Frames(30))
            lessons.QuitTutorial();
        Assert.False(_town.Find<IslandPopup>().Sky.IsActive);
        var berth = Find(IslandId.IslandB).VehicleView.Transform.Position;
        _town.Click(_town.Find<IslandPopup>().InstantButton);
        var place = _town.Camera.CameraPosition;
        _town.Frames(300);
        _town.Picture("island-opened");
        Assert.NotEqual(berth, Find(IslandId.IslandB).VehicleView.Transform.Position);
        Assert.Equal((place, false), (_town.Camera.CameraPosition, _town.Game.PopupManager.IsShowingPopup));

        Find(IslandId.IslandB).GridObject.OnPressed();
        _town.Frames(60);
        Assert.True(_town.Find<IslandPopup>().Sky.IsActive);
        Assert.False(_town.Game.TutorialIntermediary.HasActiveTutorial);
        _town.Picture("island-feast");
        _town.Click(_town.Find<IslandPopup>().OpenIslandButton);
        _town.Frames(300);
        Assert.Equal(IslandId.IslandB, _town.Island.IslandId);
    }

    private PortalBuildingView Find(IslandId to) => _town.View.CurrentIslandView!.Object.GetInChildren<PortalBuildingView>()
        .Single(view => ((PortalBuilding)view.GridObject).UnlocksIslandId == to);

    private static IEnumerable<string> Icons(PortalBuildingView view) =>
        view.Icons.Object.Get<OverlayLink>()!.Top.Object.Children.Select(icon => icon.Name);

    private void Look(PortalBuildingView view, string name)
    {
        _town.Camera.Zoom = 300;
        _town.Camera.CameraPosition = new(view.Transform.WorldPosition.X, view.Transform.WorldPosition.Y + 100);
        _town.Frames(40);
        _town.Picture($"portal-{name}");
    }
}
