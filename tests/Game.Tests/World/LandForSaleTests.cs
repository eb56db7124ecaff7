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

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    public void Expansion_is_visible_beside_the_popup_with_its_price(int width, int height)
    {
        using var driver = new GameDriver(width, height);
        foreach (var block in driver.Island.ExpansionManager.AllExpansionBlocks.Where(block => block.IsPlayerUnlockable).ToList())
        {
            block.OnPressed();
            driver.Frames(60);
            var window = driver.Find<BuyExpansionPopup>().Window!;
            var (middle, half) = (driver.PointOn(window), driver.PointOn(window.CloseButton!).X - driver.PointOn(window).X);
            var (corner, size) = (new GridPoint(block.GridArea.Index), block.GridArea.Size);
            foreach (var end in new[] { corner with { U = corner.U - size.U }, corner with { V = corner.V - size.V } })
            {
                var seen = driver.ScreenAt(end).X;
                Assert.InRange(seen, 0, width);
                Assert.False(MathF.Abs(seen - middle.X) < half, $"The popup covers {block}.");
            }
            driver.Game.PopupManager.CloseAllPopups();
            driver.Frames(30);
        }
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
