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
        using var town = new Town(1920, 1080);
        var (block, tile) = FindLand(town);
        town.Game.Balance.EarnCurrencies(block.GoldPrice, CurrenciesEarnedReason.UnitTest);
        var gold = town.Game.Balance.GetValue(CurrencyType.Gold);

        town.Click(tile);
        town.Picture("land");
        town.Click(town.Find<BuyExpansionPopup>().GoldButton);

        town.Frames(45);
        town.Picture("new-land");

        Assert.True(block.Unlocked);
        Assert.Equal(gold - block.GoldPrice.Value, town.Game.Balance.GetValue(CurrencyType.Gold));
        Assert.False(town.Game.PopupManager.IsShowingPopup);
    }

    [Fact]
    public void Click_on_an_expansion_is_ignored_if_a_popup_opens_before_the_release()
    {
        using var town = new Town(1920, 1080);
        var (_, tile) = FindLand(town);
        town.Move(tile);
        town.Down(tile);
        town.Frames(2);
        town.Game.PopupManager.RequestSinglePopup(new GenericPopupRequest("news"));
        town.Frames(2);
        town.Up(tile);
        town.Frames(60);
        Assert.Empty(town.FindAll<BuyExpansionPopup>());

        town.Game.PopupManager.CloseAllPopups();
        town.Frames(60);
        town.Click(tile);
        Assert.Single(town.FindAll<BuyExpansionPopup>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Quest_to_buy_an_expansion_shows_the_nearest_one_for_sale(bool isOnMap)
    {
        using var town = new Town();
        var signs = town.Island.ExpansionManager.AllExpansionBlocks.Where(block => block.IsPlayerUnlockable).Select(block => block.BuySign!.Area.Center).ToList();
        town.Camera.CameraPosition = town.View.CurrentIslandView!.IsometricGridView.GridPointToWorldPosition(signs[^1]);
        if (isOnMap)
        {
            town.Click(town.Find<HUDMapButton>());
            town.Frames(300);
        }
        new ShowExpansionOnIslandQuestAction(town.Game).Perform();
        town.Frames(60);
        Patience.Await(() => !town.View.IsLoading, () => town.Frames());
        town.Frames(120);
        var seen = town.View.CurrentIslandView!.IsometricGridView.WorldPositionToGridPoint(town.Camera.CameraPosition);
        Assert.InRange((isOnMap ? signs : [signs[^1]]).Min(sign => sign.DistanceTo(seen)), 0, 3);
    }

    // Finds the free tile for sale that is nearest to the camera, and moves the camera there, because no button covers the centre.
    private static (IExpansionBlock Block, Vector2 Tile) FindLand(Town town)
    {
        var grid = town.View.CurrentIslandView!.IsometricGridView;
        var (block, tile) = town.Island.ExpansionManager.AllExpansionBlocks
            .Where(block => block.IsPlayerUnlockable)
            .SelectMany(block => block.BuildableIndices, (block, index) => (block, town.Island.IsometricGrid.IsOccupied(index)
                ? new Vector2(float.MaxValue)
                : grid.GridPointToWorldPosition(new GridArea(index, new GridSize(1, 1)).Center)))
            .MinBy(place => Vector2.Distance(place.Item2, town.Camera.CameraPosition));
        town.Camera.CameraPosition = tile;
        town.Frames(2);
        return (block, town.Camera.CameraToOperate.WorldToScreen(new Vector3(tile, 0)));
    }
}
