using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;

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

    [Fact]
    public void Another_HUD_can_appear_while_a_gain_arrives()
    {
        using var log = new LogCapture();
        using var driver = new GameDriver();
        driver.Game.Balance.EarnCurrencies(new Currency(CurrencyType.FriendPoint, 1), CurrenciesEarnedReason.Unknown);
        while (driver.Application.Scenes.Find<FlyingCurrency>() != null)
            driver.Frames();
        var hud = driver.Find<HUDView>();
        _ = new HUDView(hud.Object.Parent!, insteadOf: hud);
        Assert.False(hud.Object.IsActive);
        Assert.DoesNotContain(log.Entries, entry => entry.Type is LogType.Exception);
    }
}
