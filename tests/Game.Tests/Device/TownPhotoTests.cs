using Harborside.Game.Buildings;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Tests.World;

namespace Harborside.Game.Tests.Device;

public sealed class TownPhotoTests
{
    [Fact]
    public void Photo_does_not_contain_the_numbers_above_buildings()
    {
        using var driver = new GameDriver(1920, 1080);
        driver.Find<PhotoModeView>().ToggleScreenshotTool();
        driver.Frames(40);
        var overlays = driver.View.CurrentIslandView!.OverlayManager.Object;
        var pling = PlingManager.ShowPling<CurrencyPling>(PlingType.Currency, overlays, driver.WorldAt(driver.Centre));
        pling.Initialize(Currency.CashCurrency(1), multiplier: 1);
        driver.Frames(20);
        driver.Picture("photo-mode-in-town");
        driver.Application.IsDrawing = true;
        driver.Find<PhotoModePopup>().Shutter.Click();
        Assert.Equal(0, overlays.Get<CanvasGroup>()!.Alpha);
        driver.Frames(30);
        Assert.Equal(1, overlays.Get<CanvasGroup>()!.Alpha);
        driver.Picture("photo-in-town");
    }
}
