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
        using var town = new Town(1920, 1080);
        town.Find<PhotoModeView>().ToggleScreenshotTool();
        town.Frames(40);
        var overlays = town.View.CurrentIslandView!.OverlayManager.Object;
        var pling = PlingManager.ShowPling<CurrencyPling>(PlingType.Currency, overlays, town.WorldAt(town.Centre));
        pling.Initialize(Currency.CashCurrency(1), multiplier: 1);
        town.Frames(20);
        town.Picture("photo-mode-in-town");
        town.Application.IsDrawing = true;
        town.Find<PhotoModePopup>().Shutter.Click();
        Assert.Equal(0, overlays.Get<CanvasGroup>()!.Alpha);
        town.Frames(30);
        Assert.Equal(1, overlays.Get<CanvasGroup>()!.Alpha);
        town.Picture("photo-in-town");
    }
}
