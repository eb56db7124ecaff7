using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Land for sale, and the chests on it, under the player's finger.</summary>
public sealed class ExpansionViewTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void A_chest_on_new_land_opens_pays_and_leaves()
    {
        var block = _driver.Island.ExpansionManager.AllExpansionBlocks.First(land => land is { IsPlayerUnlockable: true, Chest: not null })!;
        var balance = _driver.Game.Balance;
        balance.EarnCurrencies(block.CashPrice, CurrenciesEarnedReason.Unknown);
        var view = (ExpansionChestView)_driver.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(block.Chest!)!;
        block.TryPurchase(block.CashPrice);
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
    public void A_chest_that_had_no_time_to_pay_does_so_when_the_player_comes_back()
    {
        var block = _driver.Island.ExpansionManager.AllExpansionBlocks.First(land => land is { IsPlayerUnlockable: true, Chest: not null })!;
        var balance = _driver.Game.Balance;
        balance.EarnCurrencies(block.CashPrice, CurrenciesEarnedReason.Unknown);
        block.TryPurchase(block.CashPrice);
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
    public void All_signs_tell_when_land_costs_less()
    {
        var signs = _driver.View.CurrentIslandView!.Object.GetInChildren<ExpansionSignView>().ToList();
        Assert.All(signs, sign => Assert.DoesNotContain("sale", sign.RendererGroup!.Picture));
        EventStarter.Start(_driver.Game, "ExpansionSaleEvent", new DateTime(2027, 2, 19), days: 1);
        Assert.All(signs, sign => Assert.Equal(sign.IsAfloat ? "buySign-sale-afloat" : "buySign-sale", sign.RendererGroup!.Picture));
        _driver.Camera.CameraPosition = new(signs[0].Transform.WorldPosition.X, signs[0].Transform.WorldPosition.Y);
        _driver.Frames(30);
        _driver.Picture("land-sale");

        _driver.Pass(2 * 86400);
        Assert.All(signs, sign => Assert.DoesNotContain("sale", sign.RendererGroup!.Picture));
    }

    [Fact]
    public void A_chest_on_land_for_sale_tells_what_it_waits_for()
    {
        var chest = _driver.Island.ExpansionManager.AllExpansionBlocks
            .Where(land => land.IsPlayerUnlockable).Select(land => land.Chest).OfType<ExpansionChest>().First();
        var corner = chest.Area.Index;
        foreach (var tree in _driver.Island.IsometricGrid.GetGridObjects(new GridArea(new GridIndex(corner.U + 3, corner.V + 3), new GridSize(4, 4))).Except([chest]))
            tree.Destroy();
        _driver.Camera.CameraPosition = _driver.WorldAt(_driver.ScreenAt(chest.Area.Center));
        _driver.Frames(90);

        _driver.Click(chest);
        Assert.Equal("expansion_chest_locked", _driver.Find<GenericPopup>().AnalyticsScreenName);
    }
}
