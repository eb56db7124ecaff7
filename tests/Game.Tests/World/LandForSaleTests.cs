using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class LandForSaleTests
{
    [Fact]
    public void Expansion_can_be_bought_after_a_click_on_it()
    {
        using var driver = new GameDriver(1920, 1080);
        var (block, tile) = FindTileForSale(driver);
        driver.Game.Balance.EarnCurrencies(block.SaleGoldPrice, CurrenciesEarnedReason.UnitTest);
        var gold = driver.Game.Balance.GetValue(CurrencyType.Gold);

        driver.Click(tile);
        driver.Picture("land");
        driver.Click(driver.Find<BuyExpansionPopup>().GoldButton);

        driver.Frames(45);
        driver.Picture("new-land");

        Assert.True(block.Unlocked);
        Assert.Equal(gold - block.SaleGoldPrice.Value, driver.Game.Balance.GetValue(CurrencyType.Gold));
        Assert.False(driver.Game.PopupManager.IsShowingPopup);
    }

    [Fact]
    public void Popup_of_each_expansion_has_a_picture()
    {
        using var driver = new GameDriver();
        driver.Game.PopupManager.CloseAllPopups(instant: true);
        using var log = new LogCapture();
        while (driver.Island.ExpansionManager.AllExpansionBlocks.FirstOrDefault(block => block.CanPurchase) is { } land)
        {
            driver.Game.PopupManager.RequestSinglePopup(new BuyExpansionPopupRequest(land));
            driver.Frames(2);
            driver.Game.PopupManager.CloseAllPopups(instant: true);
            land.TryPurchase(Currency.Invalid);
            driver.Frames(2);
            driver.Game.PopupManager.CloseAllPopups(instant: true);
        }
        Assert.DoesNotContain(log.Take(), text => text.Contains("There is no picture", StringComparison.Ordinal));
    }

    [Fact]
    public void Click_on_an_expansion_is_ignored_if_a_popup_opens_before_the_release()
    {
        using var driver = new GameDriver(1920, 1080);
        var (_, tile) = FindTileForSale(driver);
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
    public void Quest_to_buy_an_expansion_shows_the_nearest_one_for_sale(bool isOnMap)
    {
        using var driver = new GameDriver();
        var signs = driver.Island.ExpansionManager.AllExpansionBlocks.Where(block => block.IsPlayerUnlockable)
            .Select(block => block.BuySign!.Area.Center).ToList();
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

    // Finds the free tile for sale that is nearest to the camera, and moves the camera there, because no button covers the centre.
    private static (IExpansionBlock Block, Vector2 Tile) FindTileForSale(GameDriver driver)
    {
        var grid = driver.View.CurrentIslandView!.IsometricGridView;
        var (block, tile) = driver.Island.ExpansionManager.AllExpansionBlocks
            .Where(block => block.IsPlayerUnlockable)
            .SelectMany(block => block.BuildableIndices, (block, index) => (block, driver.Island.IsometricGrid.IsOccupied(index)
                ? new Vector2(float.MaxValue)
                : grid.GridPointToWorldPosition(new GridArea(index, new GridSize(1, 1)).Center)))
            .MinBy(found => Vector2.Distance(found.Item2, driver.Camera.CameraPosition));
        driver.Camera.CameraPosition = tile;
        driver.Frames(2);
        return (block, driver.Camera.CameraToOperate.WorldToScreen(new Vector3(tile, 0)));
    }
}
