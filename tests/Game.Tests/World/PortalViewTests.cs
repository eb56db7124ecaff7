using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The view of a portal to another island, from the locked expansion to the departure of its ferry.</summary>
public sealed class PortalViewTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Portal_shows_what_has_to_be_unlocked_next_and_finally_its_ferry_departs()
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
    public void After_paying_for_an_island_the_player_sees_its_ferry_depart_and_stays_until_they_choose_to_travel()
    {
        while (!((PortalBuilding)Find(IslandId.IslandB).GridObject).IsOnUnlockedExpansion)
        {
            foreach (var block in _town.Island.ExpansionManager.AllExpansionBlocks)
                block?.TryPurchase(Currency.Invalid);
        }
        _town.Game.Balance.EarnCurrencies(Currency.GoldCurrency(1000), CurrenciesEarnedReason.Unknown);
        Find(IslandId.IslandB).GridObject.OnPressed();
        _town.Frames(60);

        // The tutorial about portals would disturb the next clicks.
        for (var tutorials = _town.Game.Get<TutorialManager>(); tutorials.HasActiveTutorial; _town.Frames(30))
            tutorials.QuitTutorial();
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
