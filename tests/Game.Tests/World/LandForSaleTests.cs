using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class LandForSaleTests
{
    [Fact]
    public void Land_is_bought_with_a_tap_on_it()
    {
        using var driver = new GameDriver(1920, 1080);
        var (block, tile) = FindLand(driver);
        driver.Game.Balance.EarnCurrencies(block.GoldPrice, CurrenciesEarnedReason.UnitTest);
        var gold = driver.Game.Balance.GetValue(CurrencyType.Gold);

        driver.Click(tile);
        driver.Picture("land");
        driver.Click(driver.Find<BuyExpansionPopup>().GoldButton);

        driver.Frames(45);
        driver.Picture("new-land");

        Assert.True(block.Unlocked);
        Assert.Equal(gold - block.GoldPrice.Value, driver.Game.Balance.GetValue(CurrencyType.Gold));
        Assert.False(driver.Game.PopupManager.IsShowingPopup);
    }

    [Fact]
    public void A_press_that_a_window_overtakes_opens_nothing_over_it()
    {
        using var driver = new GameDriver(1920, 1080);
        var (_, tile) = FindLand(driver);
        driver.Move(tile);
        driver.Down(tile);
        driver.Frames(2);
        driver.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("news"));
        driver.Frames(2);
        driver.Up(tile);
        driver.Frames(60);
        Assert.Empty(driver.FindAll<BuyExpansionPopup>());

        driver.Game.PopupManager.CloseAllPopups();
        driver.Frames(60);
        driver.Click(tile);
        Assert.Single(driver.FindAll<BuyExpansionPopup>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_shall_buy_land_is_shown_what_lies_next(bool isOnMap)
    {
        using var driver = new GameDriver();
        var signs = driver.Island.ExpansionManager.AllExpansionBlocks.Where(block => block.IsPlayerUnlockable).Select(block => block.BuySign!.Area.Center).ToList();
        driver.Camera.CameraPosition = driver.View.CurrentIslandView!.IsometricGridView.GridPointToWorldPosition(signs[^1]);
        if (isOnMap)
        {
            driver.Click(driver.Find<HUDMapButton>());
            driver.Frames(300);
        }
        new ShowExpansionOnIslandQuestAction(driver.Game).Perform();
        driver.Frames(60);
        Polling.Until(() => !driver.View.IsLoading, () => driver.Frames());
        driver.Frames(120);
        var seen = driver.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridPoint(driver.Camera.CameraPosition);
        Assert.InRange((isOnMap ? signs : [signs[^1]]).Min(sign => sign.DistanceTo(seen)), 0, 3);
    }

    // What lies next to the middle of the screen, where no button lies over it.
    private static (IExpansionBlock Block, Vector2 Tile) FindLand(GameDriver driver)
    {
        var grid = driver.View.CurrentIslandView!.IsometricGridView;
        var (block, tile) = driver.Island.ExpansionManager.AllExpansionBlocks
            .Where(block => block.IsPlayerUnlockable)
            .SelectMany(block => block.BuildableIndices, (block, index) => (block, driver.Island.IsometricGrid.IsOccupied(index)
                ? new Vector2(float.MaxValue)
                : grid.GridPointToWorldPosition(new GridArea(index, new GridSize(1, 1)).Center)))
            .MinBy(place => Vector2.Distance(place.Item2, driver.Camera.CameraPosition));
        driver.Camera.CameraPosition = tile;
        driver.Frames(2);
        return (block, driver.Camera.CameraToOperate.WorldToScreen(new Vector3(tile, 0)));
    }
}
