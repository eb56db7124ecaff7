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
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void A_chest_on_new_land_opens_pays_and_leaves()
    {
        var block = _town.Island.ExpansionManager.AllExpansionBlocks.First(land => land is { IsPlayerUnlockable: true, Chest: not null })!;
        var balance = _town.Game.Balance;
        balance.EarnCurrencies(block.CashPrice, CurrenciesEarnedReason.Unknown);
        var view = (ExpansionChestView)_town.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(block.Chest!)!;
        block.TryPurchase(block.CashPrice);
        Assert.True(block.Unlocked);
        var cash = balance.GetValue(CurrencyType.Cash);
        _town.Frames(30);
        _town.Picture("chest");

        view.OnPressed();
        _town.Frames(40);
        _town.Picture("chest-open");
        Assert.True(balance.GetValue(CurrencyType.Cash) > cash);

        _town.Frames(240);
        Assert.False(view.Exists());
    }

    [Fact]
    public void A_chest_that_had_no_time_to_pay_does_so_when_the_player_comes_back()
    {
        var block = _town.Island.ExpansionManager.AllExpansionBlocks.First(land => land is { IsPlayerUnlockable: true, Chest: not null })!;
        var balance = _town.Game.Balance;
        balance.EarnCurrencies(block.CashPrice, CurrenciesEarnedReason.Unknown);
        block.TryPurchase(block.CashPrice);
        var cash = balance.GetValue(CurrencyType.Cash);
        block.Chest!.OnPressed();
        _town.View.CurrentIslandView!.Object.Destroy();
        _town.Game.IslandsManager.CloseCurrentIsland();
        _town.Frames(120);
        Assert.Equal(cash, balance.GetValue(CurrencyType.Cash));

        _town.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        _town.Frames(240);
        Assert.True(balance.GetValue(CurrencyType.Cash) > cash);
    }

    [Fact]
    public void All_signs_tell_when_land_costs_less()
    {
        var signs = _town.View.CurrentIslandView!.Object.GetInChildren<ExpansionSignView>().ToList();
        Assert.All(signs, sign => Assert.DoesNotContain("sale", sign.RendererGroup!.Picture));
        Season.Start(_town.Game, "ExpansionSaleEvent", new DateTime(2027, 2, 19), days: 1);
        Assert.All(signs, sign => Assert.Equal(sign.IsAfloat ? "buySign-sale-afloat" : "buySign-sale", sign.RendererGroup!.Picture));
        _town.Camera.CameraPosition = new(signs[0].Transform.WorldPosition.X, signs[0].Transform.WorldPosition.Y);
        _town.Frames(30);
        _town.Picture("land-sale");

        _town.Pass(2 * 86400);
        Assert.All(signs, sign => Assert.DoesNotContain("sale", sign.RendererGroup!.Picture));
    }

    [Fact]
    public void A_chest_on_land_for_sale_tells_what_it_waits_for()
    {
        var chest = _town.Island.ExpansionManager.AllExpansionBlocks
            .Where(land => land.IsPlayerUnlockable).Select(land => land.Chest).OfType<ExpansionChest>().First();
        var corner = chest.Area.Index;
        foreach (var tree in _town.Island.IsometricGrid.GetGridObjects(new GridArea(new GridIndex(corner.U + 3, corner.V + 3), new GridSize(4, 4))).Except([chest]))
            tree.Destroy();
        _town.Camera.CameraPosition = _town.WorldAt(_town.ScreenAt(chest.Area.Center));
        _town.Frames(90);

        _town.Click(chest);
        Assert.Equal("expansion_chest_locked", _town.Find<GenericPopup>().AnalyticsScreenName);
    }
}
