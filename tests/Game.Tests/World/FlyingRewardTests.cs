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
        using var driver = new GameDriver(1920, 1080);
        var chair = driver.Island.GridObjectCollection.Buildings[0];
        driver.Game.Balance.EarnCurrencies(Currency.CashCurrency(5), CurrenciesEarnedReason.Unknown, new FlyingCurrenciesData(chair));
        var picture = driver.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(chair)!.RendererGroup!.MainRenderer;
        var seen = driver.Camera.CameraToOperate.WorldToScreen(new Vector3(picture.Bounds.Centre, 0));
        Assert.InRange(Vector2.Distance(FindFlying(), seen), 0, 1);
        driver.Frames(60);
        Assert.Null(driver.Application.Scenes.Find<FlyingCurrency>());

        var cottage = driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!;
        driver.Island.BuildingBuilder.StartBuilding(
            new ShopBuildingBuilderRequest(
                cottage, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), 1, allowBuildMore: false),
            chair.Area.Index,
            moveCameraToTarget: false);
        driver.Frames(30);
        driver.Island.BuildingBuilder.CancelProcess();
        Assert.NotNull(driver.Application.Scenes.Find<FlyingCurrency>());

        Vector2 FindFlying()
        {
            var flying = driver.Application.Scenes.Find<FlyingCurrency>()!;
            return flying.Object.GetInParents<Canvas>()!.Camera!.WorldToScreen(flying.Transform.WorldPosition);
        }
    }

    /// <summary>The closed shop has a cash bar as well, which no picture must fly to.</summary>
    [Fact]
    public void Hidden_cash_bar_appears_for_a_gain_until_it_shows_the_new_amount()
    {
        using var driver = new GameDriver();
        driver.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest());
        driver.Frames(60);
        driver.Game.PopupManager.CloseAllPopups();
        var updater = driver.Application.Scenes.Find<HUDRegionUpdater>()!;
        updater.RequestHide(new HUDRegionHideRequest(HUDRegionHideRequestSource.Tutorial, HUDRegionFlags.All), hideInstant: true);
        driver.Frames(60);
        Assert.Empty(driver.FindAll<CurrencyBarView>());

        driver.Game.Balance.EarnCurrencies(Currency.CashCurrency(100), CurrenciesEarnedReason.Unknown);
        driver.Frames(15);
        var bar = driver.Find<CurrencyBarView>();
        for (var frame = 0; bar.Object.GetInParents<HUDRegion>()!.IsVisible; frame++)
        {
            Assert.InRange(frame, 0, 300);
            driver.Frames();
        }
        Assert.Equal($"{driver.Game.Balance.GetValue(CurrencyType.Cash)}", bar.CurrencyLabel.Text);
    }

    /// <summary>Buildings are often won in popups, which cover the button of the warehouse and its note.</summary>
    [Fact]
    public void Note_about_a_building_in_the_warehouse_is_shown_once_nothing_covers_it()
    {
        using var driver = new GameDriver();
        driver.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest());
        driver.Frames(60);
        driver.Game.BuildingWarehouseManager.SaveBuilding(
            driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties("fountain")!, 0, 0, isNew: true, BuildingObtainSource.Gift, earnSource: null);
        driver.Frames(120);
        driver.Picture("won-covered");
        driver.Game.PopupManager.CloseAllPopups();
        driver.Frames(60);
        driver.Picture("won");
        var note = driver.Find<HUDWarehouseButton>().Object.GetInChildren<QVBText>().Single(text => text.Text.Contains("warehouse", StringComparison.Ordinal));
        Assert.Equal(1, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);

        // The advisor of a tutorial covers the note, so it appears again after the tutorial.
        var tutorials = driver.Game.Get<TutorialManager>();
        tutorials.Start(tutorials.All.OfType<WarehouseTutorial>().Single());
        driver.Frames(30);
        Assert.Equal(0, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);
        tutorials.QuitTutorial();
        driver.Frames(60);
        driver.Picture("won-after-tutorial");
        Assert.Equal(1, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);

        // The note disappears when the building leaves the warehouse.
        var warehouse = driver.Game.BuildingWarehouseManager;
        warehouse.RemoveBuilding(warehouse.FindBuilding("fountain", isNew: true)!, isNew: true);
        driver.Frames(30);
        Assert.Equal(0, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void Note_about_a_building_in_the_warehouse_is_not_repeated_after_it_was_shown()
    {
        using var driver = new GameDriver();
        var fountain = driver.Game.Properties.BuildingPropertiesList.GetBuildingProperties("fountain")!;
        driver.Game.BuildingWarehouseManager.SaveBuilding(fountain, 0, 0, isNew: true, BuildingObtainSource.Gift, earnSource: null);
        driver.Frames(60);
        var note = driver.Find<HUDWarehouseButton>().Object.GetInChildren<QVBText>()
            .Single(static text => text.Text.Contains("warehouse", StringComparison.Ordinal));
        driver.Frames(150);
        Assert.Equal(1, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);
        driver.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest());
        driver.Frames(60);
        driver.Game.PopupManager.CloseAllPopups();
        driver.Frames(60);
        Assert.Equal(0, note.Object.Parent!.Get<CanvasGroup>()!.Alpha);
    }
}
