using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.World;

public sealed class FlyingRewardTests
{
    [Fact]
    public void Currency_flies_from_the_building_that_earned_it_and_a_cancelled_building_flies_back()
    {
        using var town = new Town(1920, 1080);
        var chair = town.Island.GridObjectCollection.Buildings[0];
        town.Game.Balance.EarnCurrencies(Currency.CashCurrency(5), CurrenciesEarnedReason.Unknown, new FlyingCurrenciesData(chair));
        var picture = town.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(chair)!.RendererGroup!.MainRenderer;
        var seen = town.Camera.CameraToOperate.WorldToScreen(new Vector3(picture.Bounds.Centre, 0));
        Assert.InRange(Vector2.Distance(FindFlying(), seen), 0, 1);
        town.Frames(60);
        Assert.Null(town.Application.Scenes.Find<FlyingCurrency>());

        var cottage = town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        town.Island.BuildingBuilder.StartBuilding(
            new ShopBuildingBuilderRequest(
                cottage, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), 1, allowBuildMore: false),
            chair.Area.Index,
            moveCameraToTarget: false);
        town.Frames(30);
        town.Island.BuildingBuilder.CancelProcess();
        Assert.NotNull(town.Application.Scenes.Find<FlyingCurrency>());

        Vector2 FindFlying()
        {
            var flying = town.Application.Scenes.Find<FlyingCurrency>()!;
            return flying.Object.GetInParents<Canvas>()!.Camera!.WorldToScreen(flying.Transform.WorldPosition);
        }
    }

    /// <summary>Buildings are often won in popups, which cover the button of the warehouse and its note.</summary>
    [Fact]
    public void Note_about_a_building_in_the_warehouse_is_shown_once_nothing_covers_it()
    {
        using var town = new Town();
        town.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest());
        town.Frames(60);
        town.Game.BuildingWarehouseManager.SaveBuilding(
            town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("fountain")!, 0, 0, isNew: true, BuildingObtainSource.Gift, earnSource: null);
        town.Frames(120);
        town.Picture("won-covered");
        town.Game.PopupManager.CloseAllPopups();
        town.Frames(60);
        town.Picture("won");
        var note = town.Find<HUDWarehouseButton>().Object.GetInChildren<QVBText>().Single(text => text.Text.Contains("warehouse", StringComparison.Ordinal));
        Assert.Equal(1, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);

        // The advisor of a tutorial covers the note, so it appears again after the tutorial.
        var tutorials = town.Game.Get<TutorialManager>();
        tutorials.Start(tutorials.All.OfType<WarehouseTutorial>().Single());
        town.Frames(30);
        Assert.Equal(0, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);
        tutorials.QuitTutorial();
        town.Frames(60);
        town.Picture("won-after-lesson");
        Assert.Equal(1, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);

        // The note disappears when the building leaves the warehouse.
        var warehouse = town.Game.BuildingWarehouseManager;
        warehouse.RemoveBuilding(warehouse.FindBuilding("fountain", isNew: true)!, isNew: true);
        town.Frames(30);
        Assert.Equal(0, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void Note_about_a_building_in_the_warehouse_is_not_repeated_after_it_was_shown()
    {
        using var town = new Town();
        var fountain = town.Game.Properties.BuildingPropertiesList.GetBuildingProperties("fountain")!;
        town.Game.BuildingWarehouseManager.SaveBuilding(fountain, 0, 0, isNew: true, BuildingObtainSource.Gift, earnSource: null);
        town.Frames(60);
        var note = town.Find<HUDWarehouseButton>().Object.GetInChildren<QVBText>()
            .Single(static text => text.Text.Contains("warehouse", StringComparison.Ordinal));
        town.Frames(150);
        Assert.Equal(1, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);
        town.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest());
        town.Frames(60);
        town.Game.PopupManager.CloseAllPopups();
        town.Frames(60);
        Assert.Equal(0, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);
    }
}
