using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The signs and chests on expansions, and what a click on a chest does.</summary>
public sealed class ExpansionViewTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Click_on_a_chest_opens_it_gives_its_reward_and_removes_it()
    {
        var block = _driver.Island.ExpansionManager.AllExpansionBlocks.First(land => land is { IsPlayerUnlockable: true, Chest: not null })!;
        var balance = _driver.Game.Balance;
        balance.EarnCurrencies(block.SaleCashPrice, CurrenciesEarnedReason.Unknown);
        var view = (ExpansionChestView)_driver.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(block.Chest!)!;
        block.TryPurchase(block.SaleCashPrice);
        Assert.True(block.Unlocked);
        var cash = balance.GetValue(CurrencyType.Cash);
        _driver.Frames(30);
        _driver.Picture("chest");

        view.OnPressed();
        _driver.Frames(40);
        _driver.Picture("chest-open");
        Assert.True(balance.GetValue(CurrencyType.Cash) > cash);

        _driver.Frames(240);
        Assert.False(view.Exists());
    }

    [Fact]
    public void Reward_of_a_chest_is_given_later_if_the_island_was_closed_while_it_opened()
    {
        var block = _driver.Island.ExpansionManager.AllExpansionBlocks.First(land => land is { IsPlayerUnlockable: true, Chest: not null })!;
        var balance = _driver.Game.Balance;
        balance.EarnCurrencies(block.SaleCashPrice, CurrenciesEarnedReason.Unknown);
        block.TryPurchase(block.SaleCashPrice);
        var cash = balance.GetValue(CurrencyType.Cash);
        block.Chest!.OnPressed();
        _driver.View.CurrentIslandView!.Object.Destroy();
        _driver.Game.IslandsManager.CloseCurrentIsland();
        _driver.Frames(120);
        Assert.Equal(cash, balance.GetValue(CurrencyType.Cash));

        _driver.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        _driver.Frames(240);
        Assert.True(balance.GetValue(CurrencyType.Cash) > cash);
    }

    [Fact]
    public void All_signs_show_a_sale_of_expansions_while_it_lasts()
    {
        var signs = _driver.View.CurrentIslandView!.Object.GetInChildren<ExpansionSignView>().ToList();
        Assert.All(signs, sign => Assert.DoesNotContain("sale", sign.RendererGroup!.Picture));
        EventStarter.Start(_driver.Game, "ExpansionSaleEvent", new DateTime(2027, 2, 19), days: 1);
        Assert.All(signs, sign => Assert.Equal(sign.IsOnWater ? "buySign-sale-afloat" : "buySign-sale", sign.RendererGroup!.Picture));
        _driver.Camera.CameraPosition = new(signs[0].Transform.WorldPosition.X, signs[0].Transform.WorldPosition.Y);
        _driver.Frames(30);
        _driver.Picture("land-sale");

        _driver.Pass(2 * 86400);
        Assert.All(signs, sign => Assert.DoesNotContain("sale", sign.RendererGroup!.Picture));
    }

    [Fact]
    public void Free_land_and_land_for_sale_are_coloured_except_while_a_building_is_placed_elsewhere()
    {
        var (island, land) = (_driver.Island, _driver.Island.ExpansionManager);
        var block = land.AllExpansionBlocks.First(block => block is { IsPlayerUnlockable: true, BuildableIndices.Count: 64 })!;
        var tile = block.BuildableIndices.First(tile => island.IsometricGrid.GetGridObject(tile) == null);
        var alpha = (block.ExpansionIndex.U + block.ExpansionIndex.V) % 2 == 0 ? 0.25f : 0.4f;
        Assert.Equal(new Colour(0.53f, 0.54f, 0.12f, alpha), GetColour());

        _driver.StartPlacing("houseboat", Currency.CashCurrency(0));
        Assert.Equal(Colour.Clear, GetColour());
        island.BuildingBuilder.CancelProcess();
        _driver.Game.Balance.EarnCurrencies(block.SaleCashPrice, CurrenciesEarnedReason.Unknown);
        block.TryPurchase(block.SaleCashPrice);
        Assert.Equal(Colour.White.WithAlpha((tile.U + tile.V) % 2 == 0 ? 0.2f : 0.15f), GetColour());

        _driver.StartPlacing("cottage", Currency.CashCurrency(0));
        Assert.Equal(new Colour(0.94f, 0.95f, 0.42f, 0.4f), GetColour());
        island.BuildingBuilder.CancelProcess();

        // While the buildings are hidden, only the one that is being moved doesn't cover the colours.
        IsometricGridView.TilesHidden = true;
        var cottage = _driver.Build("cottage", tile.U, tile.V);
        _driver.StartPlacing("cottage", Currency.CashCurrency(0));
        Assert.Equal(Colour.Clear, GetColour());
        island.BuildingBuilder.CancelProcess();
        island.BuildingBuilder.StartMoving(new MoveBuildingBuilderRequest(cottage), moveCameraToTarget: false);
        Assert.Equal(new Colour(0.94f, 0.95f, 0.42f, 0.4f), GetColour());

        Colour GetColour() => _driver.Find<GridOverlay>().GetColor(tile);
    }

    [Fact]
    public void Click_on_a_chest_on_a_locked_expansion_explains_how_to_open_it()
    {
        var chest = _driver.Island.ExpansionManager.AllExpansionBlocks
            .Where(land => land.IsPlayerUnlockable).Select(land => land.Chest).OfType<ExpansionChest>().First();
        var corner = chest.Area.Index;
        foreach (var tree in _driver.Island.IsometricGrid.GetGridObjects(new GridArea(new GridIndex(corner.U + 3, corner.V + 3), new GridSize(4, 4)))
            .Except([chest]))
            tree.Destroy();
        _driver.Camera.CameraPosition = _driver.WorldAt(_driver.ScreenAt(chest.Area.Center));
        _driver.Frames(90);

        _driver.Click(chest);
        Assert.Equal("expansion_chest_locked", _driver.Find<GenericPopup>().AnalyticsScreenName);
    }
}
